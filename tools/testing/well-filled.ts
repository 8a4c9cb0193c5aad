/*
 * Builds the page storage of one signed-in user as plain values, one function for each group of
 * tools, and turns them into the strings that a browser keeps. `filledStores` merges the groups,
 * and `wellFilled` encodes them and adds the sign-in. Times count back from the fixed `NOW`, so
 * the data is the same at each run. Records refer to each other across groups by id, for instance
 * from the library's collections to a sermon and a note, so an id has to change everywhere at
 * once.
 */
import { newDoc } from '../../app/site/builder/core/new-doc';
import { normDoc } from '../../app/site/builder/core/normalise';
import { paragraph, type RichNode, verseParagraph } from '../../app/site/builder/core/rich-text/tree';
import { migratePayload } from '../../app/site/journey/core/plans/normalize';
import { outlineOfPaul, weekOfPaul } from '../../app/site/journey/core/plans/test-plans';
import { DAY, HOUR } from '../../app/site/lib/basics/dates';
import { aNote, aNotebook } from '../../app/site/notebook/core/test-notes';
import { NOW } from '../../app/site/research/core/test-library';
import { twoYearsOfUse } from './journey';
import { libraryInUse } from './research';
import { asStorage } from './storage';

/** Values by their key in page storage. */
export type Stores = Record<string, unknown>;

/**
 * Page storage of a preacher who has some work in every tool, at the time at which `openPage` opens:
 * `openPage('/journey/', { storage: wellFilled() })`. She is signed in, on a device without a connection.
 */
export function wellFilled(stores = filledStores()): Record<string, string> {
  // The sign-in is added after the encoding because its values are strings already: the owner's id
  // is kept bare, and `asStorage` would put quotes around it.
  return { ...asStorage(stores), ...signedInOffline() };
}

/** Her work. Every store that follows the account has its value here, and a test sees to it. */
export function filledStores(): Stores {
  // Each group has keys of its own. If two had the same one, the later would replace the earlier
  // without a word.
  return { ...reading(), ...words(), ...writing(), ...research(), ...places(), ...journey(), ...choices() };
}

/**
 * The same id has to stand in the token, in the user, in the owner's key and at the end of the
 * library's key, or the stores would belong to somebody else.
 */
export const PREACHER_ID = '5f0c1d9e-7b1a-4c55-9d3e-2a6b8c4e1f07';

/** The page believes a session that claims a second factor until the service says otherwise, and none answers. */
export function signedInOffline(fullName = 'Miriam Okafor'): Record<string, string> {
  // In seconds, as tokens count, not milliseconds: 4102444800, the start of 2100. So the session
  // doesn't run out during a test.
  const expires_at = Date.UTC(2100, 0) / 1000;
  // Header, claims and, where a signature would be, an empty object, which gives the token its
  // usual three parts between dots.
  const claims = [{ alg: 'none' }, { sub: PREACHER_ID, aal: 'aal2', exp: expires_at }, {}];
  const signIn = {
    access_token: claims.map((part) => Buffer.from(JSON.stringify(part)).toString('base64url')).join('.'),
    refresh_token: 'none',
    expires_at,
    user: { id: PREACHER_ID, email: 'miriam@example.org', user_metadata: { full_name: fullName } },
  };
  return { 'zan-auth-v1': JSON.stringify(signIn), zan_sync_owner_v1: PREACHER_ID };
}

/**
 * The extra hour keeps everything before `NOW`: `ago(0)` is one hour back and `ago(1)` is 25.
 */
const ago = (days: number) => NOW - days * DAY - HOUR;

const JOHN_3_16 =
  'For God so loved the world, that he gave his only begotten Son, that whosoever believeth in him should not perish, but have everlasting life.';
const JOHN_15_5 =
  'I am the vine, ye are the branches: He that abideth in me, and I in him, the same bringeth forth much fruit: for without me ye can do nothing.';

/**
 * Made once, when the module loads. Its values are JSON texts.
 */
const longUse = twoYearsOfUse(NOW);

