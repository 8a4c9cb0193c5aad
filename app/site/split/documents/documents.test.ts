import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as Y from 'yjs';
import { createRoom, type Peer } from '../../../../tools/testing/costudy-peers';
import { withoutLetters } from '../../../../tools/testing/forgetting';
import { fromBase64, toBase64 } from '../../lib/basics/base64';
import { isNumberOf, newWriterNumber } from '../../lib/live/writers';

let room: ReturnType<typeof createRoom>;

beforeEach(() => {
  vi.useFakeTimers();
  room = createRoom();
});
afterEach(() => void vi.useRealTimers());

const joined = (...who: Parameters<typeof room.addPeer>) => room.addJoined(...who);

function open(id: string, ...peers: Peer[]): void {
  room.settle();
  for (const { page } of peers) page.docs.openDoc(id);
}

const texts = (...peers: Peer[]) => peers.map(({ page }) => page.body.value);
const refsOf = ({ page }: Peer, id: string) => page.docs.snapshot(id)?.refs.map((entry) => Object(entry).ref);

/** The same numbers for the same seed. */
function randomOf(seed: number): (below: number) => number {
  let state = seed * 2654435761;
  return (below) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * below);
  };
}

test.each([
  ['the end', ''],
  ['a deleted line end', '\n'],
])('at %s, a word stays whole that somebody goes on with while another begins behind it', (_, end) => {
  for (const names of [
    ['Ann', 'Ben'],
    ['Ben', 'Ann'],
  ]) {
    room = createRoom();
    const [first, second] = names.map((name) => joined(name)) as [Peer, Peer];
    const id = first.page.docs.createDoc({ title: '', body: `The ${end}` });
    open(id, first, second);
    second.page.body.setSelectionRange(4, 4 + end.length);
    second.page.body.type('');
    room.settle();
    first.page.body.type('garde', 4);
    room.settle();
    first.page.body.type('ner', 9);
    second.page.body.type(' Amen.', 9);
    room.settle();
    expect(texts(first, second)).toEqual(Array(2).fill('The gardener Amen.'));
  }
});

test('whoever waits behind a sentence that is being written begins behind all of it', () => {
  const [eve, finn] = [joined('Eve'), joined('Finn')];
  open(eve.page.docs.createDoc({ body: 'Abide. Amen.' }), eve, finn);
  eve.page.body.type(' I', 6);
  room.deliver();
  finn.page.body.setSelectionRange(8, 8);
  for (const letter of 't isn’t holding') {
    eve.page.body.type(letter);
    room.deliver();
  }
  for (const letter of ' My') finn.page.body.type(letter);
  eve.page.body.type(' on.');
  room.settle();
  expect(texts(eve, finn)).toEqual(Array(2).fill('Abide. It isn’t holding on. My Amen.'));
});

test('three peers type, reload, leave and lose the channel at random: all end with the same, and every word once', () => {
  for (let seed = 1; seed <= 150; seed++) {
    const random = randomOf(seed);
    vi.clearAllTimers();
    room = createRoom();
    const peers = ['Ann', 'Ben', 'Cy'].map((name) => room.addPeer(name));
    const maker = peers[0] as Peer;
    maker.join();
    const id = maker.page.docs.createDoc({ title: 'Grace', body: 'first ', refs: [{ ref: 'John 3:16' }] });
    const words = ['first'];
    const refs = ['John 3:16'];

    for (let step = 0; step < 120; step++) {
      const peer = peers[random(3)] as Peer;
      const { docs, body, desk } = peer.page;
      const canWrite = desk.isLive && docs.snapshot(id) !== null;
      if (canWrite) docs.openDoc(id);
      const deed = random(20);
      if (deed < 7 && canWrite) {
        const starts = [0, ...[...body.value.matchAll(/ /g)].map(({ index }) => index + 1)];
        words.push(`w${step}`);
        body.type(`w${step} `, starts[random(starts.length)]);
      } else if (deed === 7 && canWrite) {
        refs.push(`Psalm ${step}`);
        docs.addRef(`Psalm ${step}`);
      } else if (deed === 8) peer.reload();
      else if (deed === 9) peer.loseChannel();
      else if (deed === 10) peer.leave();
      else if (!peer.line.isConnected) peer.join();
      else for (let count = random(12); count > 0; count--) peer.line.hear();
      vi.advanceTimersByTime(random(300));
    }

    // One after the other, the maker first: who has never heard of the document asks for it when joining.
    for (const peer of peers) {
      peer.loseChannel();
      peer.join();
    }
    open(id, ...peers);
    room.settle();
    const [text = ''] = texts(maker);
    expect(text.trim().split(' ').sort(), `the words of run ${seed}`).toEqual(words.sort());
    expect(refsOf(maker, id)?.sort(), `the references of run ${seed}`).toEqual(refs.sort());
    for (const peer of peers) {
      expect([peer.page.body.value, peer.page.title.value, refsOf(peer, id)], `run ${seed}`).toEqual([
        text,
        'Grace',
        refsOf(maker, id),
      ]);
    }
  }
});

