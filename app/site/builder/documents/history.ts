import { positionAfterSameWords } from '../../lib/live/text-edit';
import { sameJson } from '../../lib/store/json';
import { showRailAround } from '../../lib/ui/rails';
import { enterText, fieldIn } from '../../lib/ui/stay-in-text';
import type { Caret } from '../../lib/writing/caret';
import { type Field, select, writtenIn } from '../../lib/writing/written-field';
import { contentsOf, layoutOf } from '../core/contents';
import { copyOf } from '../core/normalise';
import { reconcile } from '../core/reconcile';
import { joinRichTexts } from '../core/rich-text/join';
import { changeTyped, joinTyped } from '../core/rich-text/join-typed';
import { linesOf, wordsOf } from '../core/rich-text/lines';
import { parseInitialContent } from '../core/rich-text/tree';
import type { Doc } from '../core/types';
import type { ForNextLetter } from '../rich-editor/text/writing';
import { keepSteps, takeSteps } from './kept-steps';
import { currentDoc, enterSection, redraw, state } from './state';

// One history for all that is written in a document: its words and their looks, moves, removals and replacements, and the fields in
// its head.

const WRITTEN = [
  'title',
  'theme',
  'mainText',
  'speaker',
  'audience',
  'date',
  'series',
  'tags',
  'status',
  'writingStyle',
  'sections',
  'quickPoints',
  'preachingTitle',
  'teachingOutline',
  'devotional',
] as const;
type Written = Pick<Doc, (typeof WRITTEN)[number]>;

/** The fields of a document in which the browser keeps the caret: titles, and those beside the outline. */
export const PLAIN_FIELDS = '#docTitle, .bx-title-in, .bx-meta :is(input, select)';
/** Those in which each key chooses something else, on the way to what is meant. */
export const CHOICES = '.bx-meta :is(select, [type="date"])';

/** Where the writer is: in which section, and at which letters of which of the document's texts. */
export interface Place extends ForNextLetter {
  sectionId: string;
  field?: number;
  caret?: Caret | undefined;
  /** The card in whose title that is. A field in the document's head is one by itself. */
  card?: string | undefined;
  /** The nearest words that have changed, where that was done from elsewhere. */
  changes?: Place[];
}

export interface Step {
  before: Written;
  after: Written;
  from: Place;
  to: Place;
}

interface History {
  steps: Step[];
  /** How many of them are done, and not taken back. */
  done: number;
  /** The document as it was before the next step. */
  present: Written;
  sectionId: string;
}

const MAX_STEPS = 300;
const PAUSE_MS = 1000;

const histories = new Map<string, History>();
/** The editor that was last written in, with its caret. */
let writer: ({ surface: Element; caret: Caret } & ForNextLetter) | undefined;
/** Where the words come that still belong to the last step, and when the last of them came. */
let phrase: { field: Element | null; at: number } | undefined;
let begun: Place | undefined;
let isOneStep = false;

const versionOf = (doc: Written) =>
  copyOf(Object.fromEntries(WRITTEN.map((name) => [name, doc[name]]))) as Written;

/** The texts that have an editor on the page, by their places among all of the document. */
function shownFields(doc: Doc): number[] {
  const isShown = (index: number) => layoutOf(doc) !== 'sections' || !doc.sections[index]?._collapsed;
  return [...contentsOf(doc).fields.keys()].filter(isShown);
}

/** The elements of the editors on the page. */
export const surfaces = () => [...document.querySelectorAll<HTMLElement>('#editorInner .bx-editor-content')];

/** The texts that are on the page, with their editors' elements. */
export function shownTexts(doc = currentDoc()): { field: number; surface: HTMLElement }[] {
  const fields = doc ? shownFields(doc) : [];
  return surfaces().flatMap((surface, index) => {
    const field = fields[index];
    return field === undefined ? [] : [{ field, surface }];
  });
}

function whereWriterIs(doc: Doc): Place {
  const shown = writer ? surfaces().indexOf(writer.surface as HTMLElement) : -1;
  return {
    sectionId: state.activeSectionId,
    field: shownFields(doc)[shown],
    caret: writer?.caret,
    marks: writer?.marks,
    looks: writer?.looks,
    beside: writer?.beside,
  };
}

/** The same for one of the plain fields. */
export function placeInField(field: Element): Place {
  const card = field.closest('[id]')?.id;
  const hasCaret = 'selectionStart' in field && field.selectionStart !== null;
  return {
    sectionId: state.activeSectionId,
    card,
    caret: hasCaret ? writtenIn(field as Field).caret : undefined,
  };
}

