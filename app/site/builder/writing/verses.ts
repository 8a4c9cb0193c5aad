import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { sameJson } from '../../lib/store/json';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { tellOtherTranslation } from '../../lib/ui/tell-translation';
import { enterTyped, giveBack } from '../../lib/ui/typed-ahead';
import { listBeside } from '../core/listed';
import { isQuotedWhole, type VerseHolder } from '../core/quoted';
import { wordsOf } from '../core/rich-text/lines';
import { type RichNode, verseParagraph } from '../core/rich-text/tree';
import type { Doc, VerseQuote } from '../core/types';
import { asOneStep } from '../documents/history';
import { changed } from '../documents/saving';
import { findDoc, state, toast } from '../documents/state';
import type { EditorHandle, PlaceInText } from '../page-names';
import { isReference } from '../verses/references';
import type { Quotes } from '../verses/verse-service';
import { signButton } from './sign-button';

/** The section or the point of an id: a lookup takes time, and finds its list again by this. */
export function holderOf(doc: Doc | undefined, id: string): VerseHolder | undefined {
  return (
    doc && [...doc.sections, ...doc.quickPoints, ...doc.teachingOutline.points].find((part) => part.id === id)
  );
}

/** Of a verse that was taken off the list, and stands in the text. */
export const ONLY_LISTED = 'Already in the text, and now listed again';

/** Adds a verse to the list of a section or a point. False where the list has it already. */
export function listVerse(doc: Doc, holderId: string, verse: VerseQuote): boolean {
  const holder = holderOf(doc, holderId);
  return holder !== undefined && listBeside(holder, verse);
}

/** Where the writer was in a text when they asked for a verse. */
interface Asked {
  text: EditorHandle;
  place: PlaceInText;
  /** Whether they have gone on there since. */
  isLeft?: boolean;
}

/** What was last asked for in a field, while its verse is on its way. */
const awaited = new WeakMap<HTMLInputElement, Promise<boolean>>();

interface LookupRow {
  placeholder: string;
  button?: string;
  /** Takes the verses into the document that was open when they were asked for. False keeps the reference in the field. */
  take(doc: Doc, found: Quotes, asked?: Asked): boolean;
  /** The text that the verses come into, or else the next one. */
  editor?(): EditorHandle | undefined;
}

/** A field for a reference, with its button. Once its verse is in a text, that is where one goes on. */
export function lookupRow({ placeholder, button = 'Add', take, editor }: LookupRow) {
  function submit(event: SubmitEvent): void {
    event.preventDefault();
    const docId = state.currentId;
    const text = editor?.();
    const asked: Asked | undefined = text && { text, place: text.place() };
    const field = (event.currentTarget as HTMLFormElement).querySelector('input') as HTMLInputElement;
    const before = awaited.get(field);
    if (!field.value.trim()) text?.focus();
    else if (before && isReference(field.value)) void enterNext(field, take);
    else void enterTyped(field, take, goOn);
    function take(typed: string): Promise<boolean> {
      const answer = lookUp(typed, docId, asked, before).finally(() => {
        if (awaited.get(field) === answer) awaited.delete(field);
      });
      awaited.set(field, answer);
      return answer;
    }
    function goOn(lines: string[]): boolean {
      const text = state.currentId === docId && !asked?.isLeft ? editor?.() : undefined;
      // The verse may have taken the place of its field. Then the writer is in the text already.
      if (!text || document.activeElement !== (field.isConnected ? field : text.el)) return false;
      text.type(lines);
      return true;
    }
  }

  /** Verses come in the order in which they were asked for. */
  async function lookUp(
    typed: string,
    docId: string,
    asked?: Asked,
    before?: Promise<boolean>,
  ): Promise<boolean> {
    const found = await window.BX_Verse?.fetchQuotes(typed);
    await before;
    if (!found || 'error' in found) {
      toast(found?.error ?? 'Verse service loading…');
      return false;
    }
    const doc = findDoc(docId);
    let isTaken = false;
    if (asked) asked.isLeft = !sameJson(asked.text.place(), asked.place);
    asOneStep(() => {
      isTaken = doc !== undefined && take(doc, found, asked);
    });
    if (isTaken) {
      changed(docId);
      tellOtherTranslation(typed);
    }
    return isTaken;
  }

  // The book is there, then, by the time that Enter is pressed.
  const prepare = ({ target }: Event) =>
    void window.BX_Verse?.fetchQuotes((target as HTMLInputElement).value);
  return html`<form class="bx-add-verse" data-adds @submit=${submit}>
    <input placeholder=${placeholder} data-takes="references only" aria-label=${placeholder} autocomplete="off" spellcheck="false" @input=${prepare}>
    <button class="hub-btn-quiet">${button}</button>
  </form>`;
}

