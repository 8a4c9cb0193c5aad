import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['{app,backend,study-data,tools}/**/*.test.ts'],
    globalSetup: 'tools/testing/setup.ts',
    // No test runs PostgreSQL long enough to win back the second that optimising its WebAssembly takes.
    execArgv: ['--liftoff-only'],
    // As patient as `openPage` is with the elements of a page.
    expect: { poll: { timeout: 60_000 } },
    // Only there to end a test that hangs: a story of several pages takes a minute on a busy machine.
    testTimeout: 180_000,
    hookTimeout: 60_000,
  },
});