test('two windows of one device keep each other’s documents and edits, also what one of them never heard of', () => {
  const left = joined('Ann');
  const right = joined('Ann right', { device: left });
  const shared = left.page.docs.createDoc({ title: 'Shared', body: 'Grace' });
  const gone = left.page.docs.createDoc({ title: 'Gone' });
  open(shared, left, right);
  for (const window of [left, right]) window.loseChannel();
  const own = right.page.docs.createDoc({ title: 'Of the right one' });
  right.page.docs.removeDoc(gone);
  right.page.docs.openDoc(shared);
  right.page.body.type(' and peace', 5);
  vi.advanceTimersByTime(1500);
  left.page.body.type('Amazing ', 0);
  vi.advanceTimersByTime(1500);

  const { docs } = JSON.parse(left.stored.get('ABC234') ?? '');
  expect(docs.map(({ title, body }: { title: string; body: string }) => [title, body])).toEqual([
    ['Shared', 'Amazing Grace and peace'],
    ['Of the right one', ''],
  ]);
  right.leave();
  right.reload();
  right.page.docs.openKept('ABC234');
  expect(
    right.page.docs
      .list()
      .map(({ id }) => id)
      .sort(),
  ).toEqual([shared, own].sort());
});

test('who writes under another’s number, or deletes what is to come, keeps none of their words from arriving', () => {
  const [ann, ben, mal] = [joined('Ann'), joined('Ben'), joined('Mal')];
  const id = ann.page.docs.createDoc({ body: 'Grace' });
  open(id, ann, ben, mal);
  ben.page.body.type(' and', 5);
  room.settle();

  const cy = room.addPeer('Cy');
  for (const isDeletion of [false, true]) {
    const forged = new Y.Doc();
    Y.applyUpdate(forged, fromBase64(mal.page.desk.docs.get(id)?.live?.state() ?? ''));
    const numbers = [...Y.decodeStateVector(Y.encodeStateVector(forged)).keys()];
    forged.clientID = numbers.find((number) => isNumberOf('Ben', number)) ?? 0;
    forged.getText('body').insert(0, 'x'.repeat(400));
    if (isDeletion) forged.getText('body').delete(0, 400);
    const update = toBase64(Y.encodeStateAsUpdate(forged));
    mal.send('y_update', { docId: id, update });
    mal.send('y_state_res', { docId: id, state: update });
    if (isDeletion) cy.join();
    // What is passed on counts a moment later.
    for (const wait of [0, 3000]) {
      room.deliver();
      vi.advanceTimersByTime(wait);
    }
    ben.page.body.type(' peace', ben.page.body.value.length);
    room.settle();
  }
  open(id, cy);
  expect(texts(ann, ben, cy)).toEqual(Array(3).fill('Grace and peace peace'));
});

