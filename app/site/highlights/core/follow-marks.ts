import type { LibraryItem } from './items';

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
