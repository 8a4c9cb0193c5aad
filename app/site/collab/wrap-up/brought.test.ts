import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { titleOf } from '../../builder/core/blocks';
import { openDocs } from '../../builder/core/store/docs';
import type { Doc } from '../../builder/core/types';
import { newStudy } from '../../journey/core/studies';
import { forFriends } from '../../my-library/core/for-friends';
import { importShare } from '../../my-library/sharing/import-share';
import { readable } from '../../notebook/core/envelope';
import { freshNote } from '../../notebook/core/notes';
import type { InboxItem } from '../../shared/friends/types';
import { snapshotOfNote } from '../core/notes-to-read';
import type { CollabResource, CollabSession, CollabTrayItem } from '../core/rows';
import { snapshotOfDoc, snapshotOfStudy } from '../resources/snapshots';
import type { SessionWork } from './collect';
import { keepResearch, NEW_STUDY } from './save';

vi.mock('../../lib/page/load-script', () => ({ loadScript: async () => true }));

let room = 0;
/** What all have written. */
let said = '';
const section = (notes: string) => ({ id: 's', type: 'point', title: '', notes, verses: [] });
const stored = new Map<string, string>();
const read = (key: string) => JSON.parse(stored.get(key) ?? 'null');
const studies = () => read('qv_journey_studies_v1')?.studies ?? [];
const notes = () => read('bible_study_notebook_v1')?.notes ?? [];
const docs = () => Object.values(read('bx_docs_v1') ?? []) as Doc[];

