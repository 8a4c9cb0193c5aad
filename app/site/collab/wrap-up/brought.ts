import { layoutOf } from '../../builder/core/contents';
import { openDocs } from '../../builder/core/store/docs';
import type { Doc } from '../../builder/core/types';
import { itemOfThing } from '../../journey/core/item-of-thing';
import { newStudy, studiesStore } from '../../journey/core/studies';
import { asText } from '../../lib/basics/values';
import { linkOf, ownLink, parseLink } from '../../lib/links/resource';
import { thingOf } from '../../lib/links/thing';
import { parseList } from '../../lib/store/records';
import { createStore } from '../../lib/store/synced-store';
import { isKnownDoc, isKnownNote } from '../../my-library/core/received';
import { withCrossRefs } from '../../notebook/core/for-others';
import { noteFrom } from '../../notebook/core/notes';
import { openNotebook } from '../../notebook/core/store';
import type { NotebookNote } from '../../notebook/core/types';
import { cleanTags } from '../../research/core/text';
import { kindOf, SHARE_KINDS } from '../core/kinds';
import { NO_ROOM } from '../core/no-room';
import type { CollabResource } from '../core/rows';
import type { SessionWork } from './collect';
import { type CopyName, copyFrom, copyId, nameFor, sourceOf } from './copies';

type Brought = Pick<SessionWork, 'resources' | 'names'>;

/** A copy of the user's own, of what somebody has brought to be read. */
interface Copy {
  id: string;
  name: CopyName;
  resource: CollabResource;
  brought: Brought;
}

interface Kind {
  /** What the user has of it: this copy, or the same words, which they may have got as a friend's gift, too. */
  known?(copy: Copy): Promise<{ id: string } | undefined>;
  /** Gives whether the copy is kept. One that is there already stays as it is: the user may have written in it. */
  keep(copy: Copy): Promise<boolean>;
}

const KINDS = new Map<string, Kind>([
  [SHARE_KINDS.notebook.rowType, { known: knownNote, keep: keepNote }],
  [SHARE_KINDS.journey.rowType, { keep: keepStudy }],
  [SHARE_KINDS.builder.rowType, { known: knownDoc, keep: keepDoc }],
]);

/** Where the thing itself opens, for whoever has brought it. */
export const addressOfOwn = (resource: CollabResource) =>
  linkOf({ type: kindOf(resource).linkType, id: resource.resource_id });

/**
 * Keeps what somebody has brought to be read, since it stays with them, and the session's rows don't last. Gives the address
 * of what the user has of it; none for what this version doesn't know.
 */
export async function keepBrought(resource: CollabResource, brought: Brought): Promise<string> {
  const kind = KINDS.get(resource.resource_type);
  if (!kind) return '';
  const copy = copyFor(resource, brought);
  const id = await idOf(copy);
  if (id === copy.id && !(await kind.keep(copy))) throw new Error(NO_ROOM);
  return addressOfOwn({ ...resource, resource_id: id });
}

const copyFor = (resource: CollabResource, brought: Brought): Copy => ({
  id: copyId(resource),
  name: nameFor(resource, brought.names.get(resource.owner_id) ?? 'Member'),
  resource,
  brought,
});

/** Under which id the user has it, or will. What all write in becomes a copy of its own, for its words go on. */
async function idOf(copy: Copy): Promise<string> {
  const { resource_type: type, share_mode: mode } = copy.resource;
  const known = mode === 'collaborate' ? undefined : await KINDS.get(type)?.known?.(copy);
  return known?.id ?? copy.id;
}

async function knownNote(copy: Copy): Promise<NotebookNote | undefined> {
  const notebook = openNotebook();
  const [found, note] = [await notebook.seek(copy.id), noteOf(copy)];
  return found ?? notebook.load().notes.find((other) => isKnownNote(other, note));
}

async function keepNote(copy: Copy): Promise<boolean> {
  const notebook = openNotebook();
  return (await notebook.addOnce(noteOf(copy))) === 'kept' || notebook.isKept();
}

function noteOf({ id, name, resource }: Copy): NotebookNote {
  const { title } = name;
  const { body, verses: refs, tags } = resource.snapshot;
  const note = noteFrom({ title, body, refs, tags }, { title, sourceTool: '' });
  return { ...withCrossRefs(note, resource.snapshot), id, copyOf: sourceOf(resource, name) };
}

async function keepStudy({ id, name, resource, brought }: Copy): Promise<boolean> {
  const store = createStore(studiesStore);
  if (await store.find(({ studies }) => studies.find((study) => study.id === id))) return true;
  const { description, color, tags, items: found } = resource.snapshot;
  const study = newStudy({
    title: name.title,
    description: asText(description),
    color: asText(color),
    tags: cleanTags(tags),
  });
  const itemOf = async (item: Record<string, unknown>, index: number) => {
    const { label, note, link, kind, source } = item;
    const thing = brought.resources.findLast(
      ({ owner_id, resource_id }) => owner_id === resource.owner_id && resource_id === item.id,
    );
    const url = thing && addressOfOwn({ ...thing, resource_id: await idOf(copyFor(thing, brought)) });
    const ownersAlone = { kind, extra: url && { url } };
    return {
      ...(ownLink(link) ? itemOfThing(thingOf(parseLink(asText(link)).resource)) : ownersAlone),
      id: `${id}_${index}`,
      label,
      note,
      source,
      // A merge sorts them by their time.
      ts: study.created - index,
    };
  };
  const items = await Promise.all(parseList(found, (item) => item).map(itemOf));
  const copies = studiesStore.parse({ studies: [{ ...study, id, items, copyOf: sourceOf(resource, name) }] });
  const isStored = store.write({ studies: [...copies.studies, ...store.read().studies] });
  const isKept = isStored || (await store.isKept());
  // The study of the session's research lies beside it, and may still have room.
  if (!isKept) store.write({ studies: store.read().studies.filter((one) => one.id !== id) });
  return isKept;
}

async function knownDoc(copy: Copy): Promise<{ id: string } | undefined> {
  const docs = openDocs();
  const [found, doc] = [await docs.find(copy.id), docOf(copy)];
  return found ?? docs.stored().find((other) => isKnownDoc(other, doc));
}

async function keepDoc(copy: Copy): Promise<boolean> {
  const docs = openDocs();
  return (await docs.find(copy.id)) !== undefined || (await docs.add(docOf(copy))).isKept;
}

function docOf({ name, resource }: Copy): Doc {
  const sections = parseList(resource.snapshot.sections, ({ verses, ...section }) => ({
    id: asText(section.id),
    type: asText(section.type),
    title: asText(section.title),
    notes: asText(section.notes),
    verses: parseList(verses, ({ ref, text }) => ({ ref: asText(ref), text: asText(text) })),
  }));
  const copy = copyFrom(resource, { sections }, name);
  // In another style they only say its parts once more.
  return layoutOf(copy) === 'sections' ? copy : { ...copy, sections: [] };
}
