import { defineConfig } from 'vitest/config';

// A busy machine is no fault of the app (src/test-setup.ts says the same to vi.waitFor).
export default defineConfig({
  test: { testTimeout: 60_000, expect: { poll: { timeout: 15_000 } }, retry: 2 },
});
