import { html } from '../../lib/page/page';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { uid } from '../core/normalise';
import { asOneQuote, isQuoted, type VerseHolder } from '../core/quoted';
import { verseParagraph } from '../core/rich-text/tree';
import type { Doc, VerseQuote } from '../core/types';
import { changed } from '../documents/saving';
import { findDoc, state, toast } from '../documents/state';
import type { EditorHandle } from '../page-names';
import { signButton } from './controls';

/** The section or the point of an id: a lookup takes time, and finds its list again by this. */
export function holderOf(doc: Doc | undefined, id: string): VerseHolder | undefined {
  return (
    doc && [...doc.sections, ...doc.quickPoints, ...doc.teachingOutline.points].find((part) => part.id === id)
  );
}

/** Adds a verse to the list of a section or a point. False where the list has it already. */
export function listVerse(doc: Doc, holderId: string, verse: VerseQuote): boolean {
  const verses: VerseQuote[] | undefined = holderOf(doc, holderId)?.verses;
  if (!verses || verses.some(({ ref }) => ref === verse.ref)) return false;
  const isSection = doc.sections.some(({ id }) => id === holderId);
  verses.push({ ...(isSection && { uid: uid() }), ...verse });
  return true;
}

interface LookupRow {
  placeholder: string;
  button?: string;
  /** There is room for one quotation: several passages become that. */
  takesOne?: true;
  /** Takes the verse into the document that was open when it was asked for. False keeps the reference in the field. */
  take(doc: Doc, verse: VerseQuote): boolean;
}

/** A field for a reference, with its button. */
export function lookupRow({ placeholder, button = 'Add', takesOne, take }: LookupRow) {
  async function submit(event: SubmitEvent): Promise<void> {
    event.preventDefault();
    const field = (event.currentTarget as HTMLFormElement).querySelector('input');
    const [typed, docId] = [field?.value.trim(), state.currentId];
    if (!field || !typed) return;
    if (!window.BX_Verse) return toast('Verse service loading…');
    // A verse may take its time. Whoever types on begins the next reference.
    field.select();
    const found = await window.BX_Verse.fetchQuotes(typed);
    if ('error' in found) return toast(found.error);
    const doc = findDoc(docId);
    // Each of them: one that is there already keeps none of the others out.
    const quotes = takesOne ? [asOneQuote(found.quotes)] : found.quotes;
    if (!doc || !quotes.map((verse) => take(doc, verse)).some(Boolean)) return;
    // The next reference may be half typed by now.
    if (field.value.trim() === typed) field.value = '';
    changed(docId);
  }
  return html`<form class="bx-add-verse" @submit=${submit}>
    <input placeholder=${placeholder} aria-label=${placeholder} autocomplete="off" spellcheck="false">
    <button class="hub-btn-quiet">${button}</button>
  </form>`;
}

/** Adds a verse to the list of a section or a point, and to its text where that has an editor on the page. */
export function addVerseRow(holderId: string, placeholder: string, editor: () => EditorHandle | undefined) {
  return lookupRow({
    placeholder,
    take(doc, verse) {
      const holder = holderOf(doc, holderId);
      if (!holder) return false;
      const handle = doc.id === state.currentId ? editor() : undefined;
      // A verse that has been deleted from the text is still listed, and may come back into the text.
      if (!listVerse(doc, holderId, verse) && (!handle || isQuoted(holder, verse))) {
        toast('Already added');
        return false;
      }
      handle?.insertBlocks([verseParagraph(verse.ref, verse.txt)], { keepsSentences: true });
      return true;
    },
  });
}

interface ChipParts {
  /** What stands in the place of a missing text. */
  missing?: string;
  /** The buttons that stand before "Remove". */
  actions?(verse: VerseQuote): unknown;
}

export function verseChips(verses: VerseQuote[], { missing = '', actions }: ChipParts = {}) {
  const chip = (verse: VerseQuote, index: number) => {
    const remove = () => {
      verses.splice(index, 1);
      changed();
    };
    return html`<div class="bx-verse-chip">
      <span class="bx-verse-chip-ref">${verse.ref}</span>
      <span class="bx-verse-chip-txt hub-one-line" title=${verse.txt}>${verse.txt || missing}</span>
      <span class="bx-verse-chip-actions">${actions?.(verse)}${signButton('✕', 'Remove', remove)}</span>
    </div>`;
  };
  return html`<div class="bx-verses" @click=${ignoreSecondClick}>${verses.map(chip)}</div>`;
}
