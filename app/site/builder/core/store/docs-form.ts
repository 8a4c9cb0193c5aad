import { hash32 } from '../../../lib/basics/hash';
import { lastingList } from '../../../lib/store/parts';
import { listOf } from '../../../lib/store/records';
import { joinWriters, type Writers } from '../../../lib/store/writers';
import { recordsOf, textOf } from '../normalise';

export const DOCS_KEY = 'bx_docs_v1';

/** A document as it lies in storage. Filling it in takes new ids and the time, which no two devices would agree on. */
export interface StoredDoc {
  id: string;
  updated?: number;
  writers?: Writers;
}

/** The form of the stored list, for whoever reads or merges it. */
export const docsForm = {
  ...listOf<StoredDoc>(asStoredDoc, { id: (doc) => doc.id, time: 'updated', join: withAllWriters }),
  lasting: lastingList<StoredDoc>(
    ({ id }) => id,
    ({ updated }) => updated,
  ),
};

/** The later version stands whole, and its store sees to the earlier one's words: so it has met both. */
function withAllWriters(later: StoredDoc, { writers }: StoredDoc): StoredDoc {
  return writers ? { ...later, writers: joinWriters(later.writers ?? {}, writers) } : later;
}

function asStoredDoc(found: Record<string, unknown>): StoredDoc {
  const id = textOf(found.id) || textOf(found.uid) || `d_${hash32(JSON.stringify(found))}_0`;
  return { ...found, id };
}

/** What is still of use in the documents of the older builder. */
export function fromOlderBuilder(found: unknown): object[] {
  return recordsOf(found).map((old) => {
    const { id, type, title, theme, mainText, date, series, tags, created, updated } = old;
    const sections = recordsOf(old.sections).map(({ id, kind, title, notes, verses }) => ({
      id,
      kind,
      title,
      notes,
      verses: recordsOf(verses).map(({ uid, ref, txt, text }) => ({ uid, ref, txt: txt || text })),
    }));
    return {
      id,
      type,
      title,
      theme,
      mainText,
      speaker: old.speaker || old.teacher,
      date,
      series,
      tags,
      created,
      updated,
      ...(sections.length > 0 && { sections }),
    };
  });
}
