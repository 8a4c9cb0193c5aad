/*
 * Makes up page storage of a heavy user from Bible verses cut into pieces, for tests that need a
 * lot of data. A small generator of numbers with a fixed start chooses the pieces, and `prose`,
 * `points` and `list` build records from them. All stores draw on that one sequence in the order
 * in which they are written, so a draw added or moved changes what comes after it.
 */
import { normDoc } from '../../app/site/builder/core/normalise';
import { paragraph } from '../../app/site/builder/core/rich-text/tree';
import type { Doc } from '../../app/site/builder/core/types';
import type { LibraryState } from '../../app/site/highlights/core/items';
import { DAY } from '../../app/site/lib/basics/dates';
import { englishName } from '../../app/site/lib/bible/books';
import { aNote, aNotebook } from '../../app/site/notebook/core/test-notes';
import type { NotebookDb } from '../../app/site/notebook/core/types';
import { NOW, session, stateOf } from '../../app/site/research/core/test-library';
import type { ChatHistoryState } from '../../app/site/research/core/types';
import { verses } from './bible';

/** Values by their keys in page storage, each whole: more than page storage itself can hold. */
export interface TenYears {
  bx_docs_v1: Doc[];
  bible_study_notebook_v1: NotebookDb;
  zan_library_v1: LibraryState;
  bible_user_notes_v1: Record<string, { t: string; m: number }>;
  qv_chat_sessions_v1: ChatHistoryState;
}

const [SERMONS, NOTES, MARKS, VERSE_NOTES, SESSIONS] = [500, 1500, 8000, 6000, 50];
const SPAN = 3650 * DAY;
/**
 * Splits at the space after a punctuation mark; the lookbehind leaves the mark with its piece.
 */
const sentences = [...verses.values()].flatMap((verse) => verse.split(/(?<=[,;:.?!]) /));
/**
 * 'JHN 3:16' becomes 'JHN.3.16'. The verse notes take every fifth key up to number 29,995; with
 * fewer verses, the notes left over would all fall under the one key 'undefined'.
 */
const verseKeys = [...verses.keys()].map((name) => name.replace(/[ :]/g, '.'));
const refs = [...verses.keys()].map((name) => englishName(name.slice(0, 3)) + name.slice(3));

/**
 * The work of ten years up to the given day: 500 sermons of 4,000 words, 1,500 notes of 300 words with their versions,
 * 8,000 highlights, 6,000 verse notes and 50 research sessions. The same each time; the last of each is the newest.
 */
export function tenYears(until = NOW): TenYears {
  // Starts anew with each call, which makes the results repeatable. The state must not be 0, or it
  // would stay 0. From 7 it goes to 337,897, and the first number is about 0.00016.
  let state = 7;
  const random = () => {
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
  const pick = <T>(list: T[]) => list[Math.floor(random() * list.length)] as T;
  // Spreads the times evenly, oldest first, and the last falls on `until` itself. With 500 sermons
  // they are 7.3 days apart, the first 7.3 days after the span begins.
  const list = <T>(length: number, make: (index: number, time: number) => T) =>
    Array.from({ length }, (_, index) =>
      make(index, Math.round(until - SPAN + ((index + 1) / length) * SPAN)),
    );

  function prose(words: number): string {
    const said: string[] = [];
    // Adds pieces until there are enough words; the line below cuts off the surplus. For 5 words,
    // pieces of 3 and 4 give 7, of which 5 stay.
    for (let count = 0; count < words; count += said.at(-1)?.split(' ').length ?? 1)
      said.push(pick(sentences));
    return said.join(' ').split(' ', words).join(' ');
  }

  // Eight sections of five paragraphs of 98 words are 3,920 words; titles and theme bring a sermon
  // near 4,000.
  const points = (sermon: number) =>
    Array.from({ length: 8 }, (_, index) => ({
      id: `s_${sermon}_${index}`,
      kind: 'point',
      title: prose(5),
      notes: JSON.stringify({ type: 'doc', content: Array.from({ length: 5 }, () => paragraph(prose(98))) }),
      verses: [{ uid: `v_${sermon}_${index}`, ref: pick(refs), txt: pick(sentences) }],
    }));

  return {
    bx_docs_v1: list(SERMONS, (index, time) =>
      normDoc({
        id: `d_${index}`,
        type: 'sermon',
        title: `${prose(4)} (${index + 1})`,
        theme: prose(8),
        mainText: pick(refs),
        speaker: 'Miriam Okafor',
        series: `Series ${Math.floor(index / 8) + 1}`,
        sections: points(index),
        created: time - 5 * DAY,
        updated: time,
      }),
    ).reverse(),
    bible_study_notebook_v1: aNotebook(
      list(NOTES, (index, time) => {
        // Made once, so that each version is a beginning of the same text: the first has a fifth
        // of it, the fifth has it whole.
        const body = prose(300);
        const version = (_: unknown, place: number) => ({
          ts: time - (5 - place) * 60_000,
          body: body.slice(0, Math.ceil((body.length * (place + 1)) / 5)),
          wc: 60 * (place + 1),
        });
        return aNote(`n_${index}`, {
          title: `${prose(4)} (${index + 1})`,
          body,
          folder: `Folder ${index % 12}`,
          tags: [pick(['grace', 'faith', 'hope', 'prayer'])],
          history: Array.from({ length: 5 + Math.floor(random() * 10) }, version),
          createdAt: time - DAY,
          updatedAt: time,
        });
      }).reverse(),
      Array.from({ length: 12 }, (_, index) => `Folder ${index}`),
    ),
    zan_library_v1: {
      items: list(MARKS, (index, at) => ({
        id: `m_${index}`,
        type: index % 10 === 0 ? 'bookmark' : 'highlight',
        ref: pick(refs),
        color: pick(['yellow', 'green', 'blue']),
        note: index % 20 === 0 ? prose(8) : '',
        tool: 'read',
        at,
      })),
      recent: list(50, (index, at) => ({ ref: refs[index * 7] ?? '', tool: 'read', at })).reverse(),
    },
    bible_user_notes_v1: Object.fromEntries(
      list(VERSE_NOTES, (index, m) => [verseKeys[index * 5], { t: prose(20), m }]),
    ),
    qv_chat_sessions_v1: stateOf(
      list(SESSIONS, (index, updated) =>
        session(`c_${index}`, {
          title: prose(6),
          created: updated,
          updated,
          turns: Array.from({ length: 6 }, (_, turn) => ({
            id: `t${turn}`,
            ts: updated - (6 - turn) * 1000,
            q: prose(12),
            a: prose(350),
          })),
        }),
      ),
    ),
  };
}
