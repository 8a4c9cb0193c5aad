/** Distances, areas and heights along a path that the user lays on the map. */

import { addStyle } from '../lib/page/page';
import { startOnce } from './core/study/study-tool';
import { createMeasure } from './study/measure/measure';
import css from './study/measure/measure.css';

export interface AtlasMeasure {
  version: 1;
  toggle(): void;
  start(): void;
  /** Discards a measurement that isn't finished. */
  stop(): void;
  clear(): void;
  /** Also asks for the heights. */
  finish(): void;
  /** Shows a saved measurement. */
  open(id: string): Promise<void>;
}

declare global {
  interface Window {
    AtlasMeasure?: AtlasMeasure;
  }
}

startOnce('Measure', () => {
  addStyle('atlas-measure-style', css);
  window.AtlasMeasure = { version: 1, ...createMeasure() };
  window.AtlasTools?.mount('btnMeasure', { key: 'measure' }, () => window.AtlasMeasure?.toggle());
});