/** Where the writer goes on: at the caret or, for whoever is elsewhere in another section, in the text of that. */
export function whereToGoOn(doc: Doc, sectionId = state.activeSectionId): Place {
  const place = whereWriterIs(doc);
  const field = doc.sections.findIndex(({ id }) => id === sectionId);
  const isThere = layoutOf(doc) !== 'sections' || field < 0 || field === place.field;
  return isThere ? { ...place, sectionId } : { sectionId, field };
}

/** Tells where the caret of an editor is, and what waits there. */
export function followCaret(surface: Element, caret: Caret, waits: ForNextLetter = {}): void {
  const { marks, looks, beside } = waits;
  writer = { surface, caret, marks, looks, beside };
}

/** Whether an editor is the one that was last written in. */
export const isWriter = (surface: Element) => writer?.surface === surface;

/** Says that what comes next is no part of the last step. */
export function beginStep(): void {
  if (isOneStep) return;
  const doc = currentDoc();
  phrase = undefined;
  begun = doc ? whereToGoOn(doc) : undefined;
}

/** Says that words are about to change in a title, or in a field of the head. */
export function beginInField(field: Field): void {
  begun = placeInField(field);
}

/** Says that the words that come next don't go on with the last ones. */
export function endPhrase(): void {
  if (!isOneStep) phrase = undefined;
}

/** Whether words may go on with the last step: nothing else has been done since. */
export const isInPhrase = (): boolean => phrase !== undefined;

/** Makes one step of several changes, or a part of the last one. */
export function asOneStep(change: () => void, goesOn = false): void {
  if (!goesOn) beginStep();
  isOneStep = true;
  change();
  isOneStep = false;
}

/** Notes a change that the writer has made to the open document. Words that follow each other are one step. False for none. */
export function noteStep(isWords: boolean): boolean {
  const doc = currentDoc();
  const history = doc && histories.get(doc.id);
  if (!history) return false;
  const { steps, present } = history;
  const after = versionOf(doc);
  if (sameJson(after, present)) return false;
  const field = document.activeElement;
  // An editor says itself where a phrase ends, and so does a field in which one chooses.
  const isPhrase =
    field === writer?.surface || field?.matches(CHOICES) || Date.now() - (phrase?.at ?? 0) < PAUSE_MS;
  const goesOn = isOneStep || (isWords && phrase?.field === field && isPhrase);
  const last = goesOn && phrase ? steps[history.done - 1] : undefined;
  const title = field?.matches(PLAIN_FIELDS) ? placeInField(field) : undefined;
  const to = title ?? whereWriterIs(doc);
  if (last) {
    Object.assign(last, { after, to });
  } else {
    const { sectionId } = history;
    // The page still shows the texts as they were.
    const from = begun ?? (title ? { ...title, sectionId } : whereToGoOn({ ...doc, ...present }, sectionId));
    steps.splice(history.done, steps.length, { before: present, after, from, to });
    if (steps.length > MAX_STEPS) steps.shift();
    history.done = steps.length;
  }
  begun = undefined;
  phrase = isWords || isOneStep ? { field, at: Date.now() } : undefined;
  Object.assign(history, { present: after, sectionId: to.sectionId });
  return true;
}

/** Notes where the writer is after a change of more than words, once the page shows the texts in their new places. */
export function noteWhereItLeads(place?: Place): void {
  const [doc, step] = [currentDoc(), lastStep()];
  if (doc && step) step.to = place ?? whereToGoOn(doc);
}

/** Notes which words a step has changed that the writer may not have seen: as they were, and as they are. */
export function noteChanges(before: Place[], after: Place[]): void {
  const step = lastStep();
  if (!step) return;
  step.from = { ...step.from, changes: before };
  step.to = { ...step.to, changes: after };
}

/** Takes in what has changed without the writer's doing: no undo takes that back. */
export function settle(): void {
  const doc = currentDoc();
  // What changes within a step is the writer's doing.
  if (!doc || isOneStep) return;
  const present = versionOf(doc);
  const history = histories.get(doc.id);
  if (history && phrase && !sameJson(history.present, present)) goOnBeside(history, present);
  const { steps, done } = history ?? takeSteps<Step>(doc.id) ?? { steps: [], done: 0 };
  histories.set(doc.id, { steps, done, present, sectionId: state.activeSectionId });
}

/** To be called as the page goes. */
export function keepHistory(): void {
  const history = histories.get(state.currentId);
  if (history) keepSteps(state.currentId, history);
}

