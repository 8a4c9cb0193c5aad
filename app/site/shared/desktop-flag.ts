declare global {
  interface Window {
    /** The page runs in the desktop edition. */
    QV_DESKTOP?: boolean;
  }
}

window.QV_DESKTOP = true;

export {};
