import type { Text as SharedText } from 'yjs';
import type { RichText } from '../../builder/core/types';
import { fromBase64, toBase64 } from '../../lib/basics/base64';
import { hash32 } from '../../lib/basics/hash';
import { asText } from '../../lib/basics/values';
import type { OwnEdits } from '../../lib/live/bound-field';
import { editBetween, editsOf, type TextEdit } from '../../lib/live/text-edit';
import { sameJson } from '../../lib/store/json';
import { parseList } from '../../lib/store/records';
import type { SectionSnapshot } from '../resources/snapshots';
import { type Attributes, notesOf, placeAfter, type Run, runsOf } from './runs';

type Library = typeof import('yjs');

/** What a document's text tells whoever holds it. */
export interface LiveTextListener {
  /** This page has written: the others need the update. */
  onWritten(update: string): void;
  /** The document has got other sections, or another order of them. */
  onHeads(): void;
  /** A section has changed; with `edits` by somebody else's hand. They are in its plain text. */
  onChange(sectionId: string, edits?: TextEdit[]): void;
}

export type SectionHead = Omit<SectionSnapshot, 'notes'>;

export type LiveText = ReturnType<typeof createLiveText>;

/** The origin of what others have written, which isn't sent on. */
const REMOTE = 'remote';
/** The origin of what the user writes on this page, which can be taken back. */
const OWN = 'own';

/**
 * The text of a document in which several people write. Their edits merge, in whatever order they arrive and however late.
 * All begin from the text as it was shared: they write it under one identity, so that it counts once.
 */
export function createLiveText(Y: Library, shared: { id: string; sections: SectionSnapshot[] }) {
  const doc = new Y.Doc();
  const texts = new Map<string, SharedText>();
  const ownEdits = new Map<string, OwnEdits>();
  let listener: LiveTextListener | undefined;
  /** What was missing before words that have come, when it was last told. */
  let missed = '';

  function textOf(id: string): SharedText {
    const known = texts.get(id);
    if (known) return known;
    const text = doc.getText(`section:${id}`);
    text.observe((event, { origin }) => {
      listener?.onChange(id, origin === REMOTE ? editsOf(event.delta) : undefined);
    });
    texts.set(id, text);
    ownEdits.set(id, new Y.UndoManager(text, { trackedOrigins: new Set([OWN]) }));
    removeObjects(text);
    return text;
  }

  /** Another's page may put things among the letters. They would count as one, and show nowhere. */
  function removeObjects(text: SharedText): void {
    if (text.length === text.toString().length) return;
    const remove = () => {
      let at = 0;
      for (const { insert } of text.toDelta()) {
        if (typeof insert === 'string') at += insert.length;
        else text.delete(at, 1);
      }
    };
    doc.transact(remove, REMOTE);
  }

  const beginning = new Y.Doc();
  beginning.clientID = Number.parseInt(hash32(JSON.stringify(shared)), 36) % 2 ** 31 || 1;
  for (const { id, notes } of shared.sections) write(beginning.getText(`section:${id}`), runsOf(notes));
  Y.applyUpdate(doc, Y.encodeStateAsUpdate(beginning), REMOTE);
  const begun = Y.encodeStateVector(beginning);
  beginning.destroy();
  for (const { id } of shared.sections) textOf(id);

  const about = doc.getMap('about');
  about.observe(() => listener?.onHeads());
  doc.on('update', (update, origin) => {
    if (origin !== REMOTE) listener?.onWritten(toBase64(update));
  });

  return {
    listen(given: LiveTextListener): void {
      listener = given;
    },
    /** The sections in their order, as the document's owner has them now. */
    heads(): SectionHead[] {
      const heads = parseList(about.get('sections') ?? shared.sections, headFrom);
      return [...new Map(heads.map((head) => [head.id, head])).values()];
    },
    setHeads(heads: SectionHead[]): void {
      if (!sameJson(heads, this.heads())) about.set('sections', heads);
    },
    /** As it is stored, with all its looks. Empty where nothing was ever written. */
    notes(id: string): RichText {
      const runs = runsIn(textOf(id));
      return runs.length > 0 ? notesOf(runs) : '';
    },
    /** Whether the notes say the same, in the same looks. */
    holds: (id: string, notes: RichText) =>
      sameJson(joinedRuns(runsIn(textOf(id))), joinedRuns(runsOf(notes))),
    /** As a plain field shows it. */
    plain: (id: string) => shown(textOf(id).toString()),
    /** Writes what differs, and leaves alone what others are writing beside it. The caret tells where that was typed. */
    writeNotes: (id: string, notes: RichText, caret?: number) =>
      doc.transact(() => write(textOf(id), runsOf(notes), caret), OWN),
    /** Takes over what was typed in a plain field. The looks of all that wasn't touched stay. */
    writePlain: (id: string, text: string, caret?: number | null) =>
      doc.transact(() => {
        const target = textOf(id);
        type(target, editBetween(shown(target.toString()), text, caret));
      }, OWN),
    /** What the user has written in the section on this page. */
    ownEdits: (id: string) => ownEdits.get(id),

    /**
     * Takes what somebody else has written. False where it can't be read, or something before it is missing. That is told
     * once: perhaps nobody has it any more, and whoever comes back with it says so.
     */
    apply(update: string): boolean {
      try {
        doc.transact(() => {
          Y.applyUpdate(doc, fromBase64(update), REMOTE);
          for (const text of texts.values()) removeObjects(text);
        }, REMOTE);
      } catch {
        return false;
      }
      const before = missed;
      missed = JSON.stringify([...(doc.store.pendingStructs?.missing ?? [])].sort());
      return missed === '[]' || missed === before;
    },
    /** Tells how far this page knows the text, for `since`. */
    known: () => toBase64(Y.encodeStateVector(doc)),
    /** All that somebody lacks who knows the text so far; without it, everything. */
    since: (known?: string) => toBase64(Y.encodeStateAsUpdate(doc, known ? fromBase64(known) : undefined)),
    /** All that has been written since the document was shared. */
    edits: () => toBase64(Y.encodeStateAsUpdate(doc, begun)),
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
    /**
     * Takes in notes that the user has gone on writing elsewhere, from the state `from`, whose edits these are. Without
     * one they went on from the text as it was shared, and `false` tells that others have changed the same sections.
     */
    joinBranch(sections: Pick<SectionSnapshot, 'id' | 'notes'>[], from?: string): boolean {
      const branch = createLiveText(Y, shared);
      if (from) branch.apply(from);
      const changed = sections.filter(({ id, notes }) => !branch.holds(id, notes) && !this.holds(id, notes));
      const clear = changed.filter(({ id }) => from !== undefined || this.holds(id, branch.notes(id)));
      for (const { id, notes } of clear) branch.writeNotes(id, notes);
      Y.applyUpdate(doc, fromBase64(branch.edits()));
      branch.dispose();
      return clear.length === changed.length;
    },
    /** Whether somebody has written what this page lacks. */
    lacks(known: string): boolean {
      const own = Y.decodeStateVector(Y.encodeStateVector(doc));
      return [...Y.decodeStateVector(fromBase64(known))].some(([id, clock]) => clock > (own.get(id) ?? 0));
    },
    dispose(): void {
      listener = undefined;
      doc.destroy();
    },
  };
}

