import { existsSync } from 'node:fs';
import { startPlatform } from './platform.ts';

const www = existsSync('www/index.html') ? 'www' : '';
const platform = await startPlatform({ port: Number(process.env.PORT ?? 3100), www });
console.log(`The sample platform answers at ${platform.url}`);
