import { caretAt } from '../../lib/writing/caret';
import type { Gap } from '../../lib/writing/spaces';
import { plainText } from '../core/rich-text/plain';
import type { RichText } from '../core/types';
import { asOneStep, noteWhereItLeads } from '../documents/history';
import { changed } from '../documents/saving';
import { state } from '../documents/state';
import type { EditorHandle } from '../page-names';
import { cutAt, isAmidVerses, isEnd, isEntry, joined, parted } from '../rich-editor/text/entries';
import type { ForNextLetter } from '../rich-editor/text/writing';
import { onKeyInText } from './rich-field';

/** A list that has a text of its own for each entry, such as the notes of a point. */
export interface Entries {
  /** Those of the open document. An undo, or news, puts others in their place. */
  readonly texts: RichText[];
  /** The containers of their editors. */
  editors(): ArrayLike<Element>;
  /** Whether each has its number. */
  isNumbered?: true;
}

/** The entry whose words were last cut, or dragged away. */
let left: { docId: string; entries: Entries; index: number } | undefined;

/** Puts other entries in the place of some, and has the writer go on in one of them. */
export function replace(
  { texts, editors }: Entries,
  [from, count]: [from: number, count: number],
  entries: RichText[],
  index = from,
  at = 0,
  waits?: ForNextLetter,
): void {
  texts.splice(from, count, ...entries);
  if (left?.entries.texts === texts && left.index >= from) {
    // One that was joined to another has gone.
    if (left.index < from + count) left = undefined;
    else left.index += entries.length - count;
  }
  changed();
  const editor = editors()[index];
  if (editor instanceof HTMLElement) editor._editor?.focus(caretAt(at), waits);
  noteWhereItLeads();
}

export const beginEntry = (entries: Entries, index: number) => replace(entries, [index, 0], ['']);

/** Joins an entry to the one below it, which may be empty, as may be both. */
function joinEntries(entries: Entries, index: number, before?: Gap): void {
  const [one = '', other = ''] = entries.texts.slice(index);
  const { text, at, beside } = joined(one, other, before);
  replace(entries, [index, 2], [text], index, at, { beside });
}

/**
 * Begins the next entry with what stands behind the caret. As within a text, a space that belongs to the caret stays above, and the marks that
 * wait for the next letter go along.
 */
function partEntry(entries: Entries, index: number, editor?: EditorHandle): void {
  const caret = editor?.selected() ?? caretAt(0);
  const { marks, looks, beside } = editor?.waits() ?? {};
  const isBeforeSpace = beside === 'space behind';
  const [above, below] = cutAt(entries.texts[index] ?? '', isBeforeSpace ? caretAt(caret.focus + 1) : caret);
  entries.texts[index] = above;
  const isMissing = below && (isBeforeSpace || beside === 'gap behind');
  replace(entries, [index + 1, 0], [below], index + 1, 0, {
    marks,
    looks: below ? undefined : looks,
    beside: isMissing ? 'gap behind' : undefined,
  });
}

/** For the keys of an entry: Enter parts it, and between two of them Backspace and Delete join these. */
export const entryKeys = (entries: Entries, index: number, first?: (event: KeyboardEvent) => void) =>
  onKeyInText((event) => {
    first?.(event);
    const { key, shiftKey, ctrlKey, metaKey, isComposing, repeat, currentTarget } = event;
    if (shiftKey || ctrlKey || metaKey || isComposing) return;
    const editor = (currentTarget as HTMLElement)._editor;
    // A quotation is parted within its entry, as by typing there.
    if (key === 'Enter' && editor && isAmidVerses(entries.texts[index] ?? '', editor.selected())) return;
    const isBackward = key === 'Backspace';
    const above = isBackward ? index - 1 : index;
    function isAtEnd(): boolean {
      const at = editor?.caret() ?? 0;
      const isBetween = above >= 0 && above < entries.texts.length - 1;
      return (
        isBetween && getSelection()?.isCollapsed === true && isEnd(entries.texts[index] ?? '', at, isBackward)
      );
    }
    // A held key stops here, and doesn't eat into the next entry.
    const isJoining = (isBackward || key === 'Delete') && !repeat && isAtEnd();
    if (key !== 'Enter' && !isJoining) return;
    event.preventDefault();
    // An undo leads back to the caret, and the news of where that has moved may still be on its way.
    editor?.focus();
    if (isJoining) joinEntries(entries, above, editor?.waits().beside);
    else partEntry(entries, index, editor);
  });

/** For words that leave an entry: `@cut` and `@dragstart`. */
export const noteLeaving = (entries: Entries, index: number) => () => {
  left = { docId: state.currentId, entries, index };
};

/** Once its words are in another, an entry that is left empty goes along with them. */
function removeLeft(): void {
  if (!left) return;
  const { docId, entries, index } = left;
  left = undefined;
  if (docId !== state.currentId) return;
  const editors = Array.from(entries.editors());
  const own = editors.findIndex((editor) => editor.contains(document.activeElement));
  if (own === index || plainText(entries.texts[index] ?? '').trim() || entries.texts.length < 2) return;
  const at = (editors[own] as HTMLElement | undefined)?._editor?.caret();
  asOneStep(() => replace(entries, [index, 1], [], own > index ? own - 1 : own, at), true);
}

/** Makes entries of the lines that are pasted or dropped into one, unless that had several before. */
export const partLines = (entries: Entries, index: number) => ({
  capture: true,
  handleEvent({ type, currentTarget }: Event): void {
    const container = currentTarget as HTMLElement;
    const isOne = parted(entries.texts[index] ?? '', 0).texts.length === 1;
    const part = () => {
      const text = entries.texts[index] ?? '';
      if (isEntry(text)) return;
      const { texts, index: own, at } = parted(text, container._editor?.caret() ?? 0);
      asOneStep(() => replace(entries, [index, 1], texts, index + own, at), true);
    };
    const settle = () => {
      if (isOne) part();
      removeLeft();
    };
    // The editor hears of it in between.
    container.addEventListener(type, settle, { once: true });
  },
});
