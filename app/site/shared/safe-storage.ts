import { safeStorage } from './safe-storage/safe-storage';

/** Page storage that never fails: where the browser refuses it, values live as long as the page. */
export interface SafeStorage {
  readonly length: number;
  getItem(key: string): string | null;
  setItem(key: string, value: unknown): void;
  removeItem(key: string): void;
  key(index: number): string | null;
}

declare global {
  interface Window {
    safeLS?: SafeStorage;
  }
}

window.safeLS = safeStorage;
