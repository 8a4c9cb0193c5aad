/*
 * Puts several simulated peers into one room and checks that the documents they write together end
 * up the same for all of them. A test lets peers join, has one of them create a document, opens it
 * on the others and then writes through the page's own fields, so that an edit goes the way a
 * user's would. What is written before the next delivery or settling counts as written at the same
 * time, and the order of those calls is what a test is about. Time is faked, so pauses pass only
 * where the clock is moved on. The expected texts are compared over several peers, since a right
 * text on one side proves nothing about the other.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as Y from 'yjs';
import { createRoom, type Peer } from '../../../../tools/testing/costudy-peers';
import { withoutLetters } from '../../../../tools/testing/forgetting';
import { fromBase64, toBase64 } from '../../lib/basics/base64';
import { isNumberOf, newWriterNumber } from '../../lib/live/writers';
import { caretAt } from '../../lib/writing/caret';
import { enter } from '../../notebook/core/text/commands';
import { copyOut } from '../../notebook/core/text/copying';
import { FORMATS } from '../../notebook/core/text/formats';
import { recounted, typed } from '../../notebook/core/text/lines';
import { cut, putIn, withoutLineLeft } from '../../notebook/core/text/moving';

/**
 * The helpers below read this variable when they are called. Some tests put a new room in it
 * midway, and the helpers then work on that one.
 */
let room: ReturnType<typeof createRoom>;

// The clock is faked before the room is made, so that no timer set while making it runs on real
// time.
beforeEach(() => {
  vi.useFakeTimers();
  room = createRoom();
});
afterEach(() => void vi.useRealTimers());

const joined = (...who: Parameters<typeof room.addPeer>) => room.addJoined(...who);

/**
 * Settles first, since a document that one peer has just created must have reached the others
 * before they can open it. It doesn't settle afterwards: a test that needs the opening itself to
 * have gone round has to settle or deliver on its own.
 */
function open(id: string, ...peers: Peer[]): void {
  room.settle();
  for (const { page } of peers) page.docs.openDoc(id);
}

/**
 * Reads the body field, which shows whatever document a page has open. A peer must have opened the
 * document before its text means anything here.
 */
const texts = (...peers: Peer[]) => peers.map(({ page }) => page.body.value);
/**
 * Gives undefined for a peer that doesn't hold the document. Wrapping an entry in Object makes
 * reading its reference work for whatever the entry is, even null.
 */
const refsOf = ({ page }: Peer, id: string) => page.docs.snapshot(id)?.refs.map((entry) => Object(entry).ref);

/** The same numbers for the same seed. */
function randomOf(seed: number): (below: number) => number {
  // For the seeds used here the product is a whole number that a double holds exactly. It may
  // exceed 32 bits, which the first step of the generator cuts off.
  let state = seed * 2654435761;
  return (below) => {
    // Math.imul multiplies within 32 bits, where a plain product would lose its low digits. The
    // shift by 0 makes the result unsigned: a negative state would give negative picks.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    // The state divided by 2 ** 32 lies from 0 up to, but not including, 1. So random(20) gives 0
    // to 19; a state of 2 ** 31, for example, gives 10.
    return Math.floor((state / 2 ** 32) * below);
  };
}

