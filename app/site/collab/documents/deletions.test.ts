/*
 * Runs the two deletion watchers against a real Yjs text, with the builder, its snapshots and its
 * notices replaced by stubs on `window`. `share` opens the text for Ann and starts both watchers.
 * Each writer has a page that first catches up with hers, then writes and sends back the
 * difference. What the watchers do lands in `kept` and `notices`, which are emptied before each
 * test. Time is faked, so pauses pass only when a test advances them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as Y from 'yjs';
import { plainText } from '../../builder/core/rich-text/plain';
import type { Doc, Snapshot } from '../../builder/core/types';
import { tellAll } from '../../lib/basics/listeners';
import { keepWhatOthersDelete, tellWhatOthersEmpty } from './deletions';
import type { Documents, DocumentsListener, LiveDocument } from './documents';
import { createLiveText } from './text/live-text';

let kept: Snapshot[] = [];
let notices: string[] = [];
beforeEach(() => {
  vi.useFakeTimers();
  kept = [];
  notices = [];
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

const texts = () =>
  kept.map(({ doc }) => (doc as Doc).sections.map(({ notes }) => plainText(notes)).join('|'));

/** Ann's sermon as her page and others' know it. What they write reaches her at once. */
function share(...notes: string[]) {
  const sections = notes.map((text, index) => ({
    id: `s${index}`,
    type: '',
    title: '',
    notes: text,
    verses: [],
  }));
  const textOf = (userId: string) => createLiveText(Y, { id: 'row', sections }, userId, 'ann');
  const ann = textOf('ann');
  // The id must be that of the stubbed builder's document, for `keep` looks it up there before it
  // stores a snapshot.
  const document = { ...ann, id: 'd', title: 'Vine' } as unknown as LiveDocument;
  const listeners: DocumentsListener[] = [];
  const tell: DocumentsListener = (...news) => tellAll(listeners, ...news);
  ann.listen({ onWritten() {}, onHeads() {}, onChange: (...news) => tell(document, ...news) });
  const onChange = (listener: DocumentsListener) => {
    listeners.push(listener);
    return () => {};
  };
  // A snapshot with a known id replaces the old one, and the newest stands first. `keep` relies on
  // that order when it thins out the middle of the list.
  const push = (_: string, doc: Doc, name: string, id: string) => {
    kept = [{ id, ts: Date.now(), name, auto: false, doc }, ...kept.filter((one) => one.id !== id)];
  };
  const remove = (_: string, id: string) => {
    kept = kept.filter((one) => one.id !== id);
  };
  // `docs` goes on giving the opening sections, so later words in a snapshot can only come from
  // what the watcher remembered. With no document open, the notice takes the plain `toast` way.
  vi.stubGlobal('window', {
    BX_App: { docs: () => [{ id: 'd', sections }], doc: () => undefined },
    Hub: { toast: (notice: string) => notices.push(notice) },
    BX_Snapshots: { push, remove, forDoc: () => kept },
  });
  for (const watch of [keepWhatOthersDelete, tellWhatOthersEmpty])
    watch({ onChange } as unknown as Documents, document);
  const others = new Map<string, ReturnType<typeof textOf>>();
  /** Somebody makes this of the sections. */
  function write(by: string, ...texts: string[]): void {
    const page = by === 'here' ? ann : (others.get(by) ?? textOf(by));
    others.set(by, page);
    // Without catching up first, a page would write over an older state and not over what Ann
    // sees.
    page.apply({ update: ann.allSince(page.known()), by: 'ann' });
    // Sections beyond the given texts stay as they are.
    for (const [index, text] of texts.entries()) page.writePlain(`s${index}`, text);
    if (page !== ann) ann.apply({ update: page.since(ann.known()), by });
  }
  return {
    write,
    /** The same, and some time goes by. */
    change(by: string, ...texts: string[]): void {
      write(by, ...texts);
      vi.advanceTimersByTime(1500);
    },
  };
}