test('who says that their own letters were forgotten takes nobody’s words along', () => {
  const [ann, mal] = [joined('Ann'), joined('Mal')];
  const id = ann.page.docs.createDoc({ body: 'Grace' });
  open(id, ann, mal);
  mal.page.body.type(' Amen.', 5);
  room.settle();
  ann.page.body.type(' We sing.', 11);
  room.settle();
  const state = fromBase64(mal.page.desk.docs.get(id)?.live?.state() ?? '');
  const cy = room.addPeer('Cy');
  cy.join();
  mal.send('doc_add', { doc: { id }, state: toBase64(withoutLetters(Y, state)) });
  room.settle();
  vi.advanceTimersByTime(3000);
  room.settle();
  open(id, cy);
  expect(texts(ann, cy)).toEqual(Array(2).fill('Grace Amen. We sing.'));
});

test('what a strange page puts into a text keeps nobody else’s words from arriving', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const id = ann.page.docs.createDoc({ body: 'Grace' });
  open(id, ann, ben);
  for (const image of [JSON.parse('['.repeat(1000) + ']'.repeat(1000)), 'x']) {
    const strange = new Y.Doc();
    strange.getText('body').insertEmbed(0, { image });
    const update = btoa(String.fromCharCode(...Y.encodeStateAsUpdate(strange)));
    for (const { page } of [ann, ben])
      page.events.emit('bus', {
        event: 'y_update',
        data: { docId: id, update },
        fromKey: 'm',
        fromUserId: null,
        isVouchedFor: false,
      });
  }
  ann.page.body.type(' and peace', 5);
  room.settle();
  ben.page.body.type('Amazing ', 0);
  ann.loseChannel();
  ann.join();
  room.settle();
  expect(texts(ann, ben)).toEqual(['Amazing Grace and peace', 'Amazing Grace and peace']);
});

test('whatever somebody floods the documents with, what the others write arrives, and is kept', () => {
  const [ann, ben, mal] = [joined('Ann'), joined('Ben'), joined('Mal')];
  const id = ann.page.docs.createDoc({ body: 'Grace' });
  open(id, ann, ben, mal);
  const flood = 'x'.repeat(150_000);
  for (let round = 0; round < 6; round++) {
    // Under his own name, and as if he passed it on of somebody else.
    const strange = new Y.Doc();
    strange.clientID = newWriterNumber(round % 2 ? 'Mal' : `Nobody ${round}`);
    strange.getText('body').insert(0, flood);
    mal.send('y_update', { docId: id, update: toBase64(Y.encodeStateAsUpdate(strange)) });
    mal.page.docs.createDoc({ body: flood });
    const docs = Array.from({ length: 1000 }, (_, index) => ({ id: `${round}.${index}`, title: 'Mal' }));
    mal.send('doc_list', { docs });
    room.settle();
    vi.advanceTimersByTime(3000);
  }
  expect(ben.page.docs.list().length, 'none of the others').toBeLessThan(200);
  ben.page.body.type(' and peace', ben.page.body.value.indexOf('Grace') + 5);
  room.settle();
  expect(ann.page.body.value).toContain('Grace and peace');
  expect(ann.page.body.value.length).toBeLessThan(500_000);
  vi.advanceTimersByTime(2000);
  expect(ann.stored.get('ABC234')?.length).toBeLessThan(1_500_000);
  ann.reload();
  expect(ann.stored.get('ABC234')).toContain('Grace and peace');
});

test('who has a document open, or has written in it, hears that a peer has removed it, with the last of its text', () => {
  const [ann, ben, cara, dan] = ['Ann', 'Ben', 'Cara', 'Dan'].map((name) => joined(name)) as [
    Peer,
    Peer,
    Peer,
    Peer,
  ];
  const id = ann.page.docs.createDoc({ title: 'Ruth', body: 'Whither thou goest' });
  open(id, ann, ben, cara, dan);
  cara.page.body.type(', I will go', 18);
  room.settle();
  for (const { page } of [cara, dan]) page.docs.closeDoc();
  const heard = vi.fn();
  for (const [name, { page }] of Object.entries({ ann, ben, cara, dan }))
    page.docs.on('doc-removed', ({ snapshot }) => heard(name, snapshot.body));
  ann.page.docs.removeDoc(id);
  room.settle();
  const text = 'Whither thou goest, I will go';
  expect(heard.mock.calls).toEqual([
    ['ben', text],
    ['cara', text],
  ]);
});

