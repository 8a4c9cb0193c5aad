import type { ID, Text as SharedText } from 'yjs';
import { fromBase64, toBase64 } from '../../lib/basics/base64';
import { debounced, throttled } from '../../lib/basics/timing';
import { asText } from '../../lib/basics/values';
import { belowLine } from '../../lib/live/below-line';
import { createKeeper } from '../../lib/live/keeper';
import { createOwnEdits, type OwnEdits } from '../../lib/live/own-edits';
import { createRoom } from '../../lib/live/room';
import { wordEdits } from '../../lib/live/same-words';
import { editsBetween } from '../../lib/live/several-edits';
import { editBetween, editsOf, type TextEdit } from '../../lib/live/text-edit';
import { followOwn, isUsualUpdate, removeObjects } from '../../lib/live/updates';
import { endWords, goOn } from '../../lib/live/whole-words';
import { isNumberOf, newWriterNumber, numberOfWords, wordsBy, wordsCut } from '../../lib/live/writers';
import { sameJson } from '../../lib/store/json';
import { recordIn } from '../../lib/store/storage';
import { caretAt, type MoveCaret } from '../../lib/writing/caret';
import { recounted } from '../../notebook/core/text/lines';
import { createHearsay } from './hearsay';
import type { CrdtLibrary } from './library';
import { mendNumbers, removeStrayNumbers, withPointsApart } from './mending-numbers';
import { joinRefs, refsFrom, titleFrom } from './records';
import type { CostudyDoc, DocRef, Viewer } from './types';

export type Meta = Partial<Pick<CostudyDoc, 'title' | 'refs'>>;

/** What a peer has sent, and who that is, where the service vouches for them. */
export interface Heard {
  payload: string;
  by: string | undefined;
}

/** A document in the form in which the edits of all peers merge, in whatever order they meet. Payloads are base64. */
export interface LiveDoc {
  body(): string;
  /** Title and references, each only if somebody has written it. */
  meta(): Meta;
  state(): string;
  /** How much of each writer's this peer has, for others to tell it the rest. */
  extent(): string;
  /** What this peer has beyond others, by their extents. Whoever has named none that can be read has nothing yet. */
  stateBeyond(extents: string[]): string;
  /** The user ids of those who say that they have it open. */
  viewers(): string[];

  /** Takes over what was typed. False for more than the others would take in. */
  type(body: string, caret: number | null): boolean;
  /**
   * Brings in what the user has written alone since a state: what others write between two changes stays where it is. False
   * for a state that can't be read.
   */
  bring(state: string, body: string): boolean;
  /** What this peer has done to the text since it began to tell of changes. */
  ownEdits(): OwnEdits | undefined;
  setMeta(meta: Meta): void;
  /** Writes the versions of a text in turn. Peers that seed the same ones make the very same edits, which count once. */
  seed(...versions: string[]): void;

  /** Takes a state that this device has kept. False for what can't be read. */
  apply(payload: string): boolean;
  /** Takes what peers have sent, be it a whole state or one update. */
  hear(...heard: Heard[]): void;
  /** Names the words without which others can't come in; empty where none are missing. */
  missing(): string;
  /** To be called with each new connection to the others. */
  meet(): void;
  /** To be called when the connection is lost: from now on, this peer writes under a number that nobody has heard. */
  part(): void;
  applyAwareness(payload: string): void;
  dispose(): void;
}

export interface LiveListener {
  /** Hears of this peer's own edits. */
  onUpdate(payload: string): void;
  /**
   * Hears of every change of the text, and where that leads what is selected, but where this peer has just typed it. `takenBack` are the words that
   * another writer has deleted of their own.
   */
  onBody(move: MoveCaret | undefined, isByOthers: boolean, takenBack: string): void;
  onMeta(): void;
  /** Hears of who is there, with a payload where that is this peer's to tell. */
  onAwareness(payload?: string): void;
}

