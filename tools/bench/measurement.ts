import type { BrowserContextOptions, Page } from 'playwright-core';

/** What each file in `measurements/` exports: it sets its tool up, once, and says what is to be measured. */
export type Measurements = (bench: Bench) => Promise<Measurement[]>;

export interface Bench {
  /** The origin of the running application. */
  origin: string;
  /** Its per-user folder, which is thrown away afterwards. */
  userData: string;
  /** A blank page with a profile of its own, on which addresses are the application's: `page.goto('/read/')`. */
  newPage(options?: BrowserContextOptions & { storage?: Record<string, string> }): Promise<Page>;
}

/** One line of the report. */
export interface Measurement {
  name: string;
  /** Milliseconds, unless it counts something a second, or compares two times. */
  unit?: 'ms' | '/s' | '%';
  /** The least a second, else the most. */
  target?: number;
  /** Measures once. It is called several times, with the tool's other measurements in between. */
  run(): Promise<number>;
}