test('whoever empties a document by a slip leaves its text with the others, who hear of it once', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const body = 'Whose turn is it to bring the soup next week?';
  const id = ann.page.docs.createDoc({ title: 'Soup', body });
  open(id, ann, ben);
  const heard = vi.fn();
  for (const { page } of [ann, ben]) page.docs.on('doc-emptied', ({ snapshot }) => heard(snapshot.body));
  for (const text of [body.replace('next', 'this'), 'Whose turn is it', 'oh'])
    ben.page.desk.docs.get(id)?.live?.type(text, null);
  room.settle();
  expect(heard.mock.calls).toEqual([[body]]);
  expect(texts(ann)).toEqual(['oh']);
});

test("two who type at once letter by letter each keep their caret, and a title isn't set back by its own echo", () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const id = ann.page.docs.createDoc({ title: 'T', body: 'a|a' });
  open(id, ann, ben);
  ann.page.body.setSelectionRange(1, 1);
  ben.page.body.setSelectionRange(3, 3);
  for (const letter of 'men') {
    ann.page.body.type(letter);
    ben.page.body.type(letter.toUpperCase());
    room.deliver();
  }
  expect(texts(ann, ben)).toEqual(['amen|aMEN', 'amen|aMEN']);

  ann.page.title.type('he', 1);
  room.deliver();
  ben.page.title.type(' end', 3);
  vi.advanceTimersByTime(250);
  room.settle();
  expect([ann.page.title.value, ben.page.title.value]).toEqual(['The end', 'The end']);
});

test('undo takes back one’s own words alone, after a peer has typed among them', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'Grace' }), ann, ben);
  const field = ann.page.body;
  field.type(' and peace', 5);
  room.deliver();
  ben.page.body.type('Amazing ', 0);
  ben.page.body.type('true ', 18);
  room.deliver();
  expect(field.value).toBe('Amazing Grace and true peace');
  field.press('z');
  room.deliver();
  expect(texts(ann, ben)).toEqual(['Amazing Grace true', 'Amazing Grace true']);
  field.press('y');
  room.deliver();
  expect(texts(ann, ben)).toEqual(['Amazing Grace and true peace', 'Amazing Grace and true peace']);
});

test("a peer's typing waits for an accented letter that is half made", () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'Jes' }), ann, ben);
  const field = ben.page.body;
  field.dispatchEvent(new Event('compositionstart'));
  field.type('´', 3);
  ann.page.body.type('Señor ', 0);
  room.deliver();
  expect(field.value).toBe('Jes´');
  field.setSelectionRange(3, 4);
  field.type('ú');
  field.dispatchEvent(new Event('compositionend'));
  field.type('s');
  room.deliver();
  expect(texts(ann, ben)).toEqual(['Señor Jesús', 'Señor Jesús']);
});

test('what is made and removed during an outage is made up for, on both sides', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const old = ann.page.docs.createDoc({ title: 'Old' });
  open(old, ben);
  ann.loseChannel();
  ann.page.docs.removeDoc(old);
  const hers = ann.page.docs.createDoc({ title: 'Hers', body: 'alone' });
  const his = ben.page.docs.createDoc({ title: 'His', body: 'meanwhile' });
  const closed = vi.fn();
  ben.page.docs.on('doc-close', closed);
  ann.join();
  room.settle();
  for (const { page } of [ann, ben]) {
    expect([old, hers, his].map((id) => page.docs.snapshot(id)?.body)).toEqual([
      undefined,
      'alone',
      'meanwhile',
    ]);
  }
  expect(closed).toHaveBeenCalledOnce();
});

