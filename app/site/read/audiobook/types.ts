import type { Place } from './player';
import type { AudiobookPosition } from './settings';

/** Reads the Bible aloud on the reader page, which turns its pages along. */
export interface QVAudiobook {
  /** Reads from a place, or from where the listener stopped. */
  play(place?: Place): Promise<void>;
  playFromSaved(): Promise<void>;
  pause(): void;
  resume(): void;
  stop(): void;
  toggle(): void;
  isLoading(): boolean;
  isPlaying(): boolean;
  isPaused(): boolean;
  getCurrentVerse(): number | null;
  setRate(rate: number): void;
  setVoice(voiceURI: string | null): void;
  setContinuous(continuous: boolean): void;
  setPreferNative(preferNative: boolean): void;
  getSavedPosition(): AudiobookPosition | null;
  clearSavedPosition(): void;
  togglePanel(): void;
  openPanel(): void;
  closePanel(): void;
}
