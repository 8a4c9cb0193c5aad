/*
 * Hands over the two live-editing globals once both are on the window, loading their script if Y
 * isn't there yet.
 */
import { loadScript } from '../../lib/page/load-script';

export interface CrdtLibrary {
  Y: typeof import('yjs');
  YAwareness: typeof import('y-protocols/awareness');
}

declare global {
  interface Window extends Partial<CrdtLibrary> {}
}

export interface LibraryListener {
  /** The library may still come after it was reported as unavailable. */
  onReady(library: CrdtLibrary): void;
  onUnavailable(): void;
}

const PATIENCE_MS = 4500;

export function loadLibrary({ onReady, onUnavailable }: LibraryListener): void {
  // Running out of patience leaves the listener in place, so onReady can still follow.
  const patience = setTimeout(onUnavailable, PATIENCE_MS);
  function look(): void {
    const { Y, YAwareness } = window;
    if (!Y || !YAwareness) return;
    clearTimeout(patience);
    window.removeEventListener('costudy-yjs-ready', look);
    onReady({ Y, YAwareness });
  }
  window.addEventListener('costudy-yjs-ready', look);
  // Covers globals that are already there, for which no event may come any more.
  look();
  if (!window.Y) void loadScript('/split/costudy-yjs.js');
}
