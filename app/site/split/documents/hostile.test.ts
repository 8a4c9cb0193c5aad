/*
 * Plays whole sessions between simulated peers on a fake clock, with Mal putting raw messages on
 * the bus that his page would not send by itself. The tests let the room settle and then look at
 * what the others have sent, stored or shown. The log in room.sent grows throughout a test, so it
 * is emptied wherever only the later messages should count.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as YAwareness from 'y-protocols/awareness';
import * as Y from 'yjs';
import { createRoom, type Peer } from '../../../../tools/testing/costudy-peers';
import { fromBase64, toBase64 } from '../../lib/basics/base64';
import { newWriterNumber } from '../../lib/live/writers';

let room: ReturnType<typeof createRoom>;

// The clock is faked first, so that timers started while the room is made already run on it.
beforeEach(() => {
  vi.useFakeTimers();
  room = createRoom();
});
afterEach(() => void vi.useRealTimers());

/**
 * Looks the room up at each call, because beforeEach replaces it for each test.
 */
const joined = (...who: Parameters<typeof room.addPeer>) => room.addJoined(...who);

/** What Mal would write in a document next, in the form in which he tells it. */
function edit(peer: Peer, id: string, write: (doc: Y.Doc) => void): string {
  const doc = new Y.Doc({ gc: false });
  Y.applyUpdate(doc, fromBase64(peer.page.desk.docs.get(id)?.live?.stateBeyond([]) ?? ''));
  // Taken before the write, so that the update holds what the write adds and not the whole
  // document over again.
  const known = Y.encodeStateVector(doc);
  // Receivers tell by the number whose words these are. Under a number that isn't Mal's, the edit
  // would count as something he merely passes on.
  doc.clientID = newWriterNumber('Mal');
  write(doc);
  return toBase64(Y.encodeStateAsUpdate(doc, known));
}

// Each row gives a name and a function that makes the type and payload of one message from the
// turn. Where texts are asked for, the turn wraps round the list: with 80 documents, turn 85 asks
// for the one at index 5.
test.each<[string, (turn: number, ann: Peer, docs: string[], gone: string[]) => [string, object]]>([
  ['asks for the list', () => ['doc_list_req', {}]],
  ['speaks of removed documents', (_, __, ___, gone) => ['doc_list', { docs: gone.map((id) => ({ id })) }]],
  ['asks for each text', (turn, _, docs) => ['y_state_req', { docId: docs[turn % docs.length] }]],
  ['renames a document', (turn, _, [id]) => ['doc_meta', { id, title: `No ${turn}` }]],
  [
    'takes out the references',
    (_, ann, [id = '']) => [
      'y_update',
      { docId: id, update: edit(ann, id, (doc) => void doc.getMap('meta').set('refs', [])) },
    ],
  ],
])('whoever %s on and on leaves the others room to speak', (_, next) => {
  const [ann, mal] = [joined('Ann'), joined('Mal', { hasLibrary: false })];
  const ids = Array.from({ length: 110 }, () => ann.page.docs.createDoc({ refs: [{ ref: 'John 3:16' }] }));
  // Cuts the list in two: ids keeps the first 80 and gone gets the other 30, which are then
  // removed.
  const gone = ids.splice(80);
  for (const id of gone) ann.page.docs.removeDoc(id);
  room.settle();
  // Lets delayed work from the preparations run out, so that the log emptied next gathers only
  // what Mal's messages bring about.
  vi.advanceTimersByTime(5000);
  room.sent.length = 0;
  for (let turn = 0; turn < 100; turn++) {
    mal.send(...next(turn, ann, ids, gone));
    room.deliver();
    vi.advanceTimersByTime(10);
  }
  // The hundred turns take 100 × 10 ms, one second. An answer to each would make 100, while one
  // every 25 ms makes about 40.
  expect(room.sent.filter(({ fromKey }) => fromKey === 'Ann').length).toBeLessThan(50);
  room.settle();
  // Matters most for the last row, in which Mal empties the references again and again: they must
  // be there in the end.
  expect(ann.page.docs.snapshot(ids[0] ?? '')?.refs).toEqual([{ ref: 'John 3:16' }]);
});

test('a document is nobody’s because somebody else says so: its end is no news, and it takes no room from theirs', () => {
  const [ann, mal] = [joined('Ann'), joined('Mal')];
  const told = vi.fn();
  ann.page.docs.on('doc-removed', told);
  for (let index = 0; index < 20; index++) {
    const doc = { id: `m${index}`, title: 'Yours', ownerId: 'Ann', ownerName: 'Ann' };
    // Twenty bodies of 150,000 characters make 3,000,000, twice what is kept of documents in which
    // the user has no part. Were Ann's name on them believed, they would be stored whole.
    mal.send('doc_add', { doc, snapshot: { body: 'x'.repeat(150_000) } });
  }
  room.settle();
  // Longer than the one-second delay before documents are written, so the stored entry is there to
  // be measured.
  vi.advanceTimersByTime(3000);
  expect(ann.stored.get('ABC234')?.length).toBeLessThan(1_500_000);
  for (let index = 0; index < 20; index++) mal.send('doc_remove', { id: `m${index}` });
  room.settle();
  expect(told).not.toHaveBeenCalled();
});

