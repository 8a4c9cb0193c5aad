import type { Text as SharedText } from 'yjs';
import type { TextEdit } from './text-edit';

export interface LinesEdit extends TextEdit {
  /** Whether it puts whole lines below another one. */
  isBelow?: boolean;
}

/**
 * An edit that adds lines behind another one, as one below that: it keeps its own end, with its looks, whatever others make of it meanwhile, and the
 * new ones have theirs. But whoever has begun in an empty line goes on before its end: others may begin there, too.
 */
export function belowLine(
  target: SharedText,
  edit: TextEdit,
  isOwn: (writer?: number) => boolean,
): LinesEdit {
  const { at, removed, inserted } = edit;
  const text = target.toString();
  if (removed > 0 || !inserted.startsWith('\n') || text[at] !== '\n') return edit;
  const isBegun = isOwn(writerAt(target, text.lastIndexOf('\n', at - 1) + 1)) && !isOwn(writerAt(target, at));
  return isBegun ? edit : { at: at + 1, removed, inserted: `${inserted.slice(1)}\n`, isBelow: true };
}

function writerAt(target: SharedText, at: number): number | undefined {
  let end = 0;
  for (let item = target._start; item; item = item.right) {
    if (!item.deleted && item.countable) end += item.length;
    if (end > at) return item.id.client;
  }
  return undefined;
}
