import { html } from '../../lib/page/page';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { uid } from '../core/normalise';
import { asOneQuote, isQuoted, type VerseHolder, versesIn } from '../core/quoted';
import { verseParagraph } from '../core/rich-text/tree';
import type { Doc, RichText, VerseQuote } from '../core/types';
import { changed } from '../documents/saving';
import { currentDoc, findDoc, state, toast } from '../documents/state';
import { travel } from '../documents/undo';
import type { EditorHandle } from '../page-names';
import { areOwnWords } from '../verses/references';
import { signButton } from './sign-button';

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

/** The references of a text's verses, as they stand in its markup: reading all of it would cost every key too much. */
const refsIn = (text: RichText) =>
  new Set([...text.matchAll(/"data-ref":("(?:[^"\\]|\\.)*")/g)].map(([, ref]) => ref));

/** After the writer has changed a text: a verse that has left it leaves the list beside it, and one that has come joins that. */
export function followText(holderId: string, before: RichText, after: RichText): void {
  const [old, now] = [refsIn(before), refsIn(after)];
  const doc = currentDoc();
  const holder = holderOf(doc ?? undefined, holderId);
  if (!doc || !holder || [...old].join() === [...now].join()) return;
  const listed: VerseQuote[] = holder.verses;
  const isGone = (verse: VerseQuote) => old.has(JSON.stringify(verse.ref)) && !isQuoted(holder, verse);
  for (const verse of listed.filter(isGone)) listed.splice(listed.indexOf(verse), 1);
  for (const verse of versesIn(after))
    if (!old.has(JSON.stringify(verse.ref))) listVerse(doc, holderId, verse);
}

interface LookupRow {
  placeholder: string;
  button?: string;
  /** There is room for one quotation: several passages become that. */
  takesOne?: true;
  /** Takes the verse into the document that was open when it was asked for. False keeps the reference in the field. */
  take(doc: Doc, verse: VerseQuote): boolean;
  /** The text that the verses come into. */
  editor?(): EditorHandle | undefined;
}

/** The field that has just given a verse. What is typed there next is another reference, or else the writer's next words. */
let usedField: HTMLInputElement | undefined;
const leave = () => {
  usedField = undefined;
};

/** A field for a reference, with its button. */
export function lookupRow({ placeholder, button = 'Add', takesOne, take, editor }: LookupRow) {
  async function submit(event: SubmitEvent): Promise<void> {
    event.preventDefault();
    const field = (event.currentTarget as HTMLFormElement).querySelector('input');
    const [typed, docId] = [field?.value.trim(), state.currentId];
    if (!field) return;
    if (!typed) return editor?.()?.focus();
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
    if (document.activeElement !== field) return;
    usedField = field;
    goOnInText(field);
  }
  function goOnInText(field: HTMLInputElement): void {
    if (field !== usedField || !areOwnWords(field.value)) return;
    const words = field.value;
    field.value = '';
    editor?.()?.type(words);
  }
  function onKey(event: KeyboardEvent): void {
    const isUndo = (event.ctrlKey || event.metaKey) && !event.shiftKey && event.key === 'z';
    // Nothing else can be meant by it than the verse.
    if (isUndo && usedField?.value === '' && travel('undo')) event.preventDefault();
  }
  return html`<form class="bx-add-verse" @submit=${submit}>
    <input placeholder=${placeholder} aria-label=${placeholder} autocomplete="off" spellcheck="false"
      @input=${({ target }: Event) => goOnInText(target as HTMLInputElement)} @keydown=${onKey} @blur=${leave}>
    <button class="hub-btn-quiet">${button}</button>
  </form>`;
}

/** Adds a verse to the list of a section or a point, and to its text where that has an editor on the page. */
export function addVerseRow(holderId: string, placeholder: string, editor: () => EditorHandle | undefined) {
  return lookupRow({
    placeholder,
    editor,
    take(doc, verse) {
      const holder = holderOf(doc, holderId);
      if (!holder) return false;
      const handle = doc.id === state.currentId ? editor() : undefined;
      // A verse that is only listed may still come into the text.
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