/** Another reference, which is entered while the last one's verse is on its way. It is back there if there is none. */
async function enterNext(field: HTMLInputElement, take: (typed: string) => Promise<boolean>): Promise<void> {
  const typed = field.value.trim();
  field.value = '';
  if (!(await take(typed))) giveBack(field, typed);
}

/** The last verse that a text was given by its reference, and the line that stood below it then. */
let added: { text: EditorHandle; verse: string; below: string } | undefined;

const lastOf = (verses: RichNode[]) => wordsOf(verses.at(-1)?.content ?? []);

/** Whoever goes on right below new verses with nothing but another reference means that verse: Enter puts it in the place of the line. */
function quoteNextLine(text: EditorHandle, verses: RichNode[]): void {
  const verse = lastOf(verses);
  const [, behind = ''] = text.place().text.split(verse);
  added = { text, verse, below: behind.trimStart().split('\n', 1)[0] ?? '' };
  addEventListener('keydown', quoteLine, { capture: true });
}

async function quoteLine(event: KeyboardEvent): Promise<void> {
  const { key, target, isComposing } = event;
  if (key !== 'Enter' || isComposing || !added || target !== added.text.el) return;
  const [{ text, verse, below }, docId] = [added, state.currentId];
  const place = text.place();
  const [line = '', above] = place.text.slice(0, place.at).split('\n').reverse();
  const isEnd = /^(\n|$)/.test(place.text.slice(place.at));
  if (above !== verse || line === below || !isEnd || !isReference(line)) return;
  added.verse = line;
  // The next one is typed in the same text, also where Enter would begin another. An undo gives back the reference.
  event.preventDefault();
  event.stopPropagation();
  text.type(['', '']);
  const found = await window.BX_Verse?.fetchQuotes(line);
  if (!found || 'error' in found || state.currentId !== docId) return;
  const verses = found.quotes.map(({ ref, txt }) => verseParagraph(ref, txt));
  text.quoteLine(line, verses);
  if (added.verse === line) added.verse = lastOf(verses);
  changed();
}

/** Adds verses to the list of a section or a point, and to its text where that has an editor on the page. */
export function addVerseRow(holderId: string, placeholder: string, editor: () => EditorHandle | undefined) {
  return lookupRow({
    placeholder,
    editor,
    take(doc, { quotes }, asked) {
      const holder = holderOf(doc, holderId);
      if (!holder) return false;
      const text = asked?.text.el.isConnected ? asked.text : editor();
      const handle = doc.id === state.currentId ? text : undefined;
      // A verse that is only listed may still come into the text, and one that only stands there onto the list.
      const unquoted = handle ? quotes.filter((verse) => !isQuotedWhole(holder, verse)) : [];
      const listed = quotes.filter((verse) => listVerse(doc, holderId, verse));
      const fresh = new Set([...unquoted, ...listed]);
      const known = quotes.filter((verse) => !fresh.has(verse)).map(({ ref }) => ref);
      if (known.length > 0)
        toast(fresh.size > 0 ? phrase`Already added: ${known.join('; ')}` : 'Already added');
      else if (handle && unquoted.length === 0) toast(ONLY_LISTED);
      if (fresh.size === 0) return false;
      // All at once: by the second, the writer would seem to have gone on from where they asked.
      if (handle && unquoted.length > 0) {
        const verses = unquoted.map(({ ref, txt }) => verseParagraph(ref, txt));
        handle.insertBlocks(verses, { whileWriting: true, asked: asked?.place });
        quoteNextLine(handle, verses);
      }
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