/** The newest few records of a list that has grown for two years. */
function few(key: string, member: string, count: number): object {
  // Parsed at each call, so callers get records of their own. A key that is missing ends in a
  // parse error, since an empty text is no JSON, and not in an empty store.
  return { [member]: JSON.parse(longUse[key] ?? '')[member].slice(0, count) };
}

function reading(): Stores {
  // Type, reference, colour and note. The place in the list gives both id and age: `mark_0` is
  // from `ago(0)` and `mark_3` from `ago(3)`.
  const marks = [
    ['highlight', 'John 3:16', 'yellow', 'The gospel in one verse'],
    ['highlight', 'John 3:3', 'green', ''],
    ['highlight', 'Genesis 1:3', 'blue', 'He speaks, and it is'],
    ['bookmark', 'Psalms 23:1', 'yellow', 'For the funeral on Friday'],
  ];
  // The reading sessions run the other way from the marks, oldest first: chapter 1 at `ago(11)`,
  // chapter 12 at `ago(0)`. The progress of the user's own plan is under `custom_1_ruth`, which
  // must be the id of its description in `custom_plans`.
  return {
    zan_library_v1: {
      items: marks.map(([type, ref, color, note], n) => ({
        id: `mark_${n}`,
        type,
        ref,
        color,
        note,
        tool: 'read',
        at: ago(n),
      })),
      recent: ['John 3:16', 'Ruth 2:3'].map((ref, n) => ({ ref, tool: 'read', at: ago(n) })),
    },
    bible_user_notes_v1: {
      'JHN.3.16': { t: 'The measure of the love is the gift.', m: ago(0), tags: ['gospel'] },
      'GEN.1.1': { t: 'No argument for God: he is simply there.', m: ago(9) },
    },
    zan_reader_bookmarks_v1: [{ id: 'place_1', bid: 'RUT', c: 2, v: 3, scrollPct: 0.1, at: ago(2) }],
    qv_pinned_passages_v1: [{ bid: 'JHN', c: 15, at: ago(4) }],
    zan_rp_sessions_v1: Array.from({ length: 12 }, (_, n) => ({
      bid: 'JHN',
      chapter: n + 1,
      ts: ago(11 - n),
    })),
    zan_reading_plans_v1: {
      biy: { startedAt: ago(12), done: { 0: true, 1: true, 2: true, 3: true } },
      custom_1_ruth: { startedAt: ago(1), done: { 0: true } },
      custom_plans: [
        {
          id: 'custom_1_ruth',
          name: 'Ruth in four evenings',
          desc: 'With the Tuesday group',
          days: [1, 2, 3, 4].map((chapter) => ({ reading: `Ruth ${chapter}` })),
        },
      ],
    },
    zan_eov_mem_v1: [{ ref: 'John 15:5', txt: JOHN_15_5, streak: 0, added: ago(5) }],
    zan_eov_journal_v1: [{ ref: 'Ruth 1:16', text: 'Loyalty is love that has decided.', at: ago(1) }],
  };
}

function words(): Stores {
  // The two stores name their times differently, `updatedAt` in the first and `updated` in the
  // second.
  return {
    zan_strongs_notes_v1: {
      v: 1,
      lemmas: { G3341: { text: 'A change of mind that the feet follow.', updatedAt: ago(3) } },
      occ: { 'love|26136': { text: 'The first “loved” in John.', updatedAt: ago(3) } },
    },
    zan_wordstudy_notes_v1: {
      grace: { text: 'Compare Titus 2: grace as a teacher.', updated: ago(6) },
      galilee: { text: 'Of the Gentiles: the light begins at the edge.', updated: ago(8) },
    },
  };
}

