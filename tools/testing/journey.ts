/*
 * Builds page storage, a record of keys and JSON strings, filled with invented but plausible
 * entries. All of it is computed from an entry's index and `now`, so the same `now` gives the same
 * storage again. `pick` and `many` make the lists, and `ago` spaces their times. `twoYearsOfUse`
 * covers the tools and adds the output of `storedMessages` to its own.
 */
import { asStorage } from './storage';

const HOUR = 3_600_000;

/**
 * This list, `TITLES` and `REFS` have five entries in matching order, so one index gives a
 * thought, title and verse that belong together: 2 is Ruth in all three. Keep them aligned when
 * adding to one.
 */
const THOUGHTS = [
  'Abiding comes before bearing. The husbandman prunes the branch that bears, not the one that is dead, and the knife is nearest where the hope is greatest.',
  'Lord, teach me to wait without growing cold, and to work without growing proud.',
  'Ruth gleans in a field she did not choose, and “her hap” turns out to be providence.',
  'Grace is not the reward of the journey but the road itself.',
  'The sheep know the voice long before they understand the words.',
];
const TITLES = [
  'The true vine',
  'A prayer for patience',
  'Ruth: kindness in the days of the judges',
  'Grace and truth',
  'The good shepherd',
];
const REFS = ['John 15:5', 'Psalms 27:14', 'Ruth 2:3', 'Romans 5:20', 'John 10:4'];
const CATEGORIES = ['sermon_seed', 'prayer', 'revelation', 'reflection', 'encouragement', 'note'];

/**
 * The index wraps round, so 7 in a list of five gives entry 2. It must not be negative, and the
 * list must not be empty: the cast would hide an `undefined`.
 */
const pick = (list: string[], n: number) => list[n % list.length] as string;
const many = <Entry>(count: number, make: (n: number) => Entry) =>
  Array.from({ length: count }, (_, n) => make(n));

/** Page storage with a full message bank, the newest message first. */
export function storedMessages(count: number, now = Date.now()): Record<string, string> {
  // Message 0 is 9 hours old, message 1 is 18, and so on. The number of verses runs from five down
  // to none: `n % 6` of 0 keeps all five, 4 keeps one, and 5 leaves an empty list.
  const messages = many(count, (n) => ({
    id: `msg_${n}`,
    title: `${pick(TITLES, n)} ${n}`,
    body: pick(THOUGHTS, n),
    category: pick(CATEGORIES, n),
    verseRefs: REFS.slice(n % 6).map((ref) => ({ ref, text: '' })),
    tags: ['faith'],
    createdAt: now - (n + 1) * 9 * HOUR,
    updatedAt: now - (n + 1) * 9 * HOUR,
  }));
  return { qv_message_bank_v1: JSON.stringify({ messages }) };
}

