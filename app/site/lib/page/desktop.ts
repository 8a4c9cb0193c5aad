/** The page's way to the application's host. Absent where a page is open in an ordinary browser. */
export interface QvDesktop {
  readonly isDesktop: true;
  /** As Node names it: 'darwin', 'linux', 'win32'. */
  readonly platform: string;
  /** Opens a web or e-mail address outside the application. False when it is neither. */
  openExternal(url: string): Promise<boolean>;
  /** Brings the launcher back. */
  home(): Promise<boolean>;
  appInfo(): Promise<{ name: string; version: string; platform: string }>;
  /** Looks for an update and tells the user what came of it. False when none could be looked for. */
  checkForUpdates(): Promise<boolean>;
  /** Puts back what the browser has lost of the older records, as far as the application has copies. */
  restoreParts(): Promise<void>;
}

declare global {
  interface Window {
    qvDesktop?: QvDesktop;
  }
}
