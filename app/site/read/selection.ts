import { reader } from './page-names';

export function selectVerse(verse: number, _scroll = true, _quiet = false): void {
  reader.state.v = verse;
}
export function deselectVerse(): void {}
export function setVerseRange(_verse: number): void {}
/** Marks the highlighted verses of the chapter on screen. */
export function applyAllHighlights(): void {}