test.each([
  ['the end', ''],
  ['a deleted line end', '\n'],
])('at %s, a word stays whole that somebody goes on with while another begins behind it', (_, end) => {
  // Yjs settles the order of inserts at one place by the writers' numbers, and these go with the
  // names. Trying the names both ways keeps a lucky order from passing the test.
  for (const names of [
    ['Ann', 'Ben'],
    ['Ben', 'Ann'],
  ]) {
    // The hook makes one room for each test, but this loop needs one for each order of names.
    // Otherwise the second round would meet the peers of the first.
    room = createRoom();
    const [first, second] = names.map((name) => joined(name)) as [Peer, Peer];
    const id = first.page.docs.createDoc({ title: '', body: `The ${end}` });
    open(id, first, second);
    // With an empty end this selects nothing, and typing nothing changes nothing. With a line end
    // it deletes the character at 4, so the word is then begun next to something deleted, which
    // Yjs still keeps as a place.
    second.page.body.setSelectionRange(4, 4 + end.length);
    second.page.body.type('');
    room.settle();
    first.page.body.type('garde', 4);
    room.settle();
    // “The garde” has 9 letters, so both write at the very same place before either has heard of
    // the other. “ner” has to join its word, and “ Amen.” has to follow the whole of it.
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
  // “Abide. I” has 8 letters: Finn waits right behind Eve's last one. His caret has to move along
  // with each letter that she adds.
  finn.page.body.setSelectionRange(8, 8);
  for (const letter of 't isn’t holding') {
    eve.page.body.type(letter);
    room.deliver();
  }
  // Finn writes from the caret as it stands now, while Eve's “ on.” is written at the same time.
  // He has to come behind that too, although he hasn't heard of it yet.
  for (const letter of ' My') finn.page.body.type(letter);
  eve.page.body.type(' on.');
  room.settle();
  expect(texts(eve, finn)).toEqual(Array(2).fill('Abide. It isn’t holding on. My Amen.'));
});

test('three peers type, reload, leave and lose the channel at random: all end with the same, and every word once', () => {
  for (let seed = 1; seed <= 150; seed++) {
    const random = randomOf(seed);
    // All runs share one fake clock. Timers left by the peers of the last run would go off in the
    // middle of this one.
    vi.clearAllTimers();
    room = createRoom();
    const peers = ['Ann', 'Ben', 'Cy'].map((name) => room.addPeer(name));
    const maker = peers[0] as Peer;
    maker.join();
    const id = maker.page.docs.createDoc({ title: 'Grace', body: 'first ', refs: [{ ref: 'John 3:16' }] });
    const words = ['first'];
    const refs = ['John 3:16'];

    // Of 20 equally likely deeds, seven write a word, one adds a reference, and one each reloads,
    // loses the channel or leaves. The rest join, or hear up to 11 waiting messages. A writing
    // deed that the peer can't do now falls through to these as well.
    for (let step = 0; step < 120; step++) {
      const peer = peers[random(3)] as Peer;
      const { docs, body, desk } = peer.page;
      const canWrite = desk.isLive && docs.snapshot(id) !== null;
      if (canWrite) docs.openDoc(id);
      const deed = random(20);
      if (deed < 7 && canWrite) {
        // Words go in only at the beginning of the text or right behind a space, and each ends
        // with a space, so no word is ever split by another. For “first w3 ” the starts are 0, 6
        // and 9. That is what allows the words to be counted at the end.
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
      // Less than 300 ms a step: some pauses are long enough for a waiting timer and others
      // aren't, so that steps also fall into the middle of a delay.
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
    // Where a word stands depends on the run, so only the sorted words are compared. A lost word
    // fails this as surely as one that stands twice. The seed in the message lets a failing run be
    // repeated alone.
    expect(text.trim().split(' ').sort(), `the words of run ${seed}`).toEqual(words.sort());
    expect(refsOf(maker, id)?.sort(), `the references of run ${seed}`).toEqual(refs.sort());
    for (const peer of peers) {
      // Here nothing is sorted: the peers must agree on the order of words and references, too.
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
  // The second window is a page of its own on the same device, so both keep their documents in the
  // same place.
  const right = joined('Ann right', { device: left });
  const shared = left.page.docs.createDoc({ title: 'Shared', body: 'Grace' });
  const gone = left.page.docs.createDoc({ title: 'Gone' });
  open(shared, left, right);
  for (const window of [left, right]) window.loseChannel();
  const own = right.page.docs.createDoc({ title: 'Of the right one' });
  right.page.docs.removeDoc(gone);
  right.page.docs.openDoc(shared);
  right.page.body.type(' and peace', 5);
  // Long enough for the right window to have written to the device before the left one edits. The
  // left window has lost its channel and can learn of these changes from there alone.
  vi.advanceTimersByTime(1500);
  left.page.body.type('Amazing ', 0);
  vi.advanceTimersByTime(1500);

  // The left window was the last to write. It must not have put its own view over the device's:
  // the right one's words and new document are there, and the removed document hasn't come back.
  const { docs } = JSON.parse(left.stored.get('ABC234') ?? '');
  expect(docs.map(({ title, body }: { title: string; body: string }) => [title, body])).toEqual([
    ['Shared', 'Amazing Grace and peace'],
    ['Of the right one', ''],
  ]);
  // Leaving and reloading leaves the right window nothing but what the device has kept. Its list
  // is compared by sorted ids, because the order isn't the point here.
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
    // The made-up document starts from the true state, so that its edits fit on to what the others
    // hold and aren't just left waiting for something unknown.
    const forged = new Y.Doc();
    Y.applyUpdate(forged, fromBase64(mal.page.desk.docs.get(id)?.live?.state() ?? ''));
    const numbers = [...Y.decodeStateVector(Y.encodeStateVector(forged)).keys()];
    // Yjs knows each letter by its writer's number and a running count. Letters written here under
    // Ben's number take the counts that his next real ones will have. A peer that took them in
    // would regard Ben's own words as already known and drop them.
    forged.clientID = numbers.find((number) => isNumberOf('Ben', number)) ?? 0;
    forged.getText('body').insert(0, 'x'.repeat(400));
    // The second round also deletes those 400 letters. Such a deletion names counts that Ben
    // hasn't reached yet, and where it was accepted, his words would be gone as soon as they came.
    if (isDeletion) forged.getText('body').delete(0, 400);
    const update = toBase64(Y.encodeStateAsUpdate(forged));
    mal.send('y_update', { docId: id, update });
    mal.send('y_state_res', { docId: id, state: update });
    // Cy joins only in this round, so a newcomer without any earlier state must get the true text
    // as well.
    if (isDeletion) cy.join();
    // What is passed on counts a moment later.
    for (const wait of [0, 3000]) {
      room.deliver();
      vi.advanceTimersByTime(wait);
    }
    // Ben writes once in each round, which is why “ peace” stands twice in the expected text.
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
  // “Grace Amen.” has 11 letters: Ann's sentence hangs on to the last of Mal's. In Yjs a piece of
  // text is placed by its neighbours, so if those were simply missing, hers could be lost with
  // them.
  ann.page.body.type(' We sing.', 11);
  room.settle();
  const state = fromBase64(mal.page.desk.docs.get(id)?.live?.state() ?? '');
  const cy = room.addPeer('Cy');
  cy.join();
  // The state is announced to everybody, with Cy having only just joined. He is the one who may
  // not have the letters from elsewhere yet.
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
  // One embedded value is nested 1000 deep, which strains whatever walks through it; the other is
  // a plain string. In Yjs an embed takes up one place but adds no letter to the text, so places
  // in the field and in the document could come apart by one.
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
  // After the strange updates, both ways of catching up are tried: edits that go out as they are
  // made, and the exchange that follows when Ann loses the channel and joins again.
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
  // Six rounds offer 900,000 letters for the one document, six further documents of 150,000
  // letters each, and 6000 listed ones. The bounds below show how little of that may be taken in.
  for (let round = 0; round < 6; round++) {
    // Under his own name, and as if he passed it on of somebody else.
    const strange = new Y.Doc();
    // Odd rounds write under a number of Mal's own, even ones under that of somebody new each
    // time. A limit for each writer alone wouldn't hold the second kind.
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
  // Looks for “Grace” and doesn't count on its place, since some of the flood may have been taken
  // in before it.
  ben.page.body.type(' and peace', ben.page.body.value.indexOf('Grace') + 5);
  room.settle();
  expect(ann.page.body.value).toContain('Grace and peace');
  expect(ann.page.body.value.length).toBeLessThan(500_000);
  // Gives the page time to write to the device, so that the size and the reload below concern what
  // was really kept.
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
  // This makes Cara a writer of the document. She closes it afterwards, as Dan does, but he has
  // written nothing.
  cara.page.body.type(', I will go', 18);
  room.settle();
  for (const { page } of [cara, dan]) page.docs.closeDoc();
  const heard = vi.fn();
  for (const [name, { page }] of Object.entries({ ann, ben, cara, dan }))
    page.docs.on('doc-removed', ({ snapshot }) => heard(name, snapshot.body));
  ann.page.docs.removeDoc(id);
  room.settle();
  const text = 'Whither thou goest, I will go';
  // Ben has it open and Cara has written in it, so both are told. Dan only looked in and isn't,
  // nor is Ann, who removed it herself. The text includes Cara's words, not just what Ann began
  // with.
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
  // The text is lost in three steps, none of which empties it alone. They go to the live document
  // directly and not through the field.
  for (const text of [body.replace('next', 'this'), 'Whose turn is it', 'oh'])
    ben.page.desk.docs.get(id)?.live?.type(text, null);
  room.settle();
  vi.advanceTimersByTime(10_000);
  // One call over both pages, and with the text from before the first step: it still says “next”
  // and not “this”. Telling at each step would give several calls, and telling only of the last
  // would save “Whose turn is it”.
  expect(heard.mock.calls).toEqual([[body]]);
  expect(texts(ann)).toEqual(['oh']);
});

test('whoever takes back their own words isn’t told that others have deleted them', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'God is love, and so are we in Him.' }), ann, ben);
  const heard = vi.fn();
  ann.page.docs.on('doc-emptied', heard);
  ben.page.body.setSelectionRange(0, 'God '.length);
  ben.page.body.type('');
  room.deliver();
  // Ann replaces everything that Ben has left, so the undo brings back many letters and takes many
  // of hers away.
  ann.page.body.setSelectionRange(0, ann.page.body.value.length);
  ann.page.body.type('Beloved, let us love one another, for love is from God');
  room.deliver();
  ann.page.body.press('z');
  // The undo restores what Ann's own edit deleted but not “God ”, which Ben had deleted before.
  // The loss of her long sentence is her own doing and no reason to tell her.
  expect(ann.page.body.value).toBe('is love, and so are we in Him.');
  vi.advanceTimersByTime(10_000);
  expect(heard).not.toHaveBeenCalled();
});

test("two who type at once letter by letter each keep their caret, and a title isn't set back by its own echo", () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const id = ann.page.docs.createDoc({ title: 'T', body: 'a|a' });
  open(id, ann, ben);
  ann.page.body.setSelectionRange(1, 1);
  ben.page.body.setSelectionRange(3, 3);
  // Both write a letter before each delivery. Ann's comes in front of Ben's caret, which must
  // shift by one each time: after the first round the text is “am|aM” and he stands at 5. A caret
  // left at its old place would scatter his letters.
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

test('whoever moves a line, or takes back what they have pasted, alarms nobody', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const line = 'Whose turn is it to bring the soup?';
  open(ann.page.docs.createDoc({ body: `${line}\nBen’s` }), ann, ben);
  const heard = vi.fn();
  ann.page.docs.on('doc-emptied', heard);
  const { body } = ben.page;
  // The selection includes the line end, so the whole line goes and only “Ben’s” is left for a
  // moment. Settling here lets Ann see that loss before the line comes back below.
  body.setSelectionRange(0, line.length + 1);
  body.type('');
  room.settle();
  body.type(`\n${line}`, body.value.length);
  room.settle();
  body.type('\nThe Lord is my shepherd; I shall not want. He maketh me to lie down in green pastures.');
  room.settle();
  // This takes back only the pasted verse; the line that was moved before it stays where it is.
  body.press('z');
  room.settle();
  // The same ten seconds are enough for a notice in the test of the emptied document, so silence
  // here isn't a matter of too short a wait.
  vi.advanceTimersByTime(10_000);
  expect(texts(ann)).toEqual([`Ben’s\n${line}`]);
  expect(heard).not.toHaveBeenCalled();
});

test('two lines that somebody else has just written can be joined', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: '' }), ann, ben);
  ann.page.body.type('Who\never abides');
  room.settle();
  // Ann's words have rested for ten seconds when Ben deletes the line end between them. It is then
  // an ordinary deletion in somebody else's text and has to stand.
  vi.advanceTimersByTime(10_000);
  ben.page.body.setSelectionRange('Who'.length, 'Who\n'.length);
  ben.page.body.type('');
  room.settle();
  expect(texts(ann, ben)).toEqual(['Whoever abides', 'Whoever abides']);
});

