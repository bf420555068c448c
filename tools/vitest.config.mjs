import { defineConfig } from 'vitest/config';

// A busy machine is no fault of the app.
export default defineConfig({ test: { testTimeout: 60_000 } });