test('a page that has missed a word is told a new reference once, and not answered without end', () => {
  const [ann, ben, cy] = [joined('Ann'), joined('Ben'), joined('Cy')];
  const id = ann.page.docs.createDoc({ body: 'Grace', refs: [{ ref: 'John 3:16' }] });
  open(id, ann, ben, cy);
  room.settle();
  ben.page.body.type('!', 5);
  cy.line.waiting = [];
  ben.page.docs.addRef('Psalm 1');
  room.sent.length = 0;
  for (let count = 0; count < 100; count++) for (const { line } of [ann, ben, cy]) line.hear();
  expect(room.sent.length).toBeLessThan(10);
  cy.page.docs.openDoc(id);
  room.settle();
  expect(texts(cy)).toEqual(['Grace!']);
  expect([ann, ben, cy].map((peer) => refsOf(peer, id))).toEqual(Array(3).fill(['John 3:16', 'Psalm 1']));
});

test('a long text doesn’t go out again when all come back, nor as often as somebody asks for it', () => {
  const [ann, ben, cy, mal] = ['Ann', 'Ben', 'Cy', 'Mal'].map((name) => joined(name)) as [
    Peer,
    Peer,
    Peer,
    Peer,
  ];
  const id = ann.page.docs.createDoc({ body: 'Grace' });
  open(id, ann, ben, cy, mal);
  mal.page.body.type('x'.repeat(150_000), 5);
  room.settle();
  for (const peer of [ann, ben, cy, mal]) peer.loseChannel();
  ben.page.body.type('Amazing ', 0);
  room.sent.length = 0;
  for (const peer of [ann, ben, cy, mal]) peer.join();
  room.settle();
  expect(texts(ann, cy).map((text) => text.slice(0, 13))).toEqual(['Amazing Grace', 'Amazing Grace']);
  expect(JSON.stringify(room.sent).length).toBeLessThan(50_000);
  for (let count = 0; count < 40; count++) mal.send('y_state_req', { docId: id });
  room.settle();
  expect(JSON.stringify(room.sent).length).toBeLessThan(2_000_000);
});

test('who leaves during an outage is told whether the others lack words', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const id = ann.page.docs.createDoc({ body: 'Grace' });
  open(id, ann, ben);
  const isAhead = () => [ann, ben].map(({ page }) => page.docs.isAhead());
  ben.loseChannel();
  ben.page.body.type('!', 5);
  ann.page.body.type('Amazing ', 0);
  expect(isAhead()).toEqual([false, true]);
  ben.join();
  room.settle();
  expect(isAhead()).toEqual([false, false]);
  expect(texts(ann)).toEqual(['Amazing Grace!']);
});

test('others lack words until they have gone out, not until it is asked what is missing', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const id = ann.page.docs.createDoc({ body: 'Grace' });
  open(id, ann, ben);
  ben.loseChannel();
  ben.page.body.type('!', 5);
  ben.join();
  expect(ben.page.docs.isAhead()).toBe(true);
  ben.loseChannel();
  expect(ben.page.docs.isAhead()).toBe(true);
  ben.join();
  room.settle();
  expect([ben.page.docs.isAhead(), ...texts(ann)]).toEqual([false, 'Grace!']);
});

test('whoever leaves while the line is cut is told that the others lack what was written before that was noticed', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'Grace' }), ann, ben);
  room.settle();
  vi.advanceTimersByTime(120_000);
  ben.page.body.type('!', 5);
  ann.line.waiting = [];
  for (const { loseChannel, page } of [ann, ben]) {
    loseChannel();
    page.events.emit('status', { state: 'error', code: 'ABC234' });
  }
  expect([ann, ben].map(({ page }) => page.docs.isAhead())).toEqual([false, true]);
  for (const peer of [ann, ben]) peer.join();
  room.settle();
  expect([ben.page.docs.isAhead(), ...texts(ann)]).toEqual([false, 'Grace!']);
});

test('a message that never comes keeps what its writer says next from nobody for long', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'Grace' }), ann, ben);
  room.settle();
  ann.page.body.type(' and', 5);
  ben.line.waiting = [];
  ann.page.body.type(' peace', 9);
  room.settle();
  expect(texts(ben)).toEqual(['Grace and peace']);
});