/** Others have written while the writer is in the midst of a phrase: its step goes on without their words. */
function goOnBeside(history: History, now: Written): void {
  const { steps, done, present } = history;
  const last = steps[done - 1];
  const [known, begun] = asPresent([present, last?.before ?? present], now);
  const before = last && join(known, now, begun, joinRichTexts);
  if (last && before && !wayOfMove(waysFrom(history, 'undo'), now)) putBetween(last, before, now);
  else phrase = undefined;
}

/** Makes a step lead from one version to the other, which have others' words, too. */
function putBetween(step: Step, before: Written, after: Written): void {
  const from = placeIn(before, step.from, step.before);
  const to = placeIn(after, step.to, step.after);
  Object.assign(step, { before, after, from, to });
}

/** The last step of the open document. */
export function lastStep(): Step | undefined {
  const history = histories.get(state.currentId);
  return history?.steps[history.done - 1];
}

/** Goes a step back or forward, and tells where that was. What others have written since stays. */
export function goStep(direction: 'undo' | 'redo'): Place | undefined {
  const history = histories.get(state.currentId);
  const doc = currentDoc();
  if (!history || !doc) return undefined;
  const ways = waysFrom(history, direction);
  const [next] = ways;
  if (!next) return undefined;
  const { count, wanted } = wayOfMove(ways, doc) ?? { count: 1, wanted: next[1] };
  const isUndo = direction === 'undo';
  const step = history.steps[isUndo ? history.done - 1 : history.done];
  history.done += isUndo ? -count : count;
  const was = versionOf(doc);
  // Where others have written over it, the next one is meant.
  if (!takeOver(next[0], wanted)) return goStep(direction);
  // The way back leads to the same words in the same order, also among those of others.
  const is = versionOf(doc);
  const [before, after] = isUndo ? [is, was] : [was, is];
  if (step && count === 1) putBetween(step, before, after);
  phrase = undefined;
  settle();
  const [, then, place] = ways[count - 1] ?? next;
  return placeIn(doc, place, then);
}

/** A step back or forward: from one version to the other, and where that is. */
type Way = [was: Written, wanted: Written, place: Place];

/** The next steps back or forward. */
function waysFrom({ steps, done }: History, direction: 'undo' | 'redo'): Way[] {
  if (direction === 'redo') return steps.slice(done).map(({ before, after, to }) => [before, after, to]);
  const back = steps.slice(0, done).map(({ before, after, from }): Way => [after, before, from]);
  return back.reverse();
}

/** Whoever moves words cuts them, perhaps begins a line, and pastes them. */
const MOVE_STEPS = 3;

/**
 * The steps by which words were moved, if others have gone on with them since: those go back, or forward, as one. Each by itself would
 * part the others' words from them, or leave them in both places.
 */
function wayOfMove(ways: Way[], now: Written): { count: number; wanted: Written } | undefined {
  const [[was, without] = []] = ways;
  if (!was || !without) return undefined;
  const unchanged = new Set([...linesIn(without), ...linesIn(now)]);
  const left = new Set(linesIn(without).flatMap(sentencesOf));
  const changed = linesIn(was).filter((line) => !unchanged.has(line));
  const taken = changed.flatMap(sentencesOf).filter((sentence) => !left.has(sentence));
  let wanted: Written | undefined = was;
  for (const [index, [from, to]] of ways.slice(0, taken.length && MOVE_STEPS).entries()) {
    wanted = join(from, to, wanted, joinRichTexts);
    if (!wanted) return undefined;
    const there = new Set(linesIn(wanted).flatMap(sentencesOf));
    if (taken.every((sentence) => there.has(sentence))) return { count: index + 1, wanted };
  }
  return undefined;
}

const linesIn = (doc: Written) =>
  contentsOf(doc).fields.flatMap((_, field) => lettersIn(doc, field).split('\n'));

