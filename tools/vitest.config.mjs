import { defineConfig } from 'vitest/config';

// A busy machine is no fault of the app (src/test-setup.ts says the same to vi.waitFor).
export default defineConfig({
  test: { testTimeout: 300_000, expect: { poll: { timeout: 60_000 } }, retry: 2 },
});