test('what somebody corrects alone in two places leaves alone what others write between them', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const id = ann.page.docs.createDoc({ body: 'Grace is a gift. Paul wrote from prison. Come in winter.' });
  open(id, ann, ben);
  ann.leave();
  ann.page.body.type('free ', 11);
  ann.page.body.type(', Timothy', ann.page.body.value.length - 1);
  ben.page.body.type(' this letter', 27);
  ann.join();
  open(id, ann);
  const whole = 'Grace is a free gift. Paul wrote this letter from prison. Come in winter, Timothy.';
  expect(texts(ann, ben)).toEqual([whole, whole]);
});

test('who writes more than the others would take in is told, and the text stays one', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'Grace' }), ann, ben);
  const told = vi.fn();
  ann.page.docs.on('toast', told);
  ann.page.body.type('x'.repeat(210_000), 5);
  expect(told).toHaveBeenCalledOnce();
  ann.page.body.type(' and peace', 5);
  room.settle();
  expect(texts(ann, ben)).toEqual(['Grace and peace', 'Grace and peace']);
});

test.each([false, true])(
  'two windows that write alone keep the words of both; one of them joins: %s',
  (isJoined) => {
    const left = joined('Ann');
    const id = left.page.docs.createDoc({ body: 'Grace is a gift. Come in winter.' });
    open(id, left);
    left.leave();
    const right = room.addPeer('Ann', { device: left });
    for (const { page } of [left, right]) page.docs.openKept('ABC234');
    open(id, left, right);
    left.page.body.type('free ', 11);
    right.page.body.type(', Timothy', 31);
    vi.advanceTimersByTime(1500);
    if (isJoined) left.join();
    right.page.body.type('!', right.page.body.value.length);
    vi.advanceTimersByTime(1500);
    left.page.body.type('Amen. ', 0);
    vi.advanceTimersByTime(1500);
    const ben = joined('Ben');
    for (const window of [left, right]) window.join();
    room.settle();
    open(id, ben);
    expect(texts(left, right, ben)).toEqual(
      Array(3).fill('Amen. Grace is a free gift. Come in winter, Timothy.!'),
    );
  },
);

test('whoever writes in two windows, alone or with others, has every word once in the end', () => {
  for (let seed = 1; seed <= 40; seed++) {
    const random = randomOf(seed);
    vi.clearAllTimers();
    room = createRoom();
    const left = room.addPeer('Ann');
    const peers = [left, room.addPeer('Ann', { device: left }), room.addPeer('Ben')] as [Peer, Peer, Peer];
    left.join();
    const id = left.page.docs.createDoc({ body: 'first ' });
    const words = ['first'];
    room.settle();
    for (let step = 0; step < 60; step++) {
      const peer = peers[random(3)] as Peer;
      const { docs, body } = peer.page;
      const deed = random(16);
      if (deed < 7 && docs.snapshot(id)) {
        docs.openDoc(id);
        const starts = [0, ...[...body.value.matchAll(/ /g)].map(({ index }) => index + 1)];
        words.push(`w${step}`);
        body.type(`w${step} `, starts[random(starts.length)]);
      } else if (deed === 7) peer.reload();
      else if (deed === 8) peer.loseChannel();
      else if (deed === 9) peer.leave();
      else if (deed === 10 && !peer.line.code) docs.openKept('ABC234');
      else if (deed < 13 && !peer.line.isConnected) peer.join();
      else for (let count = random(12); count > 0; count--) peer.line.hear();
      vi.advanceTimersByTime(random(2500));
    }
    for (const peer of [...peers, ...peers]) {
      peer.loseChannel();
      peer.join();
      room.settle();
    }
    open(id, ...peers);
    room.settle();
    const [text = '', ...others] = texts(...peers);
    expect(text.trim().split(' ').sort(), `the words of run ${seed}`).toEqual(words.sort());
    expect(others, `run ${seed}`).toEqual([text, text]);
  }
});