/** Page storage of somebody who has worked in all tools for two years. */
export function twoYearsOfUse(now = Date.now()): Record<string, string> {
  // The added 0.1 puts even entry 0 in the past: `ago(0, 24)` is 2.4 hours before `now`. A
  // negative `n` below that gives a time in the future.
  const ago = (n: number, hoursApart: number) => now - (n + 0.1) * hoursApart * HOUR;
  // Returns a string, not an object, so a document's notes are JSON inside the JSON that is
  // stored.
  const paragraphs = (count: number) =>
    JSON.stringify({
      type: 'doc',
      content: many(count, (n) => ({
        type: 'paragraph',
        content: [{ type: 'text', text: pick(THOUGHTS, n) }],
      })),
    });
  const logged = (n: number) =>
    [
      {
        kind: 'reader_open',
        payload: { ref: `John ${(n % 21) + 1}`, book: 'John', url: `/read/#b=JHN&c=${(n % 21) + 1}` },
      },
      { kind: 'strongs_lookup', payload: { strongs: `G${3306 + n}`, gloss: 'abide' } },
      {
        kind: 'wordstudy_lookup',
        payload: { lemma: 'Lovingkindness', strongs: 'H2617', gloss: 'loyal love' },
      },
      { kind: 'passage_guide', payload: { ref: pick(REFS, n) } },
    ][n % 4];
  // Indexes are chosen to give mixed cases. Goal 0 was due 26.4 hours ago and goal 2 is due in 2.9
  // days; goals after 3 are done. Note 151 lands on `PSA.2.2`, so 600 notes fill four verses in
  // each of 150 psalms without a key repeating. The last 19 reading sessions are 24 hours apart,
  // and about 43 hours separate them from the earlier ones, which are 25 apart.
  const values = {
    qv_journey_studies_v1: {
      studies: many(60, (n) => ({
        id: `sty_${n}`,
        title: pick(TITLES, n),
        description: n % 3 < 2 ? pick(THOUGHTS, n) : '',
        items: many(n % 2 ? 30 : 5, (i) => ({
          id: `itm_${i}`,
          kind: 'verse',
          ref: pick(REFS, i),
          label: pick(THOUGHTS, i),
          source: 'Reader',
          ts: ago(i, 30),
        })),
        updated: ago(n, 200),
      })),
    },
    qv_journey_goals_v1: {
      goals: many(30, (n) => ({
        id: `goal_${n}`,
        title: `Study: ${pick(TITLES, n)}`,
        note: n % 2 ? pick(THOUGHTS, n) : '',
        targetDate: new Date(ago(1 - n * n, 24)).toISOString().slice(0, 10),
        milestones: many(n % 2 ? 0 : 3, (i) => ({
          id: `ms_${i}`,
          label: `Read ${pick(REFS, i)}`,
          doneAt: i < 1 ? now : null,
        })),
        doneAt: n > 3 ? ago(n, 500) : null,
        createdAt: ago(n + 1, 550),
        updatedAt: ago(n, 500),
      })),
    },
    qv_chat_sessions_v1: {
      sessions: many(50, (n) => ({
        id: `c${n}`,
        turns: many(4, () => ({ q: 'What does it mean to abide?', a: THOUGHTS.join(' ').repeat(3) })),
        updated: ago(n, 70),
      })),
    },
    bible_study_notebook_v1: {
      notes: many(300, (n) => ({
        id: `n${n}`,
        title: pick(TITLES, n),
        body: THOUGHTS.join('\n\n').repeat(2),
        updatedAt: ago(n, 50),
      })),
    },
    bible_user_notes_v1: Object.fromEntries(
      many(600, (n) => [
        `PSA.${(n % 150) + 1}.${Math.floor(n / 150) + 1}`,
        { t: pick(THOUGHTS, n), m: ago(n, 28) },
      ]),
    ),
    builder_tray: many(60, (n) => ({
      id: `t${n}`,
      kind: ['verse', 'word', 'text'][n % 3],
      ref: pick(REFS, n),
      payload: { strong: 'G3306', gloss: 'abide' },
      label: pick(TITLES, n),
      text: pick(THOUGHTS, n),
      source: 'Reader',
      addedAt: ago(59 - n, 31),
    })),
    zan_reading_plans_v1: {
      biy: { startedAt: ago(200, 24), done: Object.fromEntries(many(180, (day) => [day, true])) },
    },
    bx_docs_v1: many(100, (n) => ({
      id: `d${n}`,
      title: pick(TITLES, n),
      sections: many(5, () => ({ notes: paragraphs(12) })),
      updated: ago(n, 168),
    })),
    zan_topic_saved_v1: many(100, (n) => ({ q: `grace ${n}`, cat: 'all', at: ago(n, 150) })),
    qv_activity_log_v1: { events: many(500, (n) => ({ id: `a${n}`, ...logged(n), ts: ago(n, 5) })) },
    zan_rp_sessions_v1: many(700, (n) => ({
      bid: 'PSA',
      chapter: (n % 150) + 1,
      ts: ago(699 - n, n > 680 ? 24 : 25),
    })),
  };
  // At 9 hours each, 2000 messages reach back 750 days, which matches the two years.
  return { ...asStorage(values), ...storedMessages(2000, now) };
}
