declare global {
  interface Window {
    /** Whether the page runs in the desktop edition. */
    QV_DESKTOP?: boolean;
  }
}

window.QV_DESKTOP = true;

export {};