/** Whoever claims to be there under ever new numbers makes no page stand still. */
const MOST_VIEWERS = 100;
/** Somebody may take the references out on and on, and everybody would do nothing but put them back. */
const PUTS_BACK_EVERY_MS = 1000;
/** Points that others lead to their place are in two for a moment, and would be counted so. */
const MENDS_AFTER_MS = 300;
/** The origin of all that is not this peer's own edit, and so isn't sent. */
const REMOTE = 'cs-remote';
/** The origin of what this peer puts around the user's words, and no undo takes back. */
const OWN_LINE = 'cs-own-line';
/** The origin of the new numbers of a list below what the user writes. They follow from the text, also when that is taken back. */
const COUNT = 'cs-count';

export function createLiveDoc({ Y, YAwareness }: CrdtLibrary, id: string, { name, color, userId }: Viewer) {
  // Nothing is forgotten, not even what a strange page has put in: others believe no update that does.
  const doc = new Y.Doc({ gc: false });
  const room = createRoom(Y, doc);
  const hearsay = createHearsay(Y, (updates) => take(updates.filter(room.admitsAnybodys)));
  /** The numbers under which this page has written, also before an outage, and those of what it has brought in. */
  const own = new Set<number>();
  takeNumber();
  const text = doc.getText('body');
  const map = doc.getMap('meta');
  const awareness = new YAwareness.Awareness(doc);
  awareness.setLocalState({ user: { name, color }, userId });
  const refs = () => refsFrom(map.get('refs'));
  /** References that went when another list took their place, or one that hasn't come yet. */
  let lostRefs: DocRef[] = [];
  const putBackSoon = throttled(PUTS_BACK_EVERY_MS, putBack);
  const isOwn = (writer = 0) => writer === doc.clientID || own.has(writer);
  const mendSoon = debounced(MENDS_AFTER_MS, () => mendNumbers(text, OWN_LINE, isOwn));
  const keeper = createKeeper(Y, text, OWN_LINE);
  const isOwnLetter = (letter: ID) => isNumberOf(userId ?? '', keeper.writerOf(letter));
  let hasNewNumbers = false;
  /** What waits to be told at once: others would mend a text that is about to be whole. */
  let held: Uint8Array[] | undefined;
  /** Whose words are being taken in. */
  let speaker: string | undefined;
  let listener: LiveListener | undefined;
  let ownEdits: OwnEdits | undefined;

  const tell = (update: Uint8Array) => listener?.onUpdate(toBase64(update));
  followOwn(Y, doc, REMOTE, (update) => (held ? held.push(update) : tell(update)));
  text.observe((event, transaction) => {
    const { origin, local } = transaction;
    keeper.note(event);
    if (event.delta.length === 0) return;
    const move = origin && origin !== COUNT ? keeper.follow(event) : undefined;
    if (!local) hasNewNumbers ||= editsOf(event.delta).some(({ inserted }) => /\d/.test(inserted));
    const takenBack = speaker ? wordsCut(Y, text, transaction, speaker) : '';
    listener?.onBody(move, !local, takenBack);
  });
  map.observe(() => listener?.onMeta());
  awareness.on('update', (change: Record<'added' | 'updated' | 'removed', number[]>, origin: unknown) => {
    const clients = [...change.added, ...change.updated, ...change.removed];
    listener?.onAwareness(
      origin === REMOTE ? undefined : toBase64(YAwareness.encodeAwarenessUpdate(awareness, clients)),
    );
  });

  function tellAtOnce<Result>(work: () => Result): Result {
    const updates: Uint8Array[] = [];
    held = updates;
    try {
      return work();
    } finally {
      held = undefined;
      if (updates.length > 0) tell(Y.mergeUpdates(updates));
    }
  }

  /** Takes back an edit. Others may have put points among the user's since, and numbered them anew: these stay points, in their order. */
  function keepCounted<Step>(travel: () => Step): Step {
    const before = text.toString();
    const step = travel();
    keeper.mendUndone();
    removeStrayNumbers(Y, text, OWN_LINE);
    const after = withPointsApart(before, text.toString());
    const { at, removed } = editBetween(before, after);
    const changed = { text: before, caret: { anchor: at, focus: at + removed } };
    const counted = recounted(changed, { text: after, caret: caretAt(at) });
    doc.transact(() => {
      for (const edit of editsBetween(text.toString(), counted.text)) write(text, edit);
    }, OWN_LINE);
    return step;
  }

  function takeNumber(): void {
    own.add(doc.clientID);
    doc.clientID = newWriterNumber(userId ?? '');
    hearsay.claim(doc.clientID);
  }

  function take(updates: Uint8Array[]): void {
    const before = joinRefs(refs(), lostRefs);
    for (const update of updates) {
      attempt(() => Y.applyUpdate(doc, update, REMOTE));
      keeper.keep();
    }
    removeStrayNumbers(Y, text, OWN_LINE, isOwn);
    if (hasNewNumbers) mendSoon();
    hasNewNumbers = false;
    // Nobody deletes what isn't written yet.
    doc.store.pendingDs = null;
    // The library takes another number by itself when it finds its own in use.
    if (!isNumberOf(userId ?? '', doc.clientID)) takeNumber();
    removeObjects(text, REMOTE);
    // The references are one value, so of two lists that were written at once only one is left.
    const all = joinRefs(refs(), before);
    lostRefs = all.length > refs().length ? all : [];
    if (lostRefs.length > 0) putBackSoon();
  }

  function putBack(): void {
    // Written anew before the next list has come, this one would go again, and so on without end.
    const isAwaited = doc.store.pendingStructs !== null && !map.has('refs');
    if (isAwaited || lostRefs.length === 0) return;
    const all = joinRefs(refs(), lostRefs);
    lostRefs = [];
    map.set('refs', all);
  }

  function read(payload: string): Uint8Array | undefined {
    try {
      const update = fromBase64(payload);
      return isUsualUpdate(Y, update) ? update : undefined;
    } catch {
      return undefined;
    }
  }

  function hearFrom(by: string | undefined, update: Uint8Array): void {
    const words = by ? hearsay.ownWords(update, by) : update;
    const own = by && wordsBy(Y, by, words);
    if (own && !room.admits(by, own)) return;
    if (room.admitsAnybodys(words)) take([words]);
    // Whoever has filled the text keeps nobody else from writing there.
    else if (own) take([own]);
  }

  const live: LiveDoc = {
    body: () => text.toString(),
    meta: () => ({
      ...(map.has('title') && { title: titleFrom(map.get('title')) }),
      ...(map.has('refs') && { refs: refs() }),
    }),
    state() {
      putBack();
      return toBase64(Y.encodeStateAsUpdate(doc));
    },
    extent: () => toBase64(Y.encodeStateVector(doc)),
    stateBeyond: (extents) => toBase64(Y.encodeStateAsUpdate(doc, commonExtent(Y, extents))),
    viewers: () =>
      [...awareness.getStates().values()]
        .slice(0, MOST_VIEWERS)
        .map((state) => asText(recordIn(state).userId)),

    type(body, caret) {
      const edits = editsBetween(text.toString(), body, caret);
      const inserted = edits.map((edit) => edit.inserted).join('');
      if (inserted && !room.fits(userId ?? '', inserted)) return false;
      const words = edits.filter(({ isCount }) => !isCount);
      tellAtOnce(() => {
        doc.transact(() => {
          for (const edit of words) {
            if (goOn(Y, isOwnLetter, text, edit)) continue;
            const written = belowLine(text, edit, isOwn);
            write(text, written);
            endWords(Y, text, written);
          }
        });
        doc.transact(() => {
          for (const edit of edits.filter(({ isCount }) => isCount)) {
            const before = words.filter(({ at, removed }) => at + removed <= edit.at);
            const shift = before.reduce((sum, one) => sum + one.inserted.length - one.removed, 0);
            write(text, { ...edit, at: edit.at + shift });
          }
        }, COUNT);
      });
      return true;
    },
    bring(state, body) {
      if (!live.apply(state)) return false;
      const alone = new Y.Doc({ gc: false });
      Y.applyUpdate(alone, fromBase64(state));
      const known = Y.encodeStateVector(alone);
      const written = alone.getText('body');
      const edits = wordEdits(written.toString(), body);
      // Another window may bring in the same.
      alone.clientID = numberOfWords(userId ?? '', state + body);
      own.add(alone.clientID);
      alone.transact(() => {
        for (const edit of edits) write(written, edit);
      });
      if (edits.length > 0) Y.applyUpdate(doc, Y.encodeStateAsUpdate(alone, known));
      alone.destroy();
      return true;
    },
    ownEdits: () => ownEdits,
    setMeta: (meta) =>
      doc.transact(() => {
        for (const [key, value] of Object.entries(meta))
          if (!sameJson(map.get(key), value)) map.set(key, value);
      }),
    seed(...versions) {
      const scratch = new Y.Doc();
      for (const [index, body] of versions.entries()) {
        scratch.clientID = seedIdentity(id, versions.slice(0, index + 1));
        const written = scratch.getText('body');
        write(written, editBetween(written.toString(), body));
      }
      Y.applyUpdate(doc, Y.encodeStateAsUpdate(scratch), REMOTE);
      scratch.destroy();
    },

    apply(payload) {
      const update = read(payload);
      if (update) take([update]);
      return update !== undefined;
    },
    hear(...heard) {
      for (const by of new Set(heard.map((one) => one.by))) {
        const said = heard.flatMap((one) => (one.by === by && read(one.payload)) || []);
        // Where nobody knows whose they are, one that is no good mustn't take others along.
        const updates = by && said.length > 1 ? [Y.mergeUpdates(said)] : said;
        speaker = by;
        for (const update of updates) attempt(() => hearFrom(by, update));
        speaker = undefined;
      }
    },
    missing: () => JSON.stringify([...(doc.store.pendingStructs?.missing ?? [])]).slice(1, -1),
    meet() {
      hearsay.forget();
      hearsay.claim(doc.clientID);
    },
    part: takeNumber,
    applyAwareness: (payload) =>
      attempt(() => YAwareness.applyAwarenessUpdate(awareness, fromBase64(payload), REMOTE)),
    dispose() {
      listener = undefined;
      hearsay.end();
      putBackSoon.cancel();
      mendSoon.cancel();
      // The awareness is destroyed with the document.
      doc.destroy();
    },
  };

  return {
    live,
    /** Begins to tell of changes. What was done before goes to the others only as part of the whole state. */
    listen(given: LiveListener): void {
      listener = given;
      ownEdits = createOwnEdits(Y, text, [null], keeper.movedTo, (travel) =>
        tellAtOnce(() => keepCounted(travel)),
      )(text);
    },
  };
}

