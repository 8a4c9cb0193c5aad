import type { Doc, Text as SharedText, Snapshot } from 'yjs';
import { changeOnce } from '../../../builder/core/rich-text/join-typed';
import type { RichNode } from '../../../builder/core/rich-text/tree';
import {
  beginsPoint,
  putBack,
  quotedBelow,
  takenOut,
  typedAnew,
  typedBeside,
  typedInQuotation,
} from '../../../builder/core/rich-text/typed-plainly';
import type { RichText, VerseQuote } from '../../../builder/core/types';
import { fromBase64, toBase64 } from '../../../lib/basics/base64';
import { hash32 } from '../../../lib/basics/hash';
import { asText, asTime } from '../../../lib/basics/values';
import { belowLine } from '../../../lib/live/below-line';
import { createKeeper } from '../../../lib/live/keeper';
import { createMemory, KEEPS_NEWS } from '../../../lib/live/moves';
import { createOwnEdits } from '../../../lib/live/own-edits';
import { createRoom } from '../../../lib/live/room';
import { isOfSeveral } from '../../../lib/live/several-edits';
import { editBetween, editsOf, type TextEdit } from '../../../lib/live/text-edit';
import { followOwn, isUsualUpdate, removeObjects, type Said } from '../../../lib/live/updates';
import { endWords, formatEnd, goOn, insertEnds } from '../../../lib/live/whole-words';
import { isNumberOf, newsBeyond, newWriterNumber, numberOfWords, wordsBy } from '../../../lib/live/writers';
import { sameJson } from '../../../lib/store/json';
import { changeTime } from '../../../lib/store/latest';
import { parseList } from '../../../lib/store/records';
import { recordIn } from '../../../lib/store/storage';
import type { MoveCaret } from '../../../lib/writing/caret';
import { areSentences } from '../../../lib/writing/spaces';
import { STATES } from '../../core/text-states';
import type { SectionSnapshot } from '../../resources/snapshots';
import { hasSentence, sentencesSince, withSpacesOf } from './brought-words';
import { compare, textOf as textIn, withAllOf, withoutDeleted } from './compare';
import { createFreshWords } from './fresh-words';
import { hasLost, lastDeletions } from './last-deletions';
import { joinNotes, rewrite } from './late-words';
import { before, lettersBy, withLetters, withoutLetters } from './own-letters';
import { restore } from './restoring';
import { notesOf, placeAfter, type Run, runsOf } from './runs';
import { editTo, isQuoted, type LineEnds, runsIn, type, write } from './shared-text';

type Library = typeof import('yjs');

/** What a document's text tells whoever holds it. */
export interface LiveTextListener {
  /** This page has written: the others need the update. Perhaps the user is in the midst of a word. */
  onWritten(update: string, isInWord: boolean): void;
  /** The document has got other sections, or another order of them. */
  onHeads(): void;
  /** A section has changed; on another page, be it the user's own, where `move` leads what is selected in its plain text. */
  onChange(sectionId: string, move?: MoveCaret, isByOthers?: boolean): void;
}

export type SectionHead = Omit<SectionSnapshot, 'notes'>;

/** Which sections a document has, in their order, and when its owner's page has said so. */
export interface Outline {
  at: number;
  sections: SectionHead[];
}

/** An update that a page has heard, or has kept itself. */
type Heard = Pick<Said, 'update'> & Partial<Said>;

export type LiveText = ReturnType<typeof createLiveText>;

/** The origin of what others have written, which isn't sent on. */
const REMOTE = 'remote';
/** The origin of what the user writes on this page, which can be taken back. */
const OWN = 'own';
/** The origin of what keeps the user's words in a line, though others have cut that. */
const OWN_LINE = 'own line';

/**
 * The text of a document in which several people write. Their edits merge, in whatever order they arrive and however late.
 * All begin from the text as it was shared: they write it under one identity, so that it counts once.
 */