test('whoever begins a sentence like one that somebody else has just written leaves that alone', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: '' }), ann, ben);
  const [anns, bens] = [ann.page.body, ben.page.body];
  anns.type('Above all.\nEnd.');
  room.settle();
  bens.setSelectionRange(0, 'Above all.\n'.length);
  bens.type('');
  room.settle();
  anns.type('\nAbide in me.', anns.value.length);
  room.settle();
  // Each piece goes round before the next. When only “A” is there, Ben's line begins like Ann's
  // “Abide in me.” and also like the “Above all.” that he has deleted. Neither may be drawn into
  // it.
  for (const typed of ['\n', 'A', 'men']) {
    bens.type(typed, bens.value.length);
    room.settle();
  }
  const text = 'End.\nAbide in me.\nAmen';
  expect(texts(ann, ben)).toEqual([text, text]);
});

test.each([true, false])(
  'a sentence that is written on while others move its line stays together, where they have put it; a letter is on its way: %s',
  (isOnItsWay) => {
    const [ann, ben] = [joined('Ann'), joined('Ben')];
    open(ann.page.docs.createDoc({ body: 'Ruth came.\nShe gleans.\nBoaz asks.' }), ann, ben);
    const [anns, bens] = [ann.page.body, ben.page.body];
    bens.type(' All da', 'Ruth came.\nShe gleans.'.length);
    room.deliver();
    anns.setSelectionRange('Ruth came.\n'.length, anns.value.indexOf('Boaz'));
    anns.type('');
    // The “y” is either written before Ben has heard of the cut or only after it. In both cases it
    // is in neither the words that Ann cut nor those that she puts in, and must still find its way
    // behind “All da”.
    if (isOnItsWay) bens.type('y');
    room.deliver();
    if (!isOnItsWay) bens.type('y');
    anns.type('\nShe gleans. All da', anns.value.length);
    room.deliver();
    // Ben just types on, without giving a place. His caret must have gone along to the line's new
    // place, or “ long.” would stay where the line was.
    bens.type(' long.');
    room.settle();
    const text = 'Ruth came.\nBoaz asks.\nShe gleans. All day long.';
    expect(texts(ann, ben)).toEqual([text, text]);
  },
);

test.each([
  ['- One.\n- ', '\n- Three.'],
  ['1. One.\n2. ', '\n3. Three.'],
  ['One. ', '\nThree.'],
])(
  'who writes in words that others cut behind %j goes on with them where they are put in',
  (above, below) => {
    const [ann, ben] = [joined('Ann'), joined('Ben')];
    open(ann.page.docs.createDoc({ body: `${above}God is${below}` }), ann, ben);
    const [anns, bens] = [ann.page.body, ben.page.body];
    bens.type(' go', `${above}God is`.length);
    room.deliver();
    anns.setSelectionRange(above.length, `${above}God is go`.length);
    anns.type('');
    // One letter is written while the cut is on its way, the next while the words are being put in
    // again. For the first list the end is “- One.”, an empty “- ”, and then “- Three. God is good
    // to all.”: the words go along and the marks stay.
    bens.type('o');
    room.deliver();
    bens.type('d');
    anns.type(' God is go', anns.value.length);
    room.deliver();
    bens.type(' to all.');
    room.settle();
    const text = `${above}${below} God is good to all.`;
    expect(texts(ann, ben)).toEqual([text, text]);
  },
);

test.each([
  ['2. Two.', ' Ben', '1. One.\n2. Two. Ben adds.\n3. Three.'],
  ['2. Two', ' ', '1. One.\n2. Two adds.\n3. Three.'],
])(
  'who writes on behind %j while others cut that point, and take it back, leaves the numbers whole',
  (point, begun, text) => {
    const [ann, ben] = [joined('Ann'), joined('Ben')];
    open(ann.page.docs.createDoc({ body: `1. One.\n${point}\n3. Three.` }), ann, ben);
    const [anns, bens] = [ann.page.body, ben.page.body];
    const at = '1. One.\n'.length;
    // One more than the point's length, so that the line end goes too and no empty line is left.
    anns.setSelectionRange(at, at + point.length + 1);
    // The cut also counts the points below anew, so the undo has two things to set right: the line
    // itself, and the number of the point that had moved up.
    anns.run((written) => recounted(written, typed(written, '')));
    bens.type(begun, at + point.length);
    anns.press('z');
    room.deliver();
    // The second case has already sent its space, so only the word follows. It tests a caret
    // behind a lone space, which is easily lost when the text around it is put back.
    bens.type(begun === ' ' ? 'adds.' : ' adds.');
    room.settle();
    expect(texts(ann, ben)).toEqual([text, text]);
  },
);

test.each([
  ['up', 'God is good to all.\nOne.\nThree.'],
  ['down', 'One.\nThree.\nGod is good to all.'],
])('a sentence that is written on while others move its line %s at once stays whole', (_, expected) => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'One.\nGod is good\nThree.' }), ann, ben);
  const [anns, bens] = [ann.page.body, ben.page.body];
  bens.type(' to', 'One.\nGod is good'.length);
  room.deliver();
  bens.type(' a');
  const text = expected.replace(' all.', '');
  // The whole text is replaced in one edit, without a moment at which the line is missing. “ to”
  // is known to Ann, while “ a” is still on its way and “ll.” comes after the move, so one
  // sentence meets it in three stages.
  anns.run(() => ({ text, caret: caretAt(text.indexOf('God')) }));
  room.deliver();
  bens.type('ll.');
  room.settle();
  expect(texts(ann, ben)).toEqual([expected, expected]);
});

