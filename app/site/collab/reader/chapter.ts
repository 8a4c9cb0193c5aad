import type { SupabaseClient } from '@supabase/supabase-js';
import { asText } from '../../lib/basics/values';
import { readPassages } from '../../lib/bible/references';
import { answerOf } from '../core/answer';
import type { Person } from '../core/person';
import { colorFrom } from '../core/presence';
import type { CollabAnnotation, CollabTrayItem } from '../core/rows';

export type Chapter = ReturnType<typeof createChapter>;

/** What the session has on the verses of one chapter. */
export function createChapter(book: string, chapter: number, personOf: (userId: string) => Person) {
  const annotations = new Map<string, { verse: number; annotation: CollabAnnotation }>();
  const highlights = new Map<string, { userId: string; color: string }[]>();
  /** With the last dot: chapter 30 is another. */
  const prefix = `${book}.${chapter}.`;

  async function load(client: SupabaseClient, session_id: string): Promise<void> {
    const rows = <Row>(table: string, equal: object, key: string, beginning: string, columns: string) =>
      answerOf<Row[]>(
        client
          .from(table)
          .select(columns)
          .match({ session_id, ...equal })
          .like(key, `${beginning}%`),
      );
    const [notes, marks] = await Promise.all([
      // What was written about a longer passage may begin in an earlier chapter.
      rows<CollabAnnotation>(
        'gw_collab_annotations',
        { context_type: 'verse' },
        'context_key',
        `${book}.`,
        '*',
      ),
      rows<CollabTrayItem>(
        'gw_collab_research_tray',
        { kind: 'verse_highlight' },
        'ref',
        prefix,
        'ref,payload,added_by',
      ),
    ]);
    for (const note of notes) add(note);
    for (const { ref, payload, added_by: userId } of marks) {
      const mark = { userId, color: colorFrom(payload.color) };
      highlights.set(ref, [...(highlights.get(ref) ?? []), mark]);
    }
  }

  /** Says whether the annotation is one of the chapter's. */
  function add(annotation: CollabAnnotation): boolean {
    const verse = verseOf(asText(annotation.context_key));
    if (verse) annotations.set(annotation.id, { verse, annotation });
    return verse !== undefined;
  }

  /** The verse at which a passage begins in this chapter. */
  function verseOf(key: string): number | undefined {
    const [passage] = key.startsWith(`${book}.`) ? readPassages(key) : [];
    if (!passage?.v) return undefined;
    const { c, v, c2 = c } = passage;
    if (c === chapter) return v;
    return c < chapter && chapter <= c2 ? 1 : undefined;
  }

  return {
    prefix,
    load,
    add,
    remove: (id: string) => annotations.delete(id),
    /** What was written about the verse, or about a passage that begins with it. */
    annotationsOn: (verse: number): CollabAnnotation[] =>
      [...annotations.values()]
        .filter((one) => one.verse === verse)
        .map(({ annotation }) => annotation)
        .sort((one, other) => one.created_at.localeCompare(other.created_at)),
    /** Of the verse with this key: "JHN.3.16". */
    highlightsOn: (key: string): Person[] =>
      (highlights.get(key) ?? []).map(({ userId, color }) => ({ name: personOf(userId).name, color })),
  };
}