export function createLiveText(
  Y: Library,
  shared: { id: string; sections: SectionSnapshot[] },
  userId = '',
  ownerId?: string,
) {
  // What was deleted stays known, so that every earlier state can be looked at again.
  const newDoc = () => Object.assign(new Y.Doc({ gc: false }), { clientID: newWriterNumber(userId) });
  const doc = newDoc();
  const isOwn = (writer?: number) => writer !== undefined && isNumberOf(userId, writer);
  const ends: LineEnds = {
    put: (...end) => insertEnds(Y, ...end),
    format: (...end) => formatEnd(Y, ...end),
  };
  const texts = new Map<string, SharedText>();
  /** What the user has written on this page, in the order in which that was, whichever section it was in. */
  const ownEdits = createOwnEdits(Y, doc, [OWN], (letter, { parent }) => {
    const [id = ''] = [...texts].find(([, text]) => text === parent) ?? [];
    return keepers.get(id)?.movedTo(letter);
  });
  const freshWords = new Map<string, ReturnType<typeof createFreshWords>>();
  let listener: LiveTextListener | undefined;
  let outline: Outline = { at: 0, sections: headsFrom(shared.sections) };
  let isInWord = false;
  /**
   * The text as it was when its session ended, once that is over, and what it says with the last words. Those of the owner come to
   * their document by the account, and by no other way. Others' may stand beside them, so their place is known: `whole` has them.
   */
  let end:
    | {
        then: Snapshot;
        sections: Map<string, Run[]>;
        state: Snapshot;
        now: Map<string, Run[]>;
        own: ReturnType<typeof lettersBy>;
        whole: Map<string, Run[]>;
      }
    | undefined;
  const keepers = new Map<string, ReturnType<typeof createKeeper>>();
  const memory = createMemory();
  /** What the user has taken out of plain fields, by its words. It has its looks again where they put it in. */
  const taken = new Map<string, RichNode[]>();
  /** Whether what comes in is others' doing, rather than that of the user's other pages. */
  let isByOthers = false;
  /** Whether what changes is being written elsewhere. What this device had kept isn't. */
  let isNews = false;
  const room = createRoom(Y, doc);
  /** The sections that the last words are for, and of which the document's owner hasn't told yet. */
  let unknown: string[] = [];
  /** What was missing before words that have come, when it was last told. */
  let missed = '';

  function textOf(id: string): SharedText {
    const known = texts.get(id);
    if (known) return known;
    const text = doc.getText(`section:${id}`);
    const fresh = createFreshWords(Y, text);
    freshWords.set(id, fresh);
    const keeper = createKeeper(Y, text, OWN_LINE, { block: placeAfter(undefined) }, memory);
    keepers.set(id, keeper);
    text.observe((event, transaction) => {
      const { origin } = transaction;
      keeper.note(event);
      if (event.delta.length === 0) return;
      if (origin !== REMOTE) isInWord = endsInWord(event.delta);
      const move = origin === REMOTE || origin === OWN_LINE ? keeper.follow(event) : undefined;
      if (isNews) fresh.note(editsOf(event.delta), transaction.deleteSet);
      listener?.onChange(id, move, isByOthers);
    });
    texts.set(id, text);
    removeObjects(text, REMOTE);
    return text;
  }

  const beginning = new Y.Doc();
  beginning.clientID = Number.parseInt(hash32(JSON.stringify(shared)), 36) % 2 ** 31 || 1;
  for (const { id, notes } of shared.sections) write(beginning.getText(`section:${id}`), runsOf(notes));
  Y.applyUpdate(doc, Y.encodeStateAsUpdate(beginning), REMOTE);
  const begun = Y.snapshot(beginning);
  const begunSoFar = Y.encodeStateVector(beginning);
  beginning.destroy();
  for (const { id } of shared.sections) textOf(id);

  /** Others' words come to the sections that the document has, those that it got later included. */
  function follow(next: Outline): void {
    outline = next;
    for (const { id } of next.sections) textOf(id);
    listener?.onHeads();
  }

  /** Of several, the state in which the text had all that it had in each. */
  function readState(state: string): Snapshot {
    try {
      const all = state.split(STATES).map((one) => Y.decodeSnapshot(fromBase64(one)));
      const extent = new Map<number, number>();
      for (const [id, clock] of all.flatMap(({ sv }) => [...sv]))
        extent.set(id, Math.max(clock, extent.get(id) ?? 0));
      return Y.createSnapshot(Y.mergeDeleteSets(all.map(({ ds }) => ds)), extent);
    } catch {
      return begun;
    }
  }

  function extentFrom(known: string): Map<number, number> {
    try {
      return Y.decodeStateVector(fromBase64(known));
    } catch {
      return new Map();
    }
  }

  /** The text as it once was, as far as it is known here. */
  function stateAt({ sv, ds }: Snapshot): Doc {
    const own = Y.decodeStateVector(Y.encodeStateVector(doc));
    const known = new Map([...sv].map(([id, clock]) => [id, Math.min(clock, own.get(id) ?? 0)]));
    return Y.createDocFromSnapshot(doc, Y.createSnapshot(ds, known), newDoc());
  }

  /** A section's runs with all that it said in an earlier state. Most often words have only come to that. */
  const withAllSince = (id: string, then: Snapshot, was: Run[], runs: Run[]) =>
    hasLost(Y, textOf(id), then, stateNow().ds, end?.then) ? withAllOf(was, runs) : runs;
  /** After the end of the session, words only come to a section. */
  const withAllOfEnd = (id: string, runs: Run[]) =>
    end ? withAllSince(id, end.then, end.sections.get(id) ?? [], runs) : runs;
  const runsNow = (id: string, said = end?.now) =>
    withAllOfEnd(id, said ? (said.get(id) ?? []) : runsIn(textOf(id)));
  const stateNow = () => end?.state ?? Y.snapshot(doc);
  /** The owner's copy may still lack their last words. */
  const stateTold = () => before(Y, stateNow(), end?.own ?? []);

  function sectionsAt(state: Snapshot, ids: string[]): Run[][] {
    const past = stateAt(state);
    const runs = ids.map((id) => {
      const text = past.getText(`section:${id}`);
      removeObjects(text, REMOTE);
      return runsIn(text);
    });
    past.destroy();
    return runs;
  }

  /** The state in which a copy met the text: of several that were joined in it, the one to which it is closest. */
  function stateOf(copy: Pick<SectionSnapshot, 'id' | 'notes'>[], state: string): Snapshot {
    const all = state.includes(STATES) ? [state, ...state.split(STATES)] : [state];
    const [first = begun, ...others] = all.map((one) => withLetters(Y, readState(one), end?.own ?? []));
    if (others.length === 0) return first;
    const ids = copy.map(({ id }) => id);
    const distanceTo = (then: Snapshot) =>
      sectionsAt(then, ids).reduce((sum, runs, index) => {
        const { changes } = compare(textIn(runs), runsOf(copy[index]?.notes ?? ''));
        return changes.reduce((all, { from, to, runs }) => all + to - from + textIn(runs).length, sum);
      }, 0);
    const distances = new Map([first, ...others].map((then) => [then, distanceTo(then)]));
    const least = Math.min(...distances.values());
    return [...distances].find(([, distance]) => distance === least)?.[0] ?? first;
  }

  /** What sections said in a state. */
  function runsAt(state: Snapshot, ids: string[]): Run[][] {
    const runs = sectionsAt(state, ids);
    const isAfterEnd = [...(end?.then.sv ?? [])].every(([by, clock]) => clock <= (state.sv.get(by) ?? 0));
    return isAfterEnd ? ids.map((id, index) => withAllOfEnd(id, runs[index] ?? [])) : runs;
  }

  /**
   * What counts of an update; with a sender, only their own words. What the document's owner passes on of others' is believed,
   * too: the text is theirs. Others write in its sections alone, and so much that all the rest have room.
   */
  function admitted({ update, by }: Heard): Uint8Array | undefined {
    const bytes = fromBase64(update);
    if (!isUsualUpdate(Y, bytes)) return undefined;
    if (by === undefined || by === ownerId) return bytes;
    const words = wordsBy(Y, by, bytes);
    const places = Y.decodeUpdate(words).structs.map((entry) => Reflect.get(entry, 'parent'));
    const strange = places.filter((place) => typeof place === 'string' && !doc.share.has(place));
    unknown.push(...strange);
    return strange.length === 0 && room.admits(by, words) ? words : undefined;
  }

  /** Keeps the user's words beside those that others have moved. */
  function keep(): void {
    for (const keeper of keepers.values()) keeper.keep();
  }

  /** Takes in updates as far as they can be read, those of the user's other pages first. */
  function take(updates: Heard[]): void {
    unknown = [];
    for (const isOwn of [true, false]) {
      isByOthers = !isOwn;
      doc.transact(() => {
        for (const heard of updates.filter(({ by }) => (by === userId) === isOwn)) {
          try {
            const words = admitted(heard);
            if (words) Y.applyUpdate(doc, words, REMOTE);
          } catch {
            // It keeps no other from coming.
          }
        }
        for (const text of texts.values()) removeObjects(text, REMOTE);
      }, REMOTE);
      keep();
    }
    // What isn't written yet can't be deleted. Where such words are only late, the next message says it again.
    doc.store.pendingDs = null;
    // The library takes another number by itself when it finds its own in use.
    if (!isNumberOf(userId, doc.clientID)) doc.clientID = newWriterNumber(userId);
  }

  function asNews(work: () => void): void {
    isNews = true;
    work();
    isNews = false;
  }

  followOwn(Y, doc, REMOTE, (update) => listener?.onWritten(toBase64(update), isInWord));

  /** Writes what goes on with the user's own words, and tells whether it does. */
  const goesOn = (id: string, edit: TextEdit) =>
    goOn(Y, (letter) => isOwn(keepers.get(id)?.writerOf(letter)), textOf(id), edit);

  /** Writes what differs, and leaves alone what others are writing beside it. The caret tells where that was typed. */
  function writeNotes(id: string, notes: RichText, caret?: number): void {
    const [text, runs] = [textOf(id), runsOf(notes)];
    const edit = belowLine(text, editTo(text, runs, caret), isOwn);
    // A paragraph or a sentence may have moved at once, or much have come together: whoever writes in between mustn't notice.
    const isMoved = edit.removed > 1 && (isNews || isOfSeveral(text.toString(), edit));
    doc.transact(({ meta }) => {
      if (isNews) meta.set(KEEPS_NEWS, true);
      if (isMoved) rewrite(text, runs);
      else if (goesOn(id, edit)) write(text, runs);
      else {
        write(text, runs, edit, ends);
        endWords(Y, text, edit);
      }
    }, OWN);
  }

  return {
    listen(given: LiveTextListener): void {
      listener = given;
    },
    /** The sections in their order, as the document's owner has them now. */
    heads: () => outline.sections,
    outline: () => outline,
    /** For the owner's page. Tells whether that is another outline. */
    setHeads(sections: SectionHead[]): boolean {
      if (sameJson(sections, outline.sections)) return false;
      follow({ at: changeTime(outline.at), sections });
      return true;
    },
    /** Takes the outline from another page of the owner's: the later one holds. Nobody else's word counts. */
    takeOutline(found: unknown): void {
      const { at, sections } = recordIn(found);
      if (asTime(at) <= outline.at || !Array.isArray(sections)) return;
      follow({ at: asTime(at), sections: headsFrom(sections) });
    },
    /** As it is stored, with all its looks. Empty where nothing was ever written. */
    notes(id: string): RichText {
      const runs = runsNow(id);
      return runs.length > 0 ? notesOf(runs) : '';
    },
    /** Whether the notes say the same, in the same looks. */
    holds: (id: string, notes: RichText) => sameJson(joinedRuns(runsNow(id)), joinedRuns(runsOf(notes))),
    /** As a plain field shows it. */
    plain: (id: string) => shown(textOf(id).toString()),
    writeNotes,
    /** The same with what one of the user's other devices has just written. */
    bringNotes(id: string, notes: RichText): void {
      asNews(() => this.writeNotes(id, notes));
    },
    /**
     * Brings in what was written in a copy since it met the text in a state. Several of the user's pages may have that copy, and
     * bring in the same: it counts once.
     */
    bringCopy(sections: Pick<SectionSnapshot, 'id' | 'notes'>[], state: string): void {
      const past = stateAt(stateOf(sections, state));
      const known = Y.encodeStateVector(past);
      const changed = sections.flatMap(({ id, notes }) => {
        const text = past.getText(`section:${id}`);
        removeObjects(text, REMOTE);
        const was = runsIn(text);
        const runs = withSpacesOf(was, runsOf(notes));
        if (sameJson(joinedRuns(was), joinedRuns(runs))) return [];
        const brought = sentencesSince(textOf(id), Y.decodeStateVector(known), userId);
        if (!hasSentence(textIn(was), runs, brought)) return { id, text, runs };
        const whole = runsOf(changeOnce(notesOf(was), notesOf(runs), this.notes(id), brought));
        doc.transact(() => rewrite(textOf(id), whole));
        return [];
      });
      past.clientID = numberOfWords(
        userId,
        JSON.stringify([state, changed.map(({ id, runs }) => [id, runs])]),
      );
      past.transact(() => {
        for (const { text, runs } of changed) rewrite(text, runs);
      });
      for (const { id } of changed) textOf(id);
      if (changed.length > 0) Y.applyUpdate(doc, Y.encodeStateAsUpdate(past, known));
      past.destroy();
    },
    /**
     * Puts an earlier version in the place of a section's, and gives what it then says. The sentences in which others have
     * written since that time, or just before, stay. By the state in which the text said so, each letter comes back.
     */
    restoreNotes(id: string, earlier: RichText, since: number, state = ''): RichText {
      const text = textOf(id);
      const fresh = freshWords.get(id);
      const then = state ? readState(state) : undefined;
      if (fresh)
        doc.transact(({ meta }) => {
          meta.set(KEEPS_NEWS, true);
          restore(Y, text, runsOf(earlier), { fresh, since, state: then });
        }, OWN);
      return this.notes(id);
    },
    /**
     * Takes over what was typed in a plain field, and tells where one goes on. The looks of all that wasn't touched stay. False for more
     * than the others would take in.
     */
    writePlain(id: string, text: string, caret: number | null = null): number | null | false {
      const target = textOf(id);
      const before = shown(target.toString());
      const edit = editBetween(before, text, caret);
      const words = withoutSpaces(edit.inserted);
      const moved = words.length > 1 && taken.get(words);
      const gone = before.slice(edit.at, edit.at + edit.removed);
      const own = withoutSpaces(gone);
      const at = edit.at + gone.indexOf(own);
      if (own.length > 1)
        taken.set(own, takenOut(notesOf(runsIn(target)), { ...edit, at, removed: own.length }));
      if (userId !== ownerId && edit.inserted && !room.fits(userId, edit.inserted)) return false;
      // The whole text is read only where a quotation may change, or a line begins.
      const edges = new Set([edit.at, edit.at + edit.removed]);
      const isInQuotation = [...edges].some((at) => isQuoted(target, at));
      const end = edit.at + edit.inserted.length;
      const begun = text.slice(text.lastIndexOf('\n', end - 1) + 1, end);
      const isBegun = edit.inserted.includes('\n') || beginsPoint(begun, edit.inserted);
      const notes = isInQuotation || isBegun || moved ? notesOf(runsIn(target)) : '';
      const isAnew = before !== '' && edit.removed === before.length;
      const typed =
        (moved && putBack(notes, edit, moved)) ||
        (isAnew && typedAnew(edit.inserted)) ||
        (isInQuotation ? typedInQuotation(notes, edit) : isBegun && typedBeside(notes, edit));
      if (typed) {
        writeNotes(id, typed.notes, typed.caret);
        return typed.caret;
      }
      const gap = gapWhereJoined(before, edit);
      doc.transact(() => {
        if (goesOn(id, edit)) return;
        const written = belowLine(target, { ...edit, inserted: edit.inserted + gap }, isOwn);
        type(target, written, ends);
        endWords(Y, target, written);
      }, OWN);
      return caret && caret + gap.length;
    },
    /** Quotes a verse below the line in which somebody writes in such a field. The same. */
    quote(id: string, verse: VerseQuote, at: number): number | false {
      if (userId !== ownerId && !room.fits(userId, verse.txt)) return false;
      const { notes, caret } = quotedBelow(notesOf(runsIn(textOf(id))), at, verse);
      writeNotes(id, notes, caret);
      return caret;
    },
    /** The user's edits, as those of a section: the last one may have been in another. */
    ownEdits: (id: string) => ownEdits(textOf(id)),

    keep,
    /** Whether some of the user's words wait for `keep` until the user rests. */
    isWaiting: () => [...keepers.values()].some((keeper) => keeper.isWaiting()),

    /** Takes a state that this device has kept. */
    restore(kept: string): void {
      take([{ update: kept }]);
    },
    /**
     * Takes what others have written, if it can be read: of each message only its sender's own words. False where something
     * before them is missing. That is told once: perhaps nobody has it any more, and whoever comes back with it says so.
     */
    apply(...said: Said[]): boolean {
      asNews(() => take(said));
      const before = missed;
      missed = JSON.stringify([...(doc.store.pendingStructs?.missing ?? []), ...unknown].sort());
      return missed === '[]' || missed === before;
    },
    /**
     * Takes what was written after the end of the session. Nobody but their writer deletes anything of these words, and of
     * what stood there at the end, others only correct a little.
     */
    applyLast(...said: Said[]): void {
      const ids = [...texts.keys()];
      const atEnd = ids.map((id) => runsIn(textOf(id)));
      const then = Y.snapshot(doc);
      take(said);
      const state = Y.createSnapshot(lastDeletions(Y, [...texts.values()], then, said), Y.snapshot(doc).sv);
      const byId = (all: Run[][]) => new Map(ids.map((id, index) => [id, all[index] ?? []]));
      const own = userId === ownerId ? lettersBy(userId, then, state) : [];
      const whole = byId(sectionsAt(state, ids));
      const now = own.length > 0 ? byId(sectionsAt(withoutLetters(Y, state, own), ids)) : whole;
      end = { then, sections: byId(atEnd), state, now, own, whole };
    },
    /** Tells how far this page knows the text, for `since`. */
    known: () => toBase64(Y.encodeStateVector(doc)),
    /** All that the user has written, on whichever page, and somebody lacks who knows the text so far. */
    since: (known?: string): string =>
      toBase64(wordsBy(Y, userId, Y.encodeStateAsUpdate(doc, known ? fromBase64(known) : undefined))),
    /** All that they lack, whoever has written it. Others believe that of the document's owner alone. */
    allSince: (known: string) => toBase64(Y.encodeStateAsUpdate(doc, fromBase64(known))),
    /** What a kept state has of the user's words beyond what they had saved. Empty where that is all, as a page may have saved it. */
    unsavedIn(kept: string, saved: string[]): string {
      const news = newsBeyond(Y, saved.filter(Boolean).map(fromBase64), wordsBy(Y, userId, fromBase64(kept)));
      return news ? toBase64(news) : '';
    },
    /** All that has been written since the document was shared. */
    edits: () => toBase64(Y.encodeStateAsUpdate(doc, begunSoFar)),
    /** The same, with what a state that was kept has beyond it. */
    editsWith(kept: string): string {
      const edits = this.edits();
      try {
        return toBase64(Y.mergeUpdates([edits, kept].map(fromBase64)));
      } catch {
        // It is damaged.
        return edits;
      }
    },
    /** Names the state in which the text is, for `join`. */
    state: () => toBase64(Y.encodeSnapshot(stateTold())),
    /** Whether the text has come as far as it was in a state. */
    hasReached(state: string): boolean {
      const own = end ? stateTold().sv : Y.decodeStateVector(Y.encodeStateVector(doc));
      return [...readState(state).sv].every(([id, clock]) => clock <= (own.get(id) ?? 0));
    },
    /**
     * Adds to sections that have met the text in the state `from` what was written in it since. Nothing goes from them,
     * whatever was deleted.
     */
    addTo<Section extends Pick<SectionSnapshot, 'id' | 'notes'>>(
      sections: Section[],
      from: string,
    ): Section[] {
      const then = stateOf(sections, from);
      const past = runsAt(
        then,
        sections.map(({ id }) => id),
      );
      return sections.map((section, index) => {
        const was = past[index] ?? [];
        const now = withAllSince(section.id, then, was, runsNow(section.id, end?.whole));
        if (sameJson(joinedRuns(was), joinedRuns(now))) return section;
        const news = withoutDeleted(was, now, runsOf(section.notes));
        return { ...section, notes: joinNotes(Y, notesOf(was), notesOf(news), section.notes) };
      });
    },
    /** What a section said in a state. */
    notesIn: (id: string, state: string): RichText => notesOf(runsAt(readState(state), [id]).flat()),
    /** Whether somebody who knows the text so far has words that this page lacks; with `by`, of their own. */
    lacks(known: string, by?: string): boolean {
      const own = Y.decodeStateVector(Y.encodeStateVector(doc));
      return [...extentFrom(known)].some(
        ([number, clock]) => clock > (own.get(number) ?? 0) && (by === undefined || isNumberOf(by, number)),
      );
    },
    dispose(): void {
      listener = undefined;
      doc.destroy();
    },
  };
}