test.each(['', '\n'])(
  'whoever writes on while others cut their line, and take that back, has one sentence: %j',
  (below) => {
    const [ann, ben] = [joined('Ann'), joined('Ben')];
    open(ann.page.docs.createDoc({ body: `Ruth came.\nShe\n${below}Boaz asks.` }), ann, ben);
    const [anns, bens] = [ann.page.body, ben.page.body];
    bens.type(' gl', 'Ruth came.\nShe'.length);
    room.deliver();
    // Cuts “She gl” with its line end. “ea” is written before Ben hears of that, “n” while the
    // undo is on its way, and “s.” after it. With an empty line below, it also shows that the
    // right line end comes back.
    anns.setSelectionRange('Ruth came.\n'.length, 'Ruth came.\nShe gl\n'.length);
    anns.type('');
    bens.type('ea');
    room.deliver();
    anns.press('z');
    bens.type('n');
    room.deliver();
    bens.type('s.');
    room.settle();
    const text = `Ruth came.\nShe gleans.\n${below}Boaz asks.`;
    expect(texts(ann, ben)).toEqual([text, text]);
  },
);

test.each(['.', ''])(
  'a sentence stays whole while others move its line, and take that back; the line above ends in %j',
  (end) => {
    const [ann, ben] = [joined('Ann'), joined('Ben')];
    const [above, line] = [`Ruth came${end}`, 'She gleans. Boaz is'];
    open(ann.page.docs.createDoc({ body: `${above}\nNaomi${end}\nShe gleans.\nEnd.` }), ann, ben);
    const [anns, bens] = [ann.page.body, ben.page.body];
    bens.type(' Boaz is', bens.value.indexOf('\nEnd'));
    room.deliver();
    const at = anns.value.indexOf(`\n${line}`);
    anns.setSelectionRange(at, at + `\n${line}`.length);
    anns.type('');
    bens.type(' ');
    room.deliver();
    bens.type('k');
    anns.type(`\n${line}`, above.length);
    room.deliver();
    bens.type('ind.');
    const whole = 'Boaz is kind.';
    // The first text has the line put in at its new place. One undo takes that away but not the
    // cut, so of this line only the sentence that Ben is writing stands, by itself. The next undo
    // takes back the cut, and all is where it began, with Ben's words complete.
    const steps = [
      `${above}\nShe gleans. ${whole}\nNaomi${end}\nEnd.`,
      `${above}\n${whole}\nNaomi${end}\nEnd.`,
      `${above}\nNaomi${end}\nShe gleans. ${whole}\nEnd.`,
    ];
    for (const text of steps) {
      room.settle();
      expect(texts(ann, ben)).toEqual([text, text]);
      anns.press('z');
    }
  },
);

// The last two columns say what stands alone after the cut and what the line reads once it is put
// in. In the last row the words begin with a line end. They are therefore a line of their own from
// the outset, and stay behind when the line above them moves.
test.each([
  ['amid a line', 'very ', 'God is ', ['very', 'God is very good.']],
  ['at the beginning of a line', 'Now ', '', ['Now ', 'Now God is good.']],
  ['behind a line', ' Always.', 'God is good.', ['Always.', 'God is good. Always.']],
  ['below a line', '\nAlways.', 'God is good.', ['Always.', 'God is good.']],
])(
  'what is written %s that others cut has a line of its own, and goes along when they put that in',
  (_, words, before, [alone, moved]) => {
    const [ann, ben] = [joined('Ann'), joined('Ben')];
    open(ann.page.docs.createDoc({ body: 'One.\nGod is good.\nEnd.' }), ann, ben);
    const [anns, bens] = [ann.page.body, ben.page.body];
    bens.type(words, 'One.\n'.length + before.length);
    anns.setSelectionRange('One.\n'.length, 'One.\nGod is good.\n'.length);
    anns.type('');
    room.settle();
    expect(texts(ann, ben)).toEqual(Array(2).fill(`One.\n${alone}\nEnd.`));
    anns.type('\nGod is good.', anns.value.length);
    room.settle();
    // For “very ” the text ends as “One.”, “End.”, “God is very good.” For “\nAlways.” it ends as
    // “One.”, “Always.”, “End.”, “God is good.”, and this adds that line which has stayed.
    const rest = words.startsWith('\n') ? `${alone}\n` : '';
    expect(texts(ann, ben)).toEqual(Array(2).fill(`One.\n${rest}End.\n${moved}`));
  },
);

test.each(['', 'The law ', 'The law was given by Moses.'])(
  'who goes on behind “%s” in a line that others have just cut has one sentence, also where they take that back',
  (before) => {
    const [ann, ben] = [joined('Ann'), joined('Ben')];
    const [law, rest] = ['The law was given by Moses.', 'The law was given by Moses.'.slice(before.length)];
    open(ann.page.docs.createDoc({ body: `Grace.\n${law}\nTruth.` }), ann, ben);
    const [anns, bens] = [ann.page.body, ben.page.body];
    bens.type('So', 'Grace.\n'.length + before.length);
    room.deliver();
    // Read from Ann's field after the delivery, so it includes Ben's “So” and its length is right
    // in all three cases. The line end is added to it below.
    const line = anns.value.split('\n')[1] ?? '';
    anns.setSelectionRange('Grace.\n'.length, 'Grace.\n'.length + line.length + 1);
    anns.type('');
    room.deliver();
    bens.type('o');
    room.deliver();
    anns.press('z');
    room.settle();
    // With “The law ” before, the line ends as “The law Soowas given by Moses.” The third letter
    // came after the cut, and the undo must neither leave it in a line apart nor bring “So” back
    // twice.
    expect(texts(ann, ben)).toEqual(Array(2).fill(`Grace.\n${before}Soo${rest}\nTruth.`));
  },
);

test('what came to a line since others had selected it goes along when they move that', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'Grace.\nThe law\nTruth.' }), ann, ben);
  const [anns, bens] = [ann.page.body, ben.page.body];
  // Selected before Ben's words arrive at its very end. Ann deletes without selecting anew, so her
  // selection doesn't show whether “ came by Mo” belongs to it.
  anns.setSelectionRange('Grace.\n'.length, 'Grace.\nThe law'.length);
  bens.type(' came by Mo', 'Grace.\nThe law'.length);
  room.deliver();
  anns.type('');
  room.deliver();
  // Ann puts in only “The law”, as she had selected it. Ben's words must follow it to the new
  // line, and “ses.” must follow them, while the old line stays empty.
  anns.type('\nThe law', anns.value.length);
  room.deliver();
  bens.type('ses.');
  room.settle();
  expect(texts(ann, ben)).toEqual(Array(2).fill('Grace.\n\nTruth.\nThe law came by Moses.'));
});

