import type { CapacitorConfig } from '@capacitor/cli';
import { readFileSync } from 'node:fs';

/** Id and name of the agency that was built last. */
const app = JSON.parse(readFileSync('src/generated/build/app.json', 'utf8')) as CapacitorConfig;

const config: CapacitorConfig = {
  ...app,
  webDir: 'www',
  plugins: {
    Keyboard: { resize: 'native' },
    SplashScreen: { launchShowDuration: 5000 },
    SystemBars: { style: 'LIGHT', initialViewportFitValueHint: 'cover' },
  },
};
export default config;
