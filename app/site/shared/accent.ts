import { createAccent } from './accent/accent';

/** The one accent colour of all pages, which the user may replace. The theme module loads this one. */
export interface ZanAccent {
  /** Takes "#" and six digits; anything else brings back the site's own colour. */
  set(accent: string): void;
  get(): string;
  /** False where the page has no picker. */
  open(): boolean;
  close(): void;
}

declare global {
  interface Window {
    ZanAccent?: ZanAccent;
  }
}

window.ZanAccent ??= createAccent();