test('what others delete is kept, once, and however slowly they do it', () => {
  const text = 'I am the vine, ye are the branches';
  const { change } = share(text);
  for (const notes of [`${text}: ab`, `${text}: abide`, 'Ye are the branches, I am the vine,', text])
    change('ben', notes);
  expect(texts(), 'some words are changed').toEqual([]);

  const fresh = `${text}. Walnuts from the churchyard tree are not to be trusted.`;
  change('ben', fresh);
  // From 91 letters down to 34 in steps of 3, so the last of the 20 writes leaves exactly `text`.
  for (let length = fresh.length; length >= text.length; length -= 3) change('mal', fresh.slice(0, length));
  expect(texts()).toEqual([fresh]);
  change('mal', '');
  expect(texts(), 'it is there already').toEqual([fresh]);
});

test('what is deleted in all sections at once is one snapshot, and what their owner takes out none', () => {
  const [one, two, three] = [
    'Walnuts are not to be trusted',
    'Barley bends before the wind',
    'Jam tarts were thrown',
  ];
  const { change } = share(one, two, three);
  change('ben', `${one} he`);
  change('ben', one);
  // `here` is the page that the watchers run on, `ann` a second device of hers. Ben's single
  // letters in between must not make her deletions pass for his.
  for (const page of ['here', 'ann']) {
    change(page, '', two);
    change('ben', 'h', `${two} h`);
    change('ben', '', two);
    change(page, one, two);
    change('ben', `${one} h`);
    change('ben', one);
  }
  expect(texts(), `by Ann’s own hand, here or elsewhere`).toEqual([]);
  vi.advanceTimersByTime(200_000);
  change('mal', '', '', '');
  expect(texts()).toEqual([[one, two, three].join('|')]);
});

test('what is deleted again after it has come back is kept again, and each time its owner hears of it', () => {
  const text = 'I am the vine, ye are the branches';
  const { change } = share(text, 'Barley');
  change('dan', '', 'Barley');
  change('here', text, 'Barley bends before the wind');
  for (let length = text.length; length >= 0; length -= 2) change('dan', text.slice(0, length));
  vi.advanceTimersByTime(2000);
  expect(texts()).toEqual([`${text}|Barley bends before the wind`, `${text}|Barley`]);
  const notice = 'Others have emptied a section of “Vine”. Its text is under Snapshots.';
  expect(notices).toEqual([notice, notice]);
  change('here', text.repeat(3), 'Barley');
  // One word is left of 22, and 1 * 10 <= 22 still counts as emptied.
  change('dan', 'Oops');
  vi.advanceTimersByTime(2000);
  // `splice` also takes this notice out, so the length of 2 below shows that no further one came.
  expect(notices.splice(2), 'typed over').toEqual([notice]);
  change('here', '', 'Barley');
  change('dan', 'h');
  change('dan', '');
  vi.advanceTimersByTime(2000);
  expect(notices, 'her own doing').toHaveLength(2);
});

test.each([1, 30])('who is writing in a section hears that others empty it, in %i steps', (steps) => {
  const { write, change } = share('');
  const text = 'Walnuts from the churchyard tree are not to be trusted. '.repeat(20);
  change('here', text);
  for (let step = 1; step <= steps; step++) {
    const left = text.slice(0, text.length * (1 - step / steps));
    write('mal', `${left}${'I write'.slice(0, step - 1)}`);
    // Ann's own typing falls between the deletions, 200 ms apart. It must neither lower the
    // remembered 200 words so far that the loss goes unnoticed, nor lead to a second notice.
    for (const letter of ['x', '']) {
      vi.advanceTimersByTime(200);
      write('here', `${left}${'I write'.slice(0, step)}${letter}`);
    }
  }
  vi.advanceTimersByTime(2000);
  expect(notices).toHaveLength(1);
  for (const words of ['I write on', 'I write on, and on', '']) change('here', words);
  change('mal', 'h');
  change('mal', '');
  expect(notices, 'her own doing').toHaveLength(1);
});

test('whoever deletes on and on pushes out neither the first text nor the latest', () => {
  const { change } = share('');
  const line = (round: number) => Array.from({ length: 9 }, (_, index) => `${round}.${index}`).join(' ');
  for (let round = 0; round < 40; round++) {
    change('ben', line(round));
    vi.advanceTimersByTime(10_000);
    change('mal', '');
  }
  // With 20 earlier snapshots, `slice(10, -9)` picks just the one at index 10. The nine oldest,
  // the ten newest and the one just pushed remain.
  expect(kept.length).toBeLessThanOrEqual(20);
  expect([texts().at(-1), texts()[0]]).toEqual([line(0), line(39)]);
});
