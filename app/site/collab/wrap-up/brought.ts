import { openDocs } from '../../builder/core/store/docs';
import { itemOfThing } from '../../journey/core/item-of-thing';
import { newStudy, studiesStore } from '../../journey/core/studies';
import { asText } from '../../lib/basics/values';
import { linkOf, parseLink } from '../../lib/links/resource';
import { thingOf } from '../../lib/links/thing';
import { parseList } from '../../lib/store/records';
import { createStore } from '../../lib/store/synced-store';
import { findNote, noteFrom, withNewNote } from '../../notebook/core/notes';
import { openNotebook } from '../../notebook/core/store';
import { kindOf, SHARE_KINDS } from '../core/kinds';
import type { CollabResource } from '../core/rows';
import { copyId, nameFor } from './copies';
import { NO_ROOM } from './texts';

/** A copy of the user's own, of what somebody has brought to be read. */
interface Copy {
  id: string;
  title: string;
  snapshot: CollabResource['snapshot'];
}

/** Each gives whether the copy is kept. One that is there already stays as it is: the user may have written in it. */
const KEEPERS = new Map<string, (copy: Copy) => Promise<boolean>>([
  [SHARE_KINDS.notebook.rowType, keepNote],
  [SHARE_KINDS.journey.rowType, keepStudy],
  [SHARE_KINDS.builder.rowType, keepDoc],
]);

/** Where the thing itself opens, for whoever has brought it. */
export const addressOfOwn = (resource: CollabResource) =>
  linkOf({ type: kindOf(resource).linkType, id: resource.resource_id });

/**
 * Keeps what somebody has brought to be read, since it stays with them, and the session's rows don't last. Gives the address
 * of the user's copy; none for what this version doesn't know.
 */
export async function keepBrought(resource: CollabResource, owner = 'Member'): Promise<string> {
  const keep = KEEPERS.get(resource.resource_type);
  if (!keep) return '';
  const copy = { id: copyId(resource), title: nameFor(resource, owner).title, snapshot: resource.snapshot };
  if (!(await keep(copy))) throw new Error(NO_ROOM);
  return addressOfOwn({ ...resource, resource_id: copy.id });
}

async function keepNote({ id, title, snapshot }: Copy): Promise<boolean> {
  const notebook = openNotebook();
  if (await notebook.seek(id)) return true;
  const { body, verses: refs } = snapshot;
  const note = { ...noteFrom({ title, body, refs }, { title, sourceTool: '' }), id };
  return notebook.save((db) => (findNote(db, id) ? db : withNewNote(db, note))) === 'kept';
}

async function keepStudy({ id, title, snapshot }: Copy): Promise<boolean> {
  const store = createStore(studiesStore);
  if (await store.find(({ studies }) => studies.find((study) => study.id === id))) return true;
  const study = newStudy({ title, description: asText(snapshot.description) });
  const items = parseList(snapshot.items, (item) => item).map(({ label, note, link }, index) => ({
    ...itemOfThing(thingOf(parseLink(asText(link)).resource)),
    id: `${id}_${index}`,
    label,
    note,
    source: '',
    // A merge sorts them by their time.
    ts: study.created - index,
  }));
  const copies = studiesStore.parse({ studies: [{ ...study, id, items }] });
  return store.write({ studies: [...copies.studies, ...store.read().studies] });
}

async function keepDoc({ id, title, snapshot }: Copy): Promise<boolean> {
  const docs = openDocs();
  if (await docs.find(id)) return true;
  const sections = parseList(snapshot.sections, ({ verses, ...section }) => ({
    id: asText(section.id),
    kind: asText(section.type),
    title: asText(section.title),
    notes: asText(section.notes),
    verses: parseList(verses, ({ ref, text }) => ({ ref: asText(ref), txt: asText(text) })),
  }));
  return docs.add({ id, type: asText(snapshot.type), title, created: Date.now(), sections }).isKept;
}