test('whoever brings a document is its maker, whoever else they name, and brings no more for that', () => {
  const [, ben, mal] = [joined('Ann'), joined('Ben'), joined('Mal')];
  for (let index = 0; index < 300; index++) {
    // Each of the three names gets 100 of the 300 documents. A limit counted by the claimed owner
    // would let them all in; counted by sender, 100 remain.
    const ownerId = ['Ann', 'Nobody', 'Somebody'][index % 3];
    mal.send('doc_add', {
      doc: { id: `m${index}`, title: 'Grace', ownerId, ownerName: 'Ann' },
      snapshot: {},
    });
  }
  room.settle();
  const owners = ben.page.docs.list().map(({ ownerId, ownerName }) => `${ownerId} ${ownerName}`);
  expect([owners.length, ...new Set(owners)]).toEqual([100, 'Mal Mal']);
});

test('nobody else’s list says what somebody has made who is there', () => {
  const [ann, , mal] = [joined('Ann'), joined('Ben'), joined('Mal')];
  ann.page.docs.createDoc({ title: 'Ruth' });
  room.settle();
  mal.send('doc_list', { docs: [{ id: 'm', title: 'Ruth', ownerId: 'Ann', ownerName: 'Ann' }] });
  room.settle();
  const cara = joined('Cara');
  room.settle();
  // Sorting compares the pairs as text, so the false one, Ann's own document, comes first. The one
  // Mal listed keeps its place but shows no maker.
  const owners = cara.page.docs.list().map(({ id, ownerName }) => [id === 'm', ownerName]);
  expect(owners.sort()).toEqual([
    [false, 'Ann'],
    [true, ''],
  ]);
});

test('the list that the others pass on stays short, whatever somebody calls himself', () => {
  const [ann, mal] = [joined('Ann'), joined('Mal')];
  const long = 'x'.repeat(300_000);
  // The second entry has a short id, so the other long fields are tried even if an overlong id
  // gets the first one dropped.
  for (const id of [long, 'short'])
    mal.send('doc_list', { docs: [{ id, title: long, ownerId: long, ownerName: long }] });
  room.settle();
  room.sent.length = 0;
  joined('Ben');
  const anns = room.sent.filter(({ fromKey }) => fromKey === ann.page.desk.session()?.getIdentity().userId);
  // A single field passed on whole would be 300,000 characters, thirty times the limit.
  expect(JSON.stringify(anns).length).toBeLessThan(10_000);
});

test('beside a document people have the names by which the session knows them', () => {
  const [ann, ben, mal] = [joined('Ann'), joined('Ben'), joined('Mal')];
  const id = ann.page.docs.createDoc({ body: 'Grace' });
  room.settle();
  ben.page.docs.openDoc(id);
  const names = vi.fn();
  ben.page.docs.on('awareness', ({ states }) => names(states.map(({ name }) => name).sort()));
  // One name belongs to somebody present and the other to nobody. Neither may add a person or
  // rename one.
  for (const userId of ['Ann', 'Nobody']) {
    const strange = new YAwareness.Awareness(new Y.Doc());
    strange.setLocalState({ user: { name: 'A fool' }, userId });
    const update = toBase64(YAwareness.encodeAwarenessUpdate(strange, [strange.clientID]));
    mal.send('y_awareness', { docId: id, update });
    // Stops the timer that an Awareness runs. It also clears the local state, so the update has to
    // be encoded before.
    strange.destroy();
  }
  room.settle();
  expect(names).toHaveBeenLastCalledWith(['Ann', 'Ben', 'Mal']);
});

test('thousands of references hold up nobody’s typing', () => {
  const [ann, ben, mal] = [joined('Ann'), joined('Ben'), joined('Mal')];
  const id = ann.page.docs.createDoc({ body: '' });
  room.settle();
  for (const { page } of [ann, ben]) page.docs.openDoc(id);
  // Written in base 36, the entries are short and all different, so leaving out duplicates
  // wouldn't shorten the list.
  const refs = Array.from({ length: 30_000 }, (_, index) => index.toString(36));
  const update = edit(ann, id, (doc) => void doc.getMap('meta').set('refs', refs));
  mal.send('y_update', { docId: id, update });
  room.settle();
  for (const letter of 'Grace and peace') {
    // Each letter is delivered by itself, so Ben's field has to keep up through fifteen separate
    // edits with the long list in place.
    ann.page.body.type(letter);
    room.deliver();
  }
  expect(ben.page.body.value).toBe('Grace and peace');
});