function headFrom({ id, type, title, verses }: Record<string, unknown>): SectionHead {
  const verse = ({ ref, text }: Record<string, unknown>) => ({ ref: asText(ref), text: asText(text) });
  return { id: asText(id), type: asText(type), title: asText(title), verses: parseList(verses, verse) };
}

/** The feed that ends the last block isn't shown. */
const shown = (text: string) => text.replace(/\n$/, '').replaceAll('\u2028', '\n');

function runsIn(text: SharedText): Run[] {
  return text.toDelta().map(({ insert, attributes = {} }: { insert: string; attributes?: Attributes }) => ({
    text: insert,
    attributes,
  }));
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

function write(target: SharedText, runs: Run[], caret?: number): void {
  const text = runs.map((run) => run.text).join('');
  const { at, removed, inserted } = editBetween(target.toString(), text, caret);
  if (removed > 0) target.delete(at, removed);
  let start = 0;
  for (const { text, attributes } of runs) {
    const piece = text.slice(Math.max(at - start, 0), Math.max(at + inserted.length - start, 0));
    if (piece) target.insert(Math.max(at, start), piece, attributes);
    start += text.length;
  }
  restyle(target, runs);
}

/** Gives the text, whose words are right, the looks of these runs. */
function restyle(target: SharedText, runs: Run[]): void {
  const present = runsIn(target);
  let [index, left, at] = [0, present[0]?.text.length ?? 0, 0];
  for (const { text, attributes } of runs) {
    for (let rest = text.length; rest > 0; ) {
      const length = Math.min(rest, left);
      const change = difference(present[index]?.attributes ?? {}, attributes);
      if (change) target.format(at, length, change);
      at += length;
      rest -= length;
      left -= length;
      if (left === 0) left = present[++index]?.text.length ?? Number.POSITIVE_INFINITY;
    }
  }
}

function difference(present: Attributes, wanted: Attributes): Record<string, string | null> | undefined {
  const names = Object.keys({ ...present, ...wanted }).filter((name) => present[name] !== wanted[name]);
  if (names.length === 0) return undefined;
  return Object.fromEntries(names.map((name) => [name, wanted[name] ?? null]));
}

/** Puts in what was typed, in the looks of what stands before it. A new line parts its block in two of a kind. */
function type(target: SharedText, { at, removed, inserted }: TextEdit): void {
  if (removed > 0) target.delete(at, removed);
  if (!inserted) return;
  const before = styleAt(target, at - 1);
  const looks = before.block
    ? {}
    : Object.fromEntries(Object.entries(before).filter(([name]) => name !== 'break'));
  const end = target.toString().indexOf('\n', at);
  const block = end < 0 ? undefined : styleAt(target, end).block;
  const next = placeAfter(block);
  const first = block ?? JSON.stringify([0, { type: 'paragraph' }]);
  let place = at;
  let isFirst = true;
  for (const piece of inserted.split(/(\n)/)) {
    if (!piece) continue;
    target.insert(place, piece, piece === '\n' ? { block: isFirst ? first : next } : looks);
    if (piece === '\n') isFirst = false;
    place += piece.length;
  }
  const last = end + inserted.length;
  if (end < 0) target.insert(place, '\n', { block: isFirst ? first : next });
  else if (!isFirst) target.format(last, 1, { block: next });
}

function styleAt(target: SharedText, at: number): Attributes {
  let start = 0;
  for (const { text, attributes } of runsIn(target)) {
    if (at >= start && at < start + text.length) return attributes;
    start += text.length;
  }
  return {};
}
