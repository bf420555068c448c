import { existsSync } from 'node:fs';
import { startPlatform } from './platform.ts';
import settings from './settings.json' with { type: 'json' };

const www = existsSync('www/index.html') ? 'www' : '';
const platform = await startPlatform({ port: Number(process.env.PORT ?? 3100), www });
console.log(`The sample platform answers at ${platform.url}`);
// The app asks it by way of its own address, so the links that it hands out lead there too.
platform.world.url = settings.webUrl;