test('what is written without a pause is kept all the same', () => {
  const ann = joined('Ann');
  open(ann.page.docs.createDoc({ body: '' }), ann);
  for (let count = 0; count < 20; count++) {
    ann.page.body.type('a', 0);
    vi.advanceTimersByTime(300);
  }
  expect(ann.stored.get('ABC234')).toContain('a'.repeat(16));
});

test('who comes late gets the documents of all who were there from the one who has stayed', () => {
  const ann = joined('Ann');
  for (const name of ['Ann', 'Ben', 'Cara']) {
    const peer = name === 'Ann' ? ann : joined(name);
    for (let count = 0; count < 40; count++) peer.page.docs.createDoc({ title: name });
    room.settle();
    if (peer !== ann) peer.leave();
  }
  expect(joined('Dan').page.docs.list()).toHaveLength(120);
});

test('a removed document stays removed, whoever was away and whoever comes back first', () => {
  const [ann, ben, cy] = [joined('Ann'), joined('Ben'), joined('Cy')];
  const id = ann.page.docs.createDoc({ body: 'Draft' });
  room.settle();
  ben.loseChannel();
  cy.reload();
  ann.page.docs.removeDoc(id);
  ben.join();
  room.settle();
  expect(ben.page.docs.list(), 'after his outage').toEqual([]);

  ben.leave();
  ann.reload();
  cy.join();
  ann.join();
  room.settle();
  expect([ann.page.docs.list(), cy.page.docs.list()]).toEqual([[], []]);
});

test('a newcomer who is there first gets the documents of those who come back', () => {
  const ann = joined('Ann');
  const id = ann.page.docs.createDoc({ title: 'Ruth', body: 'Whither thou goest' });
  ann.reload();
  const ben = joined('Ben');
  ann.join();
  room.settle();
  expect(ben.page.docs.snapshot(id)).toMatchObject({ title: 'Ruth', body: 'Whither thou goest' });
});

test("the last second is kept under the session's code, an edit after its end joins in later, and another session has other documents", () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const id = ann.page.docs.createDoc({ body: 'Grace' });
  open(id, ann, ben);
  ann.page.body.type('!', 5);
  ann.leave();
  expect(JSON.parse(ann.stored.get('ABC234') ?? '')).toMatchObject({
    activeId: id,
    docs: [{ id, body: 'Grace!' }],
  });
  room.deliver();
  ann.page.body.type('Amazing ', 0);
  ann.page.docs.setTitle('Hymn');
  ben.page.body.type(' How sweet', 6);

  ann.join('OTHER2');
  expect(ann.page.docs.list()).toEqual([]);
  ann.join();
  open(id, ann);
  expect(texts(ann, ben)).toEqual(['Amazing Grace! How sweet', 'Amazing Grace! How sweet']);
  expect(ben.page.title.value).toBe('Hymn');
  expect(ann.page.docs.kept().map(({ code, titles }) => [code, titles])).toEqual([
    ['ABC234', ['Hymn']],
    ['OTHER2', []],
  ]);
});

test.each([
  ['the same text stands once', 'Grace', /^Grace$/],
  ['different texts both stay, and the peers agree', 'Peace', /^(GracePeace|PeaceGrace)$/],
])('stored without a state, %s', (_, bensText, expected) => {
  const [ann, ben] = [room.addPeer('Ann'), room.addPeer('Ben')];
  ann.stored.set('ABC234', JSON.stringify({ docs: [{ id: 'd', body: 'Grace', ownerId: 'Ann' }, null, {}] }));
  ben.stored.set('ABC234', JSON.stringify({ docs: [{ id: 'd', body: bensText, state: '?' }] }));
  ann.join();
  ben.join();
  open('d', ann, ben);
  expect(ann.page.body.value).toMatch(expected);
  expect(ben.page.body.value).toBe(ann.page.body.value);
});

test('what a friend has said with a document is for the user alone, and still there after a reload', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const gift = 'From Ruth: “Tell nobody”';
  ann.page.docs.importDoc({ title: 'Note', body: 'Grace', gift });
  room.settle();
  ann.reload();
  ann.join();
  expect([ann, ben].map(({ page }) => page.docs.list())).toMatchObject([[{ gift }], [{ title: 'Note' }]]);
  expect(JSON.stringify([room.sent, ben.page.docs.list()])).not.toContain('Ruth');
});