/** Whether a change of the text leaves a word that may go on. */
function endsInWord(delta: { insert?: unknown }[]): boolean {
  const last = delta.findLast(({ insert }) => insert)?.insert;
  return typeof last === 'string' && /[\p{L}\p{N}\p{M}]$/u.test(last);
}

/** Each section once. */
function headsFrom(found: unknown): SectionHead[] {
  return [...new Map(parseList(found, headFrom).map((head) => [head.id, head])).values()];
}

function headFrom({ id, type, title, verses }: Record<string, unknown>): SectionHead {
  const verse = ({ ref, text }: Record<string, unknown>) => ({ ref: asText(ref), text: asText(text) });
  return { id: asText(id), type: asText(type), title: asText(title), verses: parseList(verses, verse) };
}

/** The feed that ends the last block isn't shown. */
const shown = (text: string) => text.replace(/\n$/, '').replaceAll('\u2028', '\n');

/** Words that are moved have a space on the other side there, or none. */
const withoutSpaces = (text: string) => text.replace(/^ +| +$/g, '');

/** What parts two sentences that touch where their lines are joined. */
function gapWhereJoined(text: string, { at, removed, inserted }: TextEdit): string {
  if (inserted || !text.slice(at, at + removed).includes('\n')) return '';
  const [above = ''] = text.slice(0, at).split('\n').slice(-1);
  const [below = ''] = text.slice(at + removed).split('\n');
  return areSentences(above, below) ? ' ' : '';
}

/** The runs as long as their looks go: they may be cut anywhere. */
function joinedRuns(runs: Run[]): string[] {
  const joined: string[] = [];
  let last: string | undefined;
  for (const { text, attributes } of runs) {
    const looks = JSON.stringify(Object.entries(attributes).sort());
    if (looks === last) joined.push(`${joined.pop()}${text}`);
    else joined.push(looks, text);
    last = looks;
  }
  return joined;
}