test.each([true, false])(
  'who writes in a sentence that others make bold goes on there; these have heard of it: %s',
  (isHeard) => {
    const [ann, ben] = [joined('Ann'), joined('Ben')];
    open(ann.page.docs.createDoc({ body: '- Ruth is here.\n- Boaz.' }), ann, ben);
    const [anns, bens] = [ann.page.body, ben.page.body];
    bens.type(' the Moab', '- Ruth'.length);
    // If Ann has heard of “ the Moab”, her selection covers it. Otherwise it reaches her within
    // the bold words, together with her own change being on its way to Ben.
    if (isHeard) room.deliver();
    anns.setSelectionRange('- '.length, anns.value.indexOf('\n'));
    anns.run(FORMATS.bold);
    room.deliver();
    bens.type('ite');
    room.settle();
    expect(texts(ann, ben)).toEqual(Array(2).fill('- **Ruth the Moabite is here.**\n- Boaz.'));
    // Takes back the marks alone. Ben's word, which he finished between them, stays.
    anns.press('z');
    room.settle();
    expect(texts(ann, ben)).toEqual(Array(2).fill('- Ruth the Moabite is here.\n- Boaz.'));
  },
);

test.each([0, 1, 3])(
  'two who begin in one empty line have a line each, the one %i letters later',
  (later) => {
    const [ann, ben] = [joined('Ann'), joined('Ben')];
    open(ann.page.docs.createDoc({ body: '' }), ann, ben);
    const [anns, bens] = [ann.page.body, ben.page.body];
    anns.type('Head.\n');
    room.settle();
    bens.setSelectionRange(bens.value.length, bens.value.length);
    const [first, second] = ['The oil is here.', 'So are we all.'];
    // The longest case needs 17 steps: 14 letters that begin 3 steps late. Each sentence simply
    // stops when its letters run out.
    for (let step = 0; step < 20; step++) {
      if (first[step]) anns.type(first[step] ?? '');
      if (step >= later && second[step - later]) bens.type(second[step - later] ?? '');
      room.deliver();
    }
    room.settle();
    expect(bens.value).toBe(anns.value);
    // Either line may come first, so the lines are sorted. With their letters mixed, or both in
    // one line, this fails.
    expect(anns.value.split('\n').sort()).toEqual(['Head.', second, first]);
  },
);

test('who waits behind the last line stays there when its writer begins the next', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: '' }), ann, ben);
  const [anns, bens] = [ann.page.body, ben.page.body];
  anns.type('The lamp burns all night.');
  room.settle();
  bens.setSelectionRange(bens.value.length, bens.value.length);
  // Here the writer goes on with a line end. A caret that follows a growing sentence, as
  // elsewhere, must not be taken along into the new line.
  for (const letter of '\nThe oil') {
    anns.type(letter);
    room.deliver();
  }
  bens.type(' So do we.');
  room.settle();
  expect(texts(ann, ben)).toEqual(Array(2).fill('The lamp burns all night. So do we.\nThe oil'));
});

test('whoever writes where their last words were cut, and deleted by others, is heard by all', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'Grace.\nThe law came.\nTruth.' }), ann, ben);
  const [anns, bens] = [ann.page.body, ben.page.body];
  bens.type('gladly ', 'Grace.\nThe law '.length);
  anns.setSelectionRange('Grace.\n'.length, 'Grace.\nThe law came.\n'.length);
  anns.type('');
  room.settle();
  // After the cut Ben's “gladly ” was left alone in the line, and Ann deletes that as well. His
  // last words are then gone from both the old place and the line that she puts in, so nothing of
  // them can guide what he writes next.
  anns.setSelectionRange('Grace.\n'.length, 'Grace.\ngladly '.length);
  anns.type('');
  anns.type('\nThe law came.', anns.value.length);
  room.settle();
  bens.type('soon ', bens.value.indexOf('came'));
  room.settle();
  // Only the end is laid down. What remains above “Truth.” is left open.
  expect(texts(ann, ben)).toEqual(Array(2).fill(expect.stringMatching(/\nTruth\.\nThe law soon came\.$/)));
});

test('who writes in a line without a connection has it where others have put it meanwhile, and can take it back there', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: '' }), ann, ben);
  const [anns, bens] = [ann.page.body, ben.page.body];
  anns.type('One.\nGod is good.\nEnd.');
  room.settle();
  ben.loseChannel();
  // Losing the channel doesn't tell the page; this event does. Ben writes knowing that he is
  // alone.
  ben.page.events.emit('status', { state: 'error', code: 'ABC234' });
  bens.type(' Always.', 'One.\nGod is good.'.length);
  anns.setSelectionRange('One.\n'.length, 'One.\nGod is good.\n'.length);
  anns.type('');
  anns.type('\nGod is good.', anns.value.length);
  ben.join();
  room.settle();
  expect(texts(ann, ben)).toEqual(Array(2).fill('One.\nEnd.\nGod is good. Always.'));
  // The undo has to find his words in the line's new place, although he wrote them in the old one.
  bens.press('z');
  room.settle();
  expect(texts(ann, ben)).toEqual(Array(2).fill('One.\nEnd.\nGod is good.'));
});

test.each([false, true])(
  'a word stays corrected though others move its line, or take that back; they hadn’t heard of it: %s',
  (isOnItsWay) => {
    const [ann, ben] = [joined('Ann'), joined('Ben')];
    open(ann.page.docs.createDoc({ body: 'One.\nThe law came by Moses.\nEnd.' }), ann, ben);
    const [anns, bens] = [ann.page.body, ben.page.body];
    // The first letter replaces the selected word and the others follow it, as when somebody types
    // over it. The place is looked up each time because the line may have moved.
    const correct = () => {
      const at = bens.value.indexOf('Moses');
      bens.setSelectionRange(at, at + 'Moses'.length);
      for (const letter of 'God') bens.type(letter);
    };
    if (isOnItsWay) correct();
    anns.setSelectionRange('One.\n'.length, 'One.\nThe law came by Moses.\n'.length);
    anns.type('');
    // Ann puts in the line with “Moses” as she knew it. Where Ben's correction was on its way, it
    // has to be carried over to this copy, or the old word would come back.
    anns.type('\nThe law came by Moses.', anns.value.length);
    room.settle();
    if (!isOnItsWay) correct();
    room.settle();
    expect(texts(ann, ben)).toEqual(Array(2).fill('One.\nEnd.\nThe law came by God.'));
    // The first undo takes away the line that was put in, the second restores the cut one. “God”
    // must survive both, though Ann's own steps knew nothing but “Moses” in one of the cases.
    for (let count = 0; count < 2; count++) {
      anns.press('z');
      room.settle();
    }
    expect(texts(ann, ben)).toEqual(Array(2).fill('One.\nThe law came by God.\nEnd.'));
  },
);

test('a line that others empty while somebody writes there has its end again when they take that back', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'Ruth came.\nShe\nEnd.' }), ann, ben);
  const [anns, bens] = [ann.page.body, ben.page.body];
  const at = 'Ruth came.\n'.length;
  bens.type(' gleans', at + 'She'.length);
  room.deliver();
  // Without the line end this time: an empty line stays behind, and Ben goes on writing from
  // there.
  anns.setSelectionRange(at, at + 'She gleans'.length);
  anns.type('');
  bens.type(' ');
  room.deliver();
  bens.type('all');
  anns.type('\nShe gleans', anns.value.length);
  room.deliver();
  bens.type(' day.');
  room.settle();
  expect(texts(ann, ben)).toEqual(Array(2).fill('Ruth came.\n\nEnd.\nShe gleans all day.'));
  // Two steps again, for the putting in and the cut. Afterwards there must be neither an empty
  // line left over nor “End.” joined to the sentence.
  for (let count = 0; count < 2; count++) {
    anns.press('z');
    room.settle();
  }
  expect(texts(ann, ben)).toEqual(Array(2).fill('Ruth came.\nShe gleans all day.\nEnd.'));
});

