import { words } from '../verses/core/words-of-christ';

declare global {
  interface Window {
    /**
     * Every verse in which Christ speaks, by its key ("JHN.3.16"). His words count too where others repeat them, as
     * Peter does when the cock crows.
     */
    WORDS_OF_CHRIST?: Record<string, 1>;
  }
}

window.WORDS_OF_CHRIST = words;
