import type { LibraryItem } from './items';

/** The key of all marks in page storage. */
export const LIBRARY_KEY = 'zan_library_v1';

/**
 * Calls back at once, and after every change of a highlight or a bookmark. The library also tells of each verse that was
 * opened, and to draw thousands of marks anew for that would hold up the reader.
 */
export function followMarks(listener: () => void): void {
  let known: LibraryItem[] | undefined;
  window.ZanLibrary?.onChange(({ items }) => {
    if (items === known) return;
    known = items;
    listener();
  });
}