test('without the library the last writer wins, whole and after a pause; when it comes, the text stands once', () => {
  const [ann, ben] = [joined('Ann', { hasLibrary: false }), joined('Ben', { hasLibrary: false })];
  ann.page.waitingForLibrary[0]?.onUnavailable();
  expect(ann.page.statuses.at(-1)?.state).toBe('yjs-unavailable');
  const id = ann.page.docs.importDoc({ id: 'n1', title: 'Note', body: 'By\r\n' }) ?? '';
  open(id, ann, ben);
  for (const letter of 'grace') ann.page.body.type(letter, ann.page.body.value.length);
  ann.page.docs.addRef('Eph 2:8');
  room.settle();
  expect(room.sent.filter(({ event }) => event === 'doc_body')).toHaveLength(1);
  ben.page.events.emit('bus', {
    event: 'doc_body',
    data: { id, body: 'older', ts: 1 },
    fromUserId: 'Ann',
    fromKey: 'Ann',
    isVouchedFor: true,
  });
  expect([ben.page.body.value, refsOf(ben, id)]).toEqual(['By\ngrace', ['Eph 2:8']]);

  ben.getLibrary();
  room.settle();
  ann.getLibrary();
  ben.page.body.type('!', 8);
  room.settle();
  expect(texts(ann, ben)).toEqual(['By\ngrace!', 'By\ngrace!']);
  expect(ann.page.statuses.at(-1)).toEqual({ state: 'ready', message: 'Live text sync ready.' });
});

test('a maker whose library is late has typed on: the peer that began from the first text gets the rest', () => {
  const [ann, ben] = [joined('Ann', { hasLibrary: false }), joined('Ben')];
  const id = ann.page.docs.createDoc({ body: 'Grace' });
  open(id, ann, ben);
  ann.page.body.type(' and peace', 5);
  ann.page.docs.setTitle('Greeting');
  room.settle();
  expect([ben.page.title.value, ben.page.body.value]).toEqual(['Greeting', 'Grace']);
  ann.getLibrary();
  room.settle();
  expect(texts(ann, ben)).toEqual(['Grace and peace', 'Grace and peace']);
});

test('nothing that a peer sends breaks the documents, and a locked note stays out of them', () => {
  const ann = joined('Ann');
  const failures = vi.spyOn(console, 'error');
  const id = ann.page.docs.createDoc({ body: 'Grace' });
  const hostile: [string, Record<string, unknown>][] = [
    ['doc_list', { docs: [null, { id: '__proto__', title: { x: 1 }, updatedAt: 'never' }] }],
    [
      'doc_add',
      {
        doc: { id: 'constructor', title: 'T'.repeat(1e6) },
        snapshot: { body: 7, refs: [null, { ref: { x: 1 } }], tags: 'x' },
      },
    ],
    ['doc_remove', { id: 'toString' }],
    ['doc_meta', { id, title: null, refs: 'none' }],
    ['y_update', { docId: id, update: '%%%' }],
    ['y_state_res', { docId: id, state: 'AQID' }],
    ['y_awareness', { docId: id, update: 'AQID' }],
  ];
  for (const [event, data] of hostile)
    ann.page.events.emit('bus', { event, data, fromUserId: null, fromKey: 'x', isVouchedFor: false });
  expect(ann.page.docs.importDoc({ title: 'Diary', body: '__ENC__:{}' })).toBeNull();
  ann.reload();
  ann.join();
  expect(ann.page.docs.list().map((doc) => doc.id)).toEqual([id, '__proto__', 'constructor']);
  expect(ann.page.docs.snapshot(id)).toMatchObject({ title: 'Untitled note', body: 'Grace', refs: [] });
  expect(ann.page.docs.snapshot('constructor')?.title).toHaveLength(300);
  expect(failures).not.toHaveBeenCalled();
});
