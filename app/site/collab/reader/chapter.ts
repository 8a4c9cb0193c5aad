import type { SupabaseClient } from '@supabase/supabase-js';
import { asText } from '../../lib/basics/values';
import { answerOf } from '../core/answer';
import type { Person } from '../core/person';
import { colorFrom } from '../core/presence';
import type { CollabAnnotation, CollabTrayItem } from '../core/rows';

export type Chapter = ReturnType<typeof createChapter>;

/** What the session has on the verses of one chapter, by their keys: "JHN.3.16". */
export function createChapter(prefix: string, personOf: (userId: string) => Person) {
  const annotations = new Map<string, CollabAnnotation>();
  const highlights = new Map<string, { userId: string; color: string }[]>();

  async function load(client: SupabaseClient, session_id: string): Promise<void> {
    const rows = <Row>(table: string, equal: object, key: string, columns: string) =>
      answerOf<Row[]>(
        client
          .from(table)
          .select(columns)
          .match({ session_id, ...equal })
          .like(key, `${prefix}%`),
      );
    const [notes, marks] = await Promise.all([
      rows<CollabAnnotation>('gw_collab_annotations', { context_type: 'verse' }, 'context_key', '*'),
      rows<CollabTrayItem>(
        'gw_collab_research_tray',
        { kind: 'verse_highlight' },
        'ref',
        'ref,payload,added_by',
      ),
    ]);
    for (const note of notes) annotations.set(note.id, note);
    for (const { ref, payload, added_by: userId } of marks) {
      const mark = { userId, color: colorFrom(payload.color) };
      highlights.set(ref, [...(highlights.get(ref) ?? []), mark]);
    }
  }

  return {
    /** "JHN.3.", with the last dot: chapter 30 is another. */
    prefix,
    load,
    /** Says whether the annotation is one of the chapter's. */
    add(annotation: CollabAnnotation): boolean {
      const isHere = asText(annotation.context_key).startsWith(prefix);
      if (isHere) annotations.set(annotation.id, annotation);
      return isHere;
    },
    remove: (id: string) => annotations.delete(id),
    annotationsOn: (key: string) =>
      [...annotations.values()]
        .filter(({ context_key }) => context_key === key)
        .sort((one, other) => one.created_at.localeCompare(other.created_at)),
    highlightsOn: (key: string): Person[] =>
      (highlights.get(key) ?? []).map(({ userId, color }) => ({ name: personOf(userId).name, color })),
  };
}
