import { holdsRef } from '../../lib/bible/references';
import { html } from '../../lib/page/page';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { enterTyped } from '../../lib/ui/typed-ahead';
import { uid } from '../core/normalise';
import { isQuoted, type VerseHolder, versesIn } from '../core/quoted';
import { verseParagraph } from '../core/rich-text/tree';
import type { Doc, RichText, VerseQuote } from '../core/types';
import { asOneStep } from '../documents/history';
import { changed } from '../documents/saving';
import { currentDoc, findDoc, state, toast } from '../documents/state';
import type { EditorHandle } from '../page-names';
import { elementOf } from '../rich-editor/caret';
import { isReference } from '../verses/references';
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
  if (!verses || holdsRef(verses, verse.ref)) return false;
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

/** A field for a reference, with its button. Once its verse is in a text, that is where one goes on. */
export function lookupRow({ placeholder, button = 'Add', takesOne, take, editor }: LookupRow) {
  function submit(event: SubmitEvent): void {
    event.preventDefault();
    const docId = state.currentId;
    const field = (event.currentTarget as HTMLFormElement).querySelector('input');
    if (!field?.value.trim()) editor?.()?.focus();
    else void enterTyped(field, (typed) => lookUp(typed, docId), goOn);
    function goOn(lines: string[]): boolean {
      const text = state.currentId === docId ? editor?.() : undefined;
      text?.type(lines);
      if (text) quoteNextLine(text);
      return text !== undefined;
    }
  }

  async function lookUp(typed: string, docId: string): Promise<boolean> {
    const found = await window.BX_Verse?.fetchQuotes(typed);
    if (!found || 'error' in found) {
      toast(found?.error ?? 'Verse service loading…');
      return false;
    }
    const doc = findDoc(docId);
    // Each of them: one that is there already keeps none of the others out.
    const quotes = takesOne ? [found.asOne] : found.quotes;
    let isTaken = false;
    asOneStep(() => {
      isTaken = doc !== undefined && quotes.map((verse) => take(doc, verse)).some(Boolean);
    });
    if (isTaken) changed(docId);
    return isTaken;
  }

  // The book is there, then, by the time that Enter is pressed.
  const prepare = ({ target }: Event) =>
    void window.BX_Verse?.fetchQuotes((target as HTMLInputElement).value);
  return html`<form class="bx-add-verse" @submit=${submit}>
    <input placeholder=${placeholder} aria-label=${placeholder} autocomplete="off" spellcheck="false" @input=${prepare}>
    <button class="hub-btn-quiet">${button}</button>
  </form>`;
}

/** The text that has just been given a verse. */
let quotedIn: EditorHandle | undefined;

/** Whoever goes on there with another reference means that verse: Enter puts it in the place of the line. */
function quoteNextLine(text: EditorHandle): void {
  quotedIn = text;
  addEventListener('keydown', quoteLine, { capture: true });
}

async function quoteLine({ key, target, isComposing }: KeyboardEvent): Promise<void> {
  if (key !== 'Enter' || isComposing) return;
  removeEventListener('keydown', quoteLine, { capture: true });
  const [text, docId] = [quotedIn, state.currentId];
  const line = elementOf(getSelection()?.focusNode ?? null)?.closest('p')?.textContent ?? '';
  if (!text || target !== text.el || !isReference(line)) return;
  quoteNextLine(text);
  // The key ends the line first: so an undo gives back the reference.
  await new Promise((resolve) => addEventListener('keyup', resolve, { once: true, capture: true }));
  const found = await window.BX_Verse?.fetchQuotes(line);
  if (!found || 'error' in found || state.currentId !== docId) return;
  text.quoteLine(
    line,
    found.quotes.map(({ ref, txt }) => verseParagraph(ref, txt)),
  );
  changed();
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
      handle?.insertBlocks([verseParagraph(verse.ref, verse.txt)], { whileWriting: true });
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
    return html`<div class="bx-verse-chip" data-ref=${verse.ref}>
      <span class="bx-verse-chip-ref">${verse.ref}</span>
      <span class="bx-verse-chip-txt hub-one-line" title=${verse.txt}>${verse.txt || missing}</span>
      <span class="bx-verse-chip-actions">${actions?.(verse)}${signButton('✕', 'Remove', remove)}</span>
    </div>`;
  };
  return html`<div class="bx-verses" @click=${ignoreSecondClick}>${verses.map(chip)}</div>`;
}