test('what was typed while others cut the words of its line keeps their beginning there', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'Ruth came.\n\nBoaz asks.' }), ann, ben);
  const [anns, bens] = [ann.page.body, ben.page.body];
  bens.type('She gl', 'Ruth came.\n'.length);
  room.deliver();
  anns.setSelectionRange('Ruth came.\n'.length, 'Ruth came.\nShe gl'.length);
  anns.type('');
  // Ann never puts the words back. Left as they are, Ben's letters would read “eans.”, so the
  // deleted beginning of his word has to return in the same line.
  bens.type('ea');
  room.deliver();
  bens.type('ns.');
  room.settle();
  const text = 'Ruth came.\nShe gleans.\nBoaz asks.';
  expect(texts(ann, ben)).toEqual([text, text]);
});

test('who goes on with a sentence that others have cut writes it where that was, without the next one, until both are back', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const paragraph = 'He prunes the branch. We do He loves it.';
  open(ann.page.docs.createDoc({ body: `One.\n\n${paragraph.replace(' do', '')}\n\nTwo.` }), ann, ben);
  // The six characters of “One.” and the empty line, and 24 up to “We”, make 30. So Ben is in the
  // middle sentence of three.
  ben.page.body.type(' do', 30);
  room.deliver();
  ann.page.body.setSelectionRange(6, 6 + paragraph.length);
  ann.page.body.type('');
  room.deliver();
  for (const letter of ' not ') ben.page.body.type(letter);
  room.settle();
  // Only the sentence that Ben is writing comes back, without the one before and the one after it.
  // Once the paragraph is put in below, his words join it there and this place is empty again.
  expect(texts(ann, ben)).toEqual(Array(2).fill('One.\n\nWe do not \n\nTwo.'));
  ann.page.body.type(`\n${paragraph}`, ann.page.body.value.length);
  room.settle();
  ben.page.body.type('know.');
  room.settle();
  const whole = 'One.\n\n\n\nTwo.\nHe prunes the branch. We do not know. He loves it.';
  expect(texts(ann, ben)).toEqual([whole, whole]);
});

test('undo takes back one’s own words alone, after a peer has typed among them', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'Grace' }), ann, ben);
  const field = ann.page.body;
  field.type(' and peace', 5);
  room.deliver();
  ben.page.body.type('Amazing ', 0);
  // “Amazing Grace and ” has 18 letters, so Ben's word lands amid what Ann wrote.
  ben.page.body.type('true ', 18);
  room.deliver();
  expect(field.value).toBe('Amazing Grace and true peace');
  field.press('z');
  room.deliver();
  // Taking away no more than Ann's letters would leave “Amazing Gracetrue ”. The space has to be
  // put in front of the remaining word, and the redo must bring back the exact text all the same.
  expect(texts(ann, ben)).toEqual(['Amazing Grace true', 'Amazing Grace true']);
  field.press('y');
  room.deliver();
  expect(texts(ann, ben)).toEqual(['Amazing Grace and true peace', 'Amazing Grace and true peace']);
});

test('undo takes back a sentence also where a peer has just put a word into it', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'Top' }), ann, ben);
  ann.page.body.type('\n', 3);
  ann.page.body.type('The Lord is my shepherd');
  room.deliver();
  for (const letter of ' own') ben.page.body.type(letter, ben.page.body.value.indexOf(' shepherd'));
  room.deliver();
  // The line end and the sentence were typed separately, so they are two steps. The first undo
  // removes the sentence around “ own”, the second the line end, and the word stays both times.
  for (const left of ['Top\n own', 'Top own']) {
    ann.page.body.press('z');
    room.deliver();
    expect(texts(ann, ben)).toEqual([left, left]);
  }
});

test('undo in a list keeps its numbers in order, also where a peer has added an item since', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: '1. Faith\n2. Hope\n3. Charity' }), ann, ben);
  for (const [{ page }, word] of [
    [ann, 'Faith'],
    [ben, 'Hope'],
  ] as const) {
    const at = page.body.value.indexOf(word) + word.length;
    page.body.setSelectionRange(at, at);
    page.body.run(enter);
    room.deliver();
  }
  expect(texts(ann)).toEqual(['1. Faith\n2. \n3. Hope\n4. \n5. Charity']);
  ann.page.body.press('z');
  room.deliver();
  // Ann's empty point goes and Ben's becomes the third where it was the fourth. The numbers are
  // therefore counted anew and not just set back to what they were before her step.
  expect(texts(ann, ben)).toEqual(Array(2).fill('1. Faith\n2. Hope\n3. \n4. Charity'));
  ann.page.body.press('y');
  room.deliver();
  expect(texts(ann, ben)).toEqual(Array(2).fill('1. Faith\n2. \n3. Hope\n4. \n5. Charity'));
});

// Lists of 11 have numbers of two digits in them from the start, where a number takes more room
// than in a list of four.
test.each([
  [4, ''],
  [11, ''],
  [4, '\n'],
  [4, '\nWhat it means.\n'],
])(
  'two who add points at once to a list of %d have its numbers in order, also with "%s" between',
  (count, between) => {
    const [ann, ben] = [joined('Ann'), joined('Ben')];
    const points = Array.from({ length: count }, (_, index) => `${index + 1}. Point`);
    open(ann.page.docs.createDoc({ body: points.join(`\n${between}`) }), ann, ben);
    const add = ({ page }: Peer, item: number, words: string) => {
      // Finds the line of the given numbered point, counting only lines that begin with a digit,
      // so that whatever stands between the points is passed over.
      const at = [...page.body.value.matchAll(/^\d.*$/gm)].slice(0, item).at(-1);
      const end = (at?.index ?? 0) + (at?.[0].length ?? 0);
      page.body.setSelectionRange(end, end);
      page.body.run(enter);
      page.body.type(words);
    };
    add(ann, 1, 'Ann’s');
    add(ben, 2, 'Ben’s');
    // Ann's second point is by now her own “Ann’s”, so “Hers” goes in below that, while Ben, who
    // has heard nothing, adds below the original second.
    add(ann, 2, 'Hers');
    room.settle();
    const lines = texts(ann)[0]?.match(/^\d.*/gm) ?? [];
    expect(
      lines.map((line) => Number.parseInt(line, 10)),
      texts(ann)[0],
    ).toEqual(lines.map((_, index) => index + 1));
    // All three additions must be there: right numbers alone would also fit a list that had lost
    // one.
    expect(lines).toHaveLength(count + 3);
    expect(texts(ben)).toEqual(texts(ann));
  },
);

