import { isRecord, readJson } from '../store/storage';

/** The user's choice of the large-text display, which is called Zove Vove. */
export interface SageState {
  enabled: boolean;
  /** 1 to 4; kept while the display is off. */
  level: number;
  /** When the user last changed it, on whatever device; 0 when never. */
  updatedAt: number;
}

export const SAGE_KEY = 'zan_sage_v1';
export const sageDefault: SageState = { enabled: false, level: 2, updatedAt: 0 };

/** A stored or received value, mended field by field; nothing when it isn't a state at all. */
export function asSageState(value: unknown): SageState | undefined {
  if (!isRecord(value)) return undefined;
  const [, level] = /^\s*0*([1-4])\s*$/.exec(String(value.level)) ?? [];
  return {
    enabled: value.enabled === true,
    level: Number(level ?? sageDefault.level),
    updatedAt: Number.parseInt(String(value.updatedAt), 10) || 0,
  };
}

export function storedSageState(): SageState {
  return asSageState(readJson(SAGE_KEY)) ?? sageDefault;
}

/** Sets the marks on the page by which styles know the display and its level. */
export function markSage({ enabled, level }: SageState): void {
  const marks = document.documentElement.dataset;
  if (enabled) {
    marks.sage = 'on';
    marks.sageLevel = String(level);
  } else {
    delete marks.sage;
    delete marks.sageLevel;
  }
}
