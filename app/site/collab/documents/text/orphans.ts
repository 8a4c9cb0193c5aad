import type { ContentString, Item, Text as SharedText, Transaction } from 'yjs';

type Library = typeof import('yjs');

/**
 * Where words end whose paragraph somebody else has just cut, while they were written at its end: they would be glued to the
 * next one. Only the page that has written them looks, so that they get an end of their own once.
 */
export function endOfOrphan(
  Y: Library,
  text: SharedText,
  { deleteSet }: Transaction,
  writer: number,
): number | undefined {
  if (deleteSet.clients.size === 0) return undefined;
  let length = 0;
  /** Who has written the first and the last letter of the paragraph; and where it has lost its end. */
  let [first, last] = [0, 0];
  let end: number | undefined;
  for (let item: Item | null = text._start; item; item = item.right) {
    const letters = (item.content as Partial<ContentString>).str;
    if (!letters) continue;
    if (item.deleted) {
      const isCut = letters.includes('\n') && Y.isDeleted(deleteSet, item.id);
      if (isCut && first === writer && last === writer) end ??= length;
      continue;
    }
    if (end !== undefined) return letters.startsWith('\n') ? undefined : end;
    length += letters.length;
    last = item.id.client;
    first ||= last;
    if (letters.endsWith('\n')) first = 0;
    else if (letters.includes('\n')) first = last;
  }
  return end;
}