test('undo and redo lead back to what was selected, wherever others have moved that meanwhile', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: '- one\n- two\n- three' }), ann, ben);
  const field = ann.page.body;
  const isSelected = () => field.value.slice(field.selectionStart, field.selectionEnd);
  field.setSelectionRange(6, 12);
  field.type('');
  field.type('\t', 6);
  field.type('!', field.value.length);
  ben.page.body.type('Ruth\n', 0);
  room.deliver();
  const places = ['z', 'z', 'z', 'y', 'y'].map((key) => {
    field.press(key);
    // Shows the text up to the selection, then “^”, what is selected, and “|”. In the third place
    // the deleted line is back and selected as it was before, five characters further on because
    // of Ben's “Ruth” and its line end.
    return `${field.value.slice(0, field.selectionStart)}^${isSelected()}|`;
  });
  expect(places).toEqual([
    'Ruth\n- one\n\t- three^|',
    'Ruth\n- one\n^|',
    'Ruth\n- one\n^- two\n|',
    'Ruth\n- one\n^|',
    'Ruth\n- one\n\t^|',
  ]);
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
  // Replaces the half-made accent by its old offsets. They are right only because Ann's word
  // hasn't been let into the field; had it been, this would hit other letters.
  field.setSelectionRange(3, 4);
  field.type('ú');
  field.dispatchEvent(new Event('compositionend'));
  field.type('s');
  room.deliver();
  expect(texts(ann, ben)).toEqual(['Señor Jesús', 'Señor Jesús']);
});

test("a peer's typing waits while a line is dragged, also where the browser doesn't tell of the end", () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'Grace.\nTruth.' }), ann, ben);
  const field = ben.page.body;
  field.dispatchEvent(new Event('dragstart'));
  ann.page.body.type(' came', 5);
  room.deliver();
  vi.advanceTimersByTime(900);
  // A sign that the drag goes on. 1800 ms after its beginning, but only 900 after this sign, the
  // text still waits.
  field.dispatchEvent(new Event('drag'));
  vi.advanceTimersByTime(900);
  expect(field.value).toBe('Grace.\nTruth.');
  field.type(' So be it.', field.value.length);
  // No end of the drag is ever reported. One second after its last sign Ann's word is in, and what
  // Ben typed during the wait is kept.
  vi.advanceTimersByTime(100);
  room.deliver();
  expect(texts(ann, ben)).toEqual(Array(2).fill('Grace came.\nTruth. So be it.'));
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
    // Both must have lost the removed document and hold the two new ones. Ben had the removed one
    // open, so his page also closes it, and just once.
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
  // Throws away what is on its way to Cy, so that Ben's “!” never reaches him that way. The
  // reference that follows meets a page which lacks something.
  cy.line.waiting = [];
  ben.page.docs.addRef('Psalm 1');
  room.sent.length = 0;
  // The peers hear in turns, so that an answer can call forth another. A hundred rounds would show
  // any two that keep on answering each other.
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
  // Only these 8 letters are new to the others, so what goes out when all return has to stay far
  // below the 150,000 letters that everybody already has.
  ben.page.body.type('Amazing ', 0);
  room.sent.length = 0;
  for (const peer of [ann, ben, cy, mal]) peer.join();
  room.settle();
  expect(texts(ann, cy).map((text) => text.slice(0, 13))).toEqual(['Amazing Grace', 'Amazing Grace']);
  expect(JSON.stringify(room.sent).length).toBeLessThan(50_000);
  // One full answer to each request would come to more than 6,000,000 characters. The bound allows
  // for a few answers, not for 40.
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
  // Ann is still connected, so her words count as gone out even though Ben can't hear them. Only
  // Ben has something that the others lack.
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
  // Joined, but nothing has been delivered yet. Were the mark taken away on joining, a second
  // outage at this moment would hide that “!” has never gone out.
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
  // Two quiet minutes put everything written earlier far back, so that only what comes next can be
  // in doubt.
  vi.advanceTimersByTime(120_000);
  ben.page.body.type('!', 5);
  // The “!” is lost on the way while Ben's page still believes itself connected. When it learns of
  // the outage, it must count such recent words as not arrived.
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
  // “ and” is lost for Ben. The next words are anchored to it in Yjs and can't be placed without
  // it, so he has to notice the gap and get the missing part.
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
  // Ann edits at both ends after leaving. Taken as one change from the first difference to the
  // last, her edit would replace the middle as well, and with it Ben's “ this letter”.
  ann.page.body.type('free ', 11);
  ann.page.body.type(', Timothy', ann.page.body.value.length - 1);
  ben.page.body.type(' this letter', 27);
  ann.join();
  open(id, ann);
  const whole = 'Grace is a free gift. Paul wrote this letter from prison. Come in winter, Timothy.';
  expect(texts(ann, ben)).toEqual([whole, whole]);
});

test('a point that somebody adds alone is counted with those that others add meanwhile', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const id = ann.page.docs.createDoc({ body: '1. Song\n2. Prayer\n3. Reading\n4. Blessing' });
  open(id, ann, ben);
  ann.leave();
  for (const [{ page }, line] of [
    [ann, '3. Reading'],
    [ben, '1. Song'],
  ] as const) {
    const end = page.body.value.indexOf(line) + line.length;
    page.body.setSelectionRange(end, end);
    page.body.run(enter);
    page.body.type('Silence');
  }
  ann.join();
  open(id, ann);
  // Ann's point was the fourth when she wrote it, and becomes the fifth through Ben's. Both points
  // are called “Silence” and both must stay.
  const whole = '1. Song\n2. Silence\n3. Prayer\n4. Reading\n5. Silence\n6. Blessing';
  expect(texts(ann, ben)).toEqual([whole, whole]);
});

test('a list that two change during an outage has its numbers in order afterwards, and none without its point', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const id = ann.page.docs.createDoc({ body: '1. Read\n2. Pray\n3. Sing\n4. Eat' });
  open(id, ann, ben);
  ben.loseChannel();
  const [anns, bens] = [ann.page.body, ben.page.body];
  for (const [before, point] of [
    ['Read', 'Ask'],
    ['Eat', 'Go home'],
  ] as const) {
    const end = anns.value.indexOf(before) + before.length;
    anns.setSelectionRange(end, end);
    anns.run(enter);
    for (const letter of point) anns.type(letter);
  }
  bens.setSelectionRange('1. Read\n2. Pray\n3. Sing\n'.length, bens.value.length);
  // Taken before the cut, while the words are still selected. Ben thus moves the last point to the
  // top during the outage.
  const { words, was } = copyOut(
    { text: bens.value, caret: { anchor: bens.selectionStart, focus: bens.selectionEnd } },
    true,
  );
  bens.run(cut);
  bens.setSelectionRange(0, 0);
  bens.run((written) => putIn(written, words, was));
  vi.advanceTimersByTime(30_000);
  ben.join();
  room.settle();
  // “Go home” was added below “Eat”, which Ben has moved away. It stays at the end with a number
  // of its own, and no bare number marks where “Eat” was.
  const whole = '1. Eat\n2. Read\n3. Ask\n4. Pray\n5. Sing\n6. Go home';
  expect(texts(ann, ben)).toEqual([whole, whole]);
});

