import { isRecord, readJson, recordIn, removeKey, writeJson } from '../../lib/store/storage';
import type { Passage } from './places';

export interface AudiobookSettings {
  rate: number;
  /** The speech voice to use, by the platform's name for it. */
  voiceURI: string | null;
  /** Whether recordings are played where there are any. */
  preferNative: boolean;
  /** Whether the next chapter follows when one is over. */
  continuous: boolean;
}

export interface AudiobookPosition {
  /** The book's place in the Bible, from 1. */
  bid: number;
  c: number;
  v: number;
  updated: number;
}

const SETTINGS_KEY = 'qv_ab_settings_v2';
const POSITION_KEY = 'qv_ab_pos_v2';

export const settings = loadSettings();

function loadSettings(): AudiobookSettings {
  const value = readJson(SETTINGS_KEY);
  const stored = recordIn(value);
  return {
    rate: typeof stored.rate === 'number' ? stored.rate : 1,
    voiceURI: typeof stored.voiceURI === 'string' ? stored.voiceURI : null,
    preferNative: stored.preferNative !== false,
    continuous: stored.continuous !== false,
  };
}

export function changeSettings(change: Partial<AudiobookSettings>): void {
  writeJson(SETTINGS_KEY, Object.assign(settings, change));
}

/** Where the listener stopped, in this window or an earlier one. */
export function getSavedPosition(): AudiobookPosition | null {
  const value = readJson(POSITION_KEY);
  if (!isRecord(value)) return null;
  const { bid, c, v, updated } = value;
  const isWhole = [bid, c, v].every(Number.isInteger);
  return isWhole ? ({ bid, c, v, updated } as AudiobookPosition) : null;
}

export function savePosition({ book: { bid }, c, v }: Passage): void {
  const position: AudiobookPosition = { bid, c, v, updated: Date.now() };
  writeJson(POSITION_KEY, position);
}

export function clearSavedPosition(): void {
  removeKey(POSITION_KEY);
}
