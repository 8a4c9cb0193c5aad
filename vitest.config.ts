import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['{app,backend,study-data,tools}/**/*.test.ts'],
    globalSetup: 'tools/testing/setup.ts',
    expect: { poll: { timeout: 10_000 } },
    testTimeout: 30_000,
  },
});