test('a point that somebody moves below another stays in a line of its own where that is moved meanwhile', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: '- Read\n- Pray\n\nAmen.\n- Sing\n- Eat' }), ann, ben);
  /** Cuts a point's words, and puts them in a new line. The one that this has left goes then. */
  function move({ body }: Peer['page'], words: string, below: string): void {
    const at = body.value.indexOf(words);
    body.setSelectionRange(at, at + words.length);
    let left: ReturnType<typeof cut>['left'];
    body.run((written) => {
      const made = cut(written);
      // Kept for the last step, which has to know which line the cut has emptied.
      left = made.left;
      return made;
    });
    const end = body.value.indexOf(below) + below.length;
    body.setSelectionRange(end, end);
    body.run(enter, '\n');
    // The emptied line goes in the same edit that puts the words in. Ben's “Eat” thus comes below
    // “Read” while Ann, not having heard of it, moves “Read” below “Amen.”; “Eat” then keeps its
    // own point at the top.
    body.run((written) => putIn(left ? withoutLineLeft(written, left) : written, words));
  }
  ben.loseChannel();
  move(ben.page, 'Eat', 'Read');
  ben.join();
  move(ann.page, 'Read', 'Amen.');
  room.settle();
  expect(texts(ann, ben)).toEqual(Array(2).fill('- Eat\n- Pray\n\nAmen.\nRead\n- Sing'));
});

test('a list that two change during each of several outages is counted once', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  const id = ann.page.docs.createDoc({ body: '1. Read\n2. Pray\n3. Sing\n4. Eat' });
  open(id, ann, ben);
  const add = ({ body }: Peer['page'], before: string, point: string) => {
    const end = body.value.indexOf(before) + before.length;
    body.setSelectionRange(end, end);
    body.run(enter);
    for (const letter of point) body.type(letter);
  };
  for (const [anns, bens] of [
    ['Ask', 'Wait'],
    ['Thank', 'Rest'],
  ] as const) {
    ben.loseChannel();
    add(ben.page, 'Pray', bens);
    add(ann.page, 'Read', anns);
    room.settle();
    // The page hasn't noticed it before.
    ben.page.events.emit('status', { state: 'error', code: 'ABC234' });
    ben.join();
    room.settle();
  }
  const points = 'Read Thank Ask Pray Rest Wait Sing Eat'.split(' ');
  const whole = points.map((point, index) => `${index + 1}. ${point}`).join('\n');
  expect(texts(ann, ben)).toEqual([whole, whole]);
});

test('who writes more than the others would take in is told, and the text stays one', () => {
  const [ann, ben] = [joined('Ann'), joined('Ben')];
  open(ann.page.docs.createDoc({ body: 'Grace' }), ann, ben);
  const told = vi.fn();
  ann.page.docs.on('toast', told);
  ann.page.body.type('x'.repeat(210_000), 5);
  expect(told).toHaveBeenCalledOnce();
  // Offset 5 is the end of “Grace” again: the text that was too long has been refused as a whole,
  // for its writer too. Keeping it on one side only would part the two for good.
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
    // Neither window is in the session here. The second was never joined at all, and both open
    // what the device has kept.
    const right = room.addPeer('Ann', { device: left });
    for (const { page } of [left, right]) page.docs.openKept('ABC234');
    open(id, left, right);
    left.page.body.type('free ', 11);
    right.page.body.type(', Timothy', 31);
    // These pauses let each window's words reach the device before the other writes again. Then
    // each has to take in what the other has stored and not write over it.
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
      // Of 16 deeds seven write, and the others reload, lose the channel, leave, open what is
      // kept, join or hear. Unlike in the test with three peers, writing needs no session, only
      // the document.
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
      // Up to 2.5 seconds, so that sometimes a window has stored its words before the next step
      // and sometimes not.
      vi.advanceTimersByTime(random(2500));
    }
    // Everybody comes back twice, settling each time. What the last one brings in the first round
    // is then there for those who returned before.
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
  // Six seconds of typing without a gap of more than 300 ms. If saving waited for a longer pause,
  // nothing would be stored; here at most the last four letters may be missing.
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
  // The 40 documents each of Ben and Cara can come only from Ann now. A limit on what is taken
  // from one person must leave room for those of others that they pass on.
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
  // Nobody who was there at the removal is left in the session. Cy comes first, with a device that
  // still has the document, so what Ann's device remembers of the removal has to prevail when she
  // follows.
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
  // No time has passed since the “!”, so leaving itself must have stored it, under the code of the
  // session just left.
  expect(JSON.parse(ann.stored.get('ABC234') ?? '')).toMatchObject({
    activeId: id,
    docs: [{ id, body: 'Grace!' }],
  });
  room.deliver();
  ann.page.body.type('Amazing ', 0);
  ann.page.docs.setTitle('Hymn');
  // Ben's offset counts the “!”, which has been delivered. Ann's later words and title are written
  // after she left, and he knows nothing of them.
  ben.page.body.type(' How sweet', 6);

  ann.join('OTHER2');
  // What was written after the end belongs to the first session and mustn't show up in this one.
  // It joins in when she returns to the first below.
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
  // Has entries that aren't documents beside the real one; Ben's has a state that can't be used.
  // Both peers therefore begin from the bare text, and two equal beginnings must not add up to
  // “GraceGrace”.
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
  // The match above would pass even if Ben's entry had a gift, because it compares only the named
  // fields. This looks through everything that was sent and all that he lists.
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
  // Five letters, but one message: the whole text goes out after the pause and not with every
  // letter.
  expect(room.sent.filter(({ event }) => event === 'doc_body')).toHaveLength(1);
  ben.page.events.emit('bus', {
    event: 'doc_body',
    data: { id, body: 'older', ts: 1 },
    fromUserId: 'Ann',
    fromKey: 'Ann',
    isVouchedFor: true,
  });
  // The line end was turned into a plain “\n” on import, which makes the text 8 letters long and
  // the offset of the “!” below right.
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
  // The title goes its own way and has arrived. Ben's body is live already and began from “Grace”,
  // so he stays with that for now.
  expect([ben.page.title.value, ben.page.body.value]).toEqual(['Greeting', 'Grace']);
  // Ann's live document has to begin from the announced “Grace” as well, with “ and peace” as an
  // edit upon it. Beginning from her present text would give the peers two separate beginnings.
  ann.getLibrary();
  room.settle();
  expect(texts(ann, ben)).toEqual(['Grace and peace', 'Grace and peace']);
});

test('nothing that a peer sends breaks the documents, and a locked note stays out of them', () => {
  const ann = joined('Ann');
  // A failure that is caught and only logged would otherwise go unseen.
  const failures = vi.spyOn(console, 'error');
  const id = ann.page.docs.createDoc({ body: 'Grace' });
  // The ids are names that plain objects already have, which would go wrong in a lookup by
  // property. The other entries have values of the wrong kind, a title of a million letters, and
  // updates that can't be read.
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
  // Checked after a reload, so the odd ids have also been through storing and reading. The
  // document named “toString” that was to be removed never existed, and that changes nothing.
  expect(ann.page.docs.list().map((doc) => doc.id)).toEqual([id, '__proto__', 'constructor']);
  expect(ann.page.docs.snapshot(id)).toMatchObject({ title: 'Untitled note', body: 'Grace', refs: [] });
  expect(ann.page.docs.snapshot('constructor')?.title).toHaveLength(300);
  expect(failures).not.toHaveBeenCalled();
});