function writing(): Stores {
  // Rich text is kept as a string of JSON inside the document, so it is encoded once here and
  // again with the whole store.
  const rich = (...content: RichNode[]) => JSON.stringify({ type: 'doc', content });
  const says = (text: string) => rich(paragraph(text));
  // One verse for the points, the outline and the devotional. The section spreads it into a new
  // object, as it adds a `uid`.
  const vine = { ref: 'John 15:5', txt: JOHN_15_5 };
  const sermon = normDoc({
    id: 'doc_vine',
    type: 'sermon',
    title: 'The True Vine',
    preachingTitle: 'Abide',
    theme: 'Fruit comes of abiding',
    mainText: 'John 15:1-8',
    speaker: 'Miriam Okafor',
    series: 'I Am',
    date: '2026-03-08',
    tags: ['John', 'discipleship'],
    sections: [
      { id: 'sec_1', kind: 'intro', title: 'A vineyard in winter', notes: says('Nothing looks so dead.') },
      {
        id: 'sec_2',
        kind: 'point',
        title: 'The branch that bears is pruned',
        notes: rich(paragraph('The knife is nearest where hope is.'), verseParagraph(vine.ref, vine.txt)),
        verses: [{ uid: 'v1', ...vine }],
      },
    ],
    quickPoints: [{ id: 'qp_1', title: 'Remain', bullets: [says('Before any doing')], verses: [vine] }],
    teachingOutline: {
      introduction: says('Israel was the vine first.'),
      points: [{ id: 'tp_1', title: 'The husbandman', body: says('He owns and tends.'), verses: [vine] }],
      conclusion: says('Without him, nothing.'),
      reviewQuestions: [says('What is it to abide?')],
    },
    devotional: { openingThought: says('Be still.'), prayer: says('Keep me near.'), keyVerse: vine },
    created: ago(6),
    updated: ago(0),
  });
  // What follows the spread wins, so the id and the times don't depend on when the test runs.
  const study = { ...newDoc('study'), id: 'doc_ruth', title: 'Ruth 1', created: ago(20), updated: ago(14) };
  // The first note links to the second by its title, in double brackets, so the two texts have to
  // agree. Both folders are also named in the list given to `aNotebook` below.
  const notes = [
    aNote('note_birth', {
      title: 'Nicodemus by night',
      body: '## Born again\n\nHe comes with a **compliment**, and leaves with a question (John 3:3).\n\n- wind\n- water\n\nSee [[Kindness in Ruth]].',
      folder: 'Sermons',
      tags: ['John', 'new birth'],
      status: 'in-progress',
      pinned: true,
      refs: [{ ref: 'John 3:16', text: `3:16 ${JOHN_3_16}`, sourceTool: 'Reader', addedAt: ago(1) }],
      crossRefs: [{ ref: 'John 15:5', text: JOHN_15_5, reason: 'Life from above', addedAt: ago(1) }],
      history: [{ ts: ago(2), body: 'He comes with a compliment.', wc: 5 }],
      aiSummary: 'A teacher learns that he must begin again.',
      createdAt: ago(4),
      updatedAt: ago(0),
    }),
    aNote('note_ruth', {
      title: 'Kindness in Ruth',
      body: 'Her hap was to light on the field of Boaz. Providence wears working clothes.',
      folder: 'Tuesday group',
      createdAt: ago(30),
      updatedAt: ago(12),
    }),
  ];
  const word = { strong: 'G3306', lemma: 'μένω', translit: 'menō', gloss: 'abide', def: 'To stay' };
  // The snapshot holds the very object that is in the list of documents. Encoding makes two copies
  // of it, but a test that changes the sermon in `filledStores()` changes both.
  return {
    bible_study_notebook_v1: {
      ...aNotebook(notes, ['Sermons', 'Tuesday group']),
      activeNoteId: 'note_birth',
    },
    builder_tray: [
      { id: 'tray_1', kind: 'verse', ref: 'John 15:5', text: JOHN_15_5, source: 'Reader', addedAt: ago(2) },
      { id: 'tray_2', kind: 'word', payload: word, source: 'Concordance', addedAt: ago(1) },
      {
        id: 'tray_3',
        kind: 'text',
        label: 'Pruning',
        text: 'Cut in March',
        source: 'Notes',
        addedAt: ago(0),
      },
    ],
    bx_docs_v1: [sermon, study],
    bx_snapshots_v1: {
      doc_vine: [{ id: 'snap_1', ts: ago(3), name: 'First draft', auto: false, doc: sermon }],
    },
  };
}