const sentencesOf = (line: string) => line.split(/(?<=[.!?…]["'”’)]*) /);

/** Where a text of one version is in another: others may have put a section before it. */
function indexIn(version: Written, field: number, then: Written): number {
  const id = layoutOf(then) === 'sections' ? then.sections[field]?.id : undefined;
  const index = version.sections.findIndex((section) => section.id === id);
  return index < 0 ? field : index;
}

/** Where a place of one version is in another: others may have written before it. */
function placeIn(version: Written, { changes, ...place }: Place, then: Written): Place {
  if (changes)
    return {
      ...placeIn(version, place, then),
      changes: changes.map((change) => placeIn(version, change, then)),
    };
  const { field, caret } = place;
  if (field === undefined || !caret) return place;
  const index = indexIn(version, field, then);
  const [was, now] = [lettersIn(then, field), lettersIn(version, index)];
  const moved = (position: number) => positionAfterSameWords(was, now, position);
  return { ...place, field: index, caret: { anchor: moved(caret.anchor), focus: moved(caret.focus) } };
}

/** The letters of one of a document's texts, as a caret counts them. */
export const lettersIn = (doc: Written, field: number) =>
  linesOf(parseInitialContent(contentsOf(doc).fields[field]?.value).content ?? [])
    .map(({ runs }) => wordsOf(runs))
    .join('\n');

/**
 * Makes a change to the open document that has been made, or undone, elsewhere in its history. Where others have written
 * in the same sentence, it is joined with theirs by the words. False where that can't be, or nothing is left to change.
 */
export function takeOver(before: Written, after: Written): boolean {
  const doc = currentDoc();
  if (!doc) return false;
  const now = versionOf(doc);
  const [was, wanted] = asPresent([before, after], now);
  // In a session, others write in the writer's own paragraphs.
  const byWords = window.QvCollabDocuments?.has(doc.id) ? changeTyped : joinTyped;
  for (const joinBoth of [joinRichTexts, byWords]) {
    const joined = join(was, wanted, now, joinBoth);
    if (!joined) continue;
    if (sameJson(joined, now)) return false;
    // These are new records, which the editors know after a redraw.
    Object.assign(doc, joined);
    return true;
  }
  return false;
}

/**
 * Two versions without the sections and points that both have, and the document no longer: whoever has taken one out has taken
 * out its earlier words, too. One that only the second version has, and the document again, is as somebody has brought it back.
 */
function asPresent([one, other]: [Written, Written], now: Written): [Written, Written] {
  const partsIn = ({ sections, quickPoints, teachingOutline }: Written) =>
    new Map([...sections, ...quickPoints, ...teachingOutline.points].map((part) => [part.id, part]));
  const [first, second, present] = [partsIn(one), partsIn(other), partsIn(now)];
  const partsLeft = <Part extends { id: string }>(parts: Part[]) =>
    parts.flatMap((part) => {
      const { id } = part;
      if (!first.has(id)) return [(present.get(id) as Part | undefined) ?? part];
      return present.has(id) || !second.has(id) ? [part] : [];
    });
  return [one, other].map((version) => ({
    ...version,
    sections: partsLeft(version.sections),
    quickPoints: partsLeft(version.quickPoints),
    teachingOutline: { ...version.teachingOutline, points: partsLeft(version.teachingOutline.points) },
  })) as [Written, Written];
}

/** Makes a change in another version, too; nothing where both have changed the same words. */
function join(before: Written, after: Written, other: Written, joinBoth: typeof joinRichTexts) {
  // What was taken out stood before what others have written in its place.
  const both = joinBoth === joinRichTexts ? ([other, after] as const) : ([after, other] as const);
  const { doc, hasConflict } = reconcile<Written & { updated?: number }>(before, ...both, joinBoth);
  return hasConflict ? undefined : versionOf(doc);
}

/** Gives the element of a text's editor, also in a section that has been collapsed, or that focus mode has dimmed. */
export function showField(field: number): HTMLElement | undefined {
  const doc = currentDoc();
  const section = doc && layoutOf(doc) === 'sections' ? doc.sections[field] : undefined;
  const isDimmed = state._focusSectionId !== '' && state._focusSectionId !== section?.id;
  if (section && (section._collapsed || isDimmed)) {
    section._collapsed = false;
    enterSection(section.id);
    redraw();
  }
  return shownTexts().find((text) => text.field === field)?.surface;
}

/** Puts the caret where a step was. One without a caret was made in a title, or by a section's buttons. */
export function showPlace(place: Place): void {
  const { sectionId, field, caret, card } = place;
  const title = field === undefined ? plainFieldOf(card ?? `block_${sectionId}`) : null;
  showRailAround(title);
  if (title) {
    enterText(title, { preventScroll: true });
    if (card && caret) select(title as Field, caret);
    title.scrollIntoView({ block: 'nearest' });
  } else if (field === undefined || !caret) goOnIn(sectionId);
  else showField(field)?.parentElement?._editor?.focus(caret, place);
}

function plainFieldOf(card: string): HTMLElement | null {
  const id = `#${CSS.escape(card)}`;
  return document.querySelector<HTMLElement>(`:is(input, select, textarea)${id}, ${id} .bx-title-in`);
}

/** Leads the writer into a section, unless they are in it. */
export function goOnIn(sectionId: string): void {
  const section = document.getElementById(`block_${sectionId}`);
  if (!section?.contains(document.activeElement)) enterText(fieldIn(section), { preventScroll: true });
}