beforeEach(() => {
  vi.useFakeTimers();
  stored.clear();
  room = Number.POSITIVE_INFINITY;
  said = 'Abide.';
  const storage = {
    getItem: (key: string) => stored.get(key) ?? null,
    removeItem: (key: string) => stored.delete(key),
    setItem(key: string, text: string) {
      if (text.length > room) throw new Error('Full');
      stored.set(key, text);
    },
  };
  const text = () => ({ sections: [section(said)], state: said, addTo: (own: unknown) => own });
  vi.stubGlobal('localStorage', storage);
  vi.stubGlobal('document', { readyState: 'complete' });
  const account = { getUser: () => ({ id: 'ben' }), bindSync() {}, getSupabaseClient() {} };
  const page = {
    CloudAccount: account,
    // The window of one test is no other window of the next.
    __qvWindows: Object.assign(new EventTarget(), { postMessage() {} }),
    QvCollabDocuments: { read: async () => text(), has: () => false, beforeSave() {} },
  };
  vi.stubGlobal('window', Object.assign(new EventTarget(), page));
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

const session = { id: 'session', title: 'John 15', started_at: '2026-01-02T19:30:00Z' } as CollabSession;

const row = (type: string, snapshot: object, more: Partial<CollabResource> = {}) =>
  ({
    id: `row_${type}`,
    owner_id: 'ann',
    resource_type: type,
    resource_id: `ann_${type}`,
    title: 'The Vine',
    share_mode: 'readonly',
    snapshot,
    shared_at: '2026-01-02T19:30:00Z',
    ...more,
  }) as CollabResource;

/** The session's research: a thought, and what Ann has brought. */
const workOf = (resource: CollabResource) => {
  const thought = { id: 'pin_1', kind: 'text', label: 'Fruit', payload: {} };
  const brought = {
    id: 'pin_2',
    kind: 'shared_resource',
    ref: 'The Vine',
    added_by: 'ann',
    payload: { resourceId: resource.resource_id },
  };
  return {
    tray: [thought, brought] as unknown as CollabTrayItem[],
    common: resource.share_mode === 'collaborate' ? [resource] : [],
    resources: [resource],
    names: new Map([['ann', 'Ann']]),
  } as SessionWork;
};
const keep = async (work: SessionWork) => {
  const keeping = keepResearch(session, work, NEW_STUDY).catch(({ message }) => message);
  await vi.advanceTimersByTimeAsync(10_000);
  return keeping;
};
const addresses = () =>
  studies()
    .find(({ title }: { title: string }) => title === 'John 15')
    .items.map(({ extra }: { extra: { url?: string } }) => extra.url?.replace(/=.*/, '='));

const long = 'Abide in me. '.repeat(1000);
test.each([
  ['notebook_note', { body: long }, '/notebook/?note='],
  ['journey_study', { description: '', items: [{ label: 'a', note: long }] }, '/journey/?study='],
  ['builder_doc', { type: 'sermon', sections: [{ id: 's', type: 'point', notes: long }] }, '/builder/?doc='],
])(
  'where a %s finds no room, all else is kept, and it follows as soon as it does',
  async (type, snapshot, address) => {
    const work = workOf(row(type, snapshot));
    room = 5000;
    for (let press = 0; press < 2; press++) {
      expect(await keep(work)).toMatch(/^There is no room .* Missing: “The Vine”/);
      expect(addresses()).toEqual([undefined, undefined]);
    }
    room = Number.POSITIVE_INFINITY;
    expect(await keep(work)).toBe(2);
    expect(addresses().sort()).toEqual([address, undefined]);
  },
);

test('what all have written in is kept with the research, which leads to what they said last', async () => {
  const work = workOf(row('builder_doc', { type: 'sermon' }, { share_mode: 'collaborate' }));
  const leadsTo = () => {
    const urls = studies()[0].items.flatMap(({ extra }: { extra: { url?: string } }) => extra.url ?? []);
    return urls.map((url: string) => docs().find(({ id }) => url.endsWith(`=${id}`))?.title);
  };
  expect(await keep(work)).toBe(2);
  expect(leadsTo()).toEqual([expect.stringMatching(/^The Vine · Ann, [^()]*$/)]);

  // Ben writes in it, comes back to the session, and leaves it again.
  const store = openDocs();
  const [copy] = store.load() as [Doc];
  store.save({ ...copy, sections: copy.sections.map((own) => ({ ...own, notes: 'For me alone.' })) });
  said = 'Abide in me.';
  expect(await keep(work)).toBe(2);
  expect(leadsTo()).toEqual([expect.stringMatching(/^The Vine · Ann, .* \(2\)$/)]);
});

test('a note that somebody has brought keeps its cross-references as such', async () => {
  const crossRefs = [{ ref: 'Isaiah 5:1', text: '', reason: 'the song', addedAt: 1 }];
  const snapshot = snapshotOfNote({ ...freshNote({ body: 'Abide.', crossRefs }) });
  expect(snapshot.body, 'for earlier versions').toContain('**Isaiah 5:1** — the song');
  await keep(workOf(row('notebook_note', snapshot)));
  expect(notes()).toMatchObject([{ body: 'Abide.', crossRefs }]);
});

test('a sermon, a note and a study go home with all that they show, and without what a friend said with them', async () => {
  const sermon = {
    ...{ type: 'sermon', theme: 'His own', mainText: 'John 10:1-18', speaker: 'Ann', date: '2026-01-04' },
    ...{ series: 'I am', tags: ['sheep'], status: 'published', writingStyle: 'quickpoints' },
    preachingTitle: 'Known by Name',
    quickPoints: [
      { id: 'p', title: 'He calls', bullets: ['By name'], verses: [{ ref: 'Job 1:1', txt: 'A' }] },
    ],
  };
  const word = {
    ref: 'G26 · ἀγάπη',
    text: 'Lemma',
    sourceTool: 'Strong’s',
    insertOverride: 'ἀγάπη',
    addedAt: 1,
  };
  const gift = 'From Cara: “I am hoarse.”';
  const brought = [
    row('builder_doc', snapshotOfDoc({ ...sermon, gift, madeFor: 'task' }, 'readonly')),
    row('notebook_note', snapshotOfNote(freshNote({ refs: [word], gift }))),
    row('journey_study', snapshotOfStudy(newStudy({ color: 'olive', tags: ['sheep'] }))),
  ];
  expect(JSON.stringify(brought)).not.toMatch(/hoarse|madeFor/);
  for (const resource of brought) await keep(workOf(resource));
  expect(docs()).toMatchObject([{ ...sermon, sections: [] }]);
  expect(notes()).toMatchObject([{ refs: [word] }]);
  expect(studies()).toContainEqual(expect.objectContaining({ color: 'olive', tags: ['sheep'] }));
});

test('a copy that is brought again, or printed, has the name of what it was made of', async () => {
  for (const type of ['notebook_note', 'journey_study', 'builder_doc']) await keep(workOf(row(type, {})));
  const [note, study, doc] = [
    notes()[0],
    studies().find(({ copyOf }: { copyOf?: object }) => copyOf),
    docs()[0] as Doc,
  ];
  for (const { title } of [note, study, doc]) expect(title).toMatch(/^The Vine · Ann, /);
  const titles = [snapshotOfNote(note), snapshotOfStudy(study), snapshotOfDoc(doc, 'readonly')];
  expect(titles.map(({ title }) => title)).toEqual(['The Vine', 'The Vine', 'The Vine']);
  expect([readable(note)?.title, titleOf(doc)], 'printed').toEqual(['The Vine', 'The Vine']);
});

const outline = {
  ...{ id: 'ann_builder_doc', type: 'study', title: 'The Vine', writingStyle: 'teaching' },
  sections: [{ kind: 'scripture', notes: 'Write out the verse.' }],
  teachingOutline: { introduction: 'Who prunes?', points: [{ id: 'p', title: '', body: 'Abide.' }] },
};
const annsNote = freshNote({ id: 'ann_notebook_note', title: 'The Vine', body: 'Abide.' });
const gifts = [
  ['note', annsNote, row('notebook_note', snapshotOfNote(annsNote)), notes],
  ['sermon', outline, row('builder_doc', snapshotOfDoc(outline, 'readonly')), docs],
] as const;
describe.each(gifts)('a %s that comes from a friend and from a session', (kind, thing, resource, kept) => {
  const { docType: doc_type, snapshot } = forFriends(kind, thing) ?? {};
  const gift = { id: 'gift', doc_type, doc_snapshot: snapshot, sender_name: 'Ann', message: null };
  const take = () => importShare(gift as unknown as InboxItem);

  test.each([['the friend'], ['the session']])('is there once, where %s was first', async (first) => {
    if (first === 'the friend') expect(await take()).toBe('kept');
    await keep(workOf(resource));
    expect(await take()).toBe(first === 'the friend' ? 'kept' : 'known');
    expect(kept()).toHaveLength(1);
    expect(JSON.stringify(studies())).toContain(`=${kept()[0]?.id}`);
  });
});