/** What all of some peers have. */
function commonExtent(Y: CrdtLibrary['Y'], extents: string[]): Uint8Array {
  const [first = new Map<number, number>(), ...others] = extents.map((extent) => {
    let read = new Map<number, number>();
    attempt(() => {
      read = Y.decodeStateVector(fromBase64(extent));
    });
    return read;
  });
  const common = [...first].map(([number, end]): [number, number] => [
    number,
    Math.min(end, ...others.map((other) => other.get(number) ?? 0)),
  ]);
  return Y.encodeStateVector(new Map(common));
}

function write(text: SharedText, { at, removed, inserted }: TextEdit): void {
  if (removed > 0) text.delete(at, removed);
  if (inserted) text.insert(at, inserted);
}

/**
 * The identity under which versions are seeded, by FNV-1a. Their text is part of it, for two different edits under one
 * identity would keep peers apart for good.
 */
function seedIdentity(id: string, versions: string[]): number {
  const text = `csd-seed:${id}${JSON.stringify(versions)}`;
  let hash = 2166136261;
  for (let index = 0; index < text.length; index++) hash = Math.imul(hash ^ text.charCodeAt(index), 16777619);
  return ((hash >>> 0) % 2147000000) + 1;
}

function attempt(work: () => void): boolean {
  try {
    work();
    return true;
  } catch {
    return false;
  }
}