function research(): Stores {
  const { state, saved } = libraryInUse();
  return { qv_chat_sessions_v1: state, zan_topic_saved_v1: saved };
}

function places(): Stores {
  // Latitude first, then longitude. The measured way runs from one to the other, and the bookmark
  // uses the second.
  const [philippi, corinth] = [
    [41.013, 24.286],
    [37.906, 22.879],
  ];
  return {
    qv_atlas_bookmarks_v1: [{ name: 'Corinth', tool: 'paul', c: corinth, ref: 'Acts 18:1', ts: ago(7) }],
    qv_atlas_notes_v1: [{ loc: 'Philippi', text: 'Lydia, the jailer, and a song at midnight.', ts: ago(7) }],
    qv_atlas_measurements_v1: [
      { id: 'way_1', ts: ago(7), tool: 'paul', points: [philippi, corinth], notes: 'The second journey' },
    ],
    qv_atlas_study_v1: {
      paul: { best: 7, attempts: 2, last: 6, label: 'Paul’s Journeys', total: 8, at: ago(7) },
    },
  };
}

function journey(): Stores {
  // Shared by the plan and its collection.
  const times = { createdAt: ago(10), updatedAt: ago(1) };
  // The plan's own fields come last and so override the outline's. `config.weeks` agrees with the
  // two weeks made here, and `collectionId` with the collection below.
  const plan = {
    ...outlineOfPaul,
    ...times,
    id: 'pln_paul',
    goal: 'Know the life of Paul',
    config: { weeks: 2, daysPerWeek: 5 },
    weeks: [1, 2].map(weekOfPaul),
    status: 'complete',
    collectionId: 'col_class',
    tags: ['Acts'],
  };
  // The library's memberships name `doc_vine` and `note_birth`, which `writing` makes; its
  // collections are separate from those of the study plans.
  return {
    qv_journey_studies_v1: few('qv_journey_studies_v1', 'studies', 3),
    qv_journey_goals_v1: few('qv_journey_goals_v1', 'goals', 3),
    qv_message_bank_v1: few('qv_message_bank_v1', 'messages', 4),
    qv_activity_log_v1: few('qv_activity_log_v1', 'events', 8),
    qv_study_plans_v1: migratePayload({
      plans: [plan],
      collections: [{ id: 'col_class', name: 'Bible class', color: 'sage', ...times }],
    }),
    [`qv_my_library_meta_v1_${PREACHER_ID}`]: {
      collections: [
        { id: 'col_lent', name: 'Lent series', color: 'burgundy', created: ago(10), updated: ago(1) },
      ],
      memberships: { doc_vine: ['col_lent'], note_birth: ['col_lent'] },
    },
  };
}

function choices(): Stores {
  // The addresses of both panes, spread into the workspace below.
  const layout = { L: '/read/#b=JHN&c=15', R: '/builder/', r: 45, link: true, orient: null };
  // The notification has its time as an ISO text, where the other stores count milliseconds.
  // `qv_removed_v1` is empty but must be there, since the test asks for each key.
  return {
    qv_split_workspaces_v1: [{ id: 'ws_1', name: 'Saturday night', ts: ago(7), ...layout }],
    qv_notifications_v1: [
      {
        id: 'local_1',
        kind: 'goal',
        title: 'A goal is due',
        body: 'The true vine, by tomorrow',
        url: '/journey/',
        read_at: null,
        created_at: new Date(ago(0)).toISOString(),
      },
    ],
    qv_guide_memory_v1: {
      topics: ['grace'],
      pagesVisited: ['/read/'],
      preferences: [],
      name: 'Miriam',
      lastSeen: ago(1),
      summary: 'Is preparing a series on John.',
    },
    qv_removed_v1: {},
    zan_accent_v1: { accent: '#7a1f2b' },
    zan_sage_v1: { enabled: false, level: 2, updatedAt: ago(40) },
  };
}
