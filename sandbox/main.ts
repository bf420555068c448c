import { agencyKinds } from './data/agency.ts';
import { startPlatform } from './platform.ts';
import settings from './settings.json' with { type: 'json' };
import { World } from './world.ts';

const agency = (process.env.AGENCY ?? 'usual') as keyof typeof agencyKinds;
if (!(agency in agencyKinds)) {
  throw new Error(`AGENCY is one of: ${Object.keys(agencyKinds).join(', ')}.`);
}
const world = new World(agency);
const platform = await startPlatform({ world, port: Number(process.env.PORT ?? 3100) });
console.log(`The sample platform answers at ${platform.url}`);
// The app asks it by way of its own address, so the links that it hands out lead there too.
platform.world.url = settings.webUrl;
