import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['{app,backend,library,tools}/**/*.test.ts'],
    globalSetup: 'tools/testing/setup.ts',
    testTimeout: 15_000,
  },
});
