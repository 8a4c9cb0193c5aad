import { layoutOf } from '../../builder/core/contents';
import { openDocs } from '../../builder/core/store/docs';
import { itemOfThing } from '../../journey/core/item-of-thing';
import { newStudy, studiesStore } from '../../journey/core/studies';
import { asText } from '../../lib/basics/values';
import { linkOf, ownLink, parseLink } from '../../lib/links/resource';
import { thingOf } from '../../lib/links/thing';
import { parseList } from '../../lib/store/records';
import { createStore } from '../../lib/store/synced-store';
import { withCrossRefs } from '../../notebook/core/for-others';
import { noteFrom } from '../../notebook/core/notes';
import { openNotebook } from '../../notebook/core/store';
import { cleanTags } from '../../research/core/text';
import { kindOf, SHARE_KINDS } from '../core/kinds';
import { NO_ROOM } from '../core/no-room';
import type { CollabResource } from '../core/rows';
import type { SessionWork } from './collect';
import { type CopyName, copyFrom, copyId, nameFor, sourceOf } from './copies';

/** A copy of the user's own, of what somebody has brought to be read. */
interface Copy {
  id: string;
  name: CopyName;
  resource: CollabResource;
  /** All that was brought. */
  resources: CollabResource[];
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
export async function keepBrought(
  resource: CollabResource,
  { resources, names }: Pick<SessionWork, 'resources' | 'names'>,
): Promise<string> {
  const keep = KEEPERS.get(resource.resource_type);
  if (!keep) return '';
  const name = nameFor(resource, names.get(resource.owner_id) ?? 'Member');
  if (!(await keep({ id: copyId(resource), name, resource, resources }))) throw new Error(NO_ROOM);
  return addressOfCopy(resource);
}

const addressOfCopy = (resource: CollabResource) =>
  addressOfOwn({ ...resource, resource_id: copyId(resource) });

async function keepNote({ id, name, resource }: Copy): Promise<boolean> {
  const { title } = name;
  const { body, verses: refs, tags } = resource.snapshot;
  const note = noteFrom({ title, body, refs, tags }, { title, sourceTool: '' });
  const copy = { ...withCrossRefs(note, resource.snapshot), id, copyOf: sourceOf(resource, name) };
  const notebook = openNotebook();
  return (await notebook.addOnce(copy)) === 'kept' || notebook.isKept();
}

async function keepStudy({ id, name, resource, resources }: Copy): Promise<boolean> {
  const store = createStore(studiesStore);
  if (await store.find(({ studies }) => studies.find((study) => study.id === id))) return true;
  const { description, color, tags, items: found } = resource.snapshot;
  const study = newStudy({
    title: name.title,
    description: asText(description),
    color: asText(color),
    tags: cleanTags(tags),
  });
  const items = parseList(found, (item) => item).map((item, index) => {
    const { label, note, link, kind, source } = item;
    const brought = resources.findLast(
      ({ owner_id, resource_id }) => owner_id === resource.owner_id && resource_id === item.id,
    );
    const ownersAlone = { kind, extra: brought && { url: addressOfCopy(brought) } };
    return {
      ...(ownLink(link) ? itemOfThing(thingOf(parseLink(asText(link)).resource)) : ownersAlone),
      id: `${id}_${index}`,
      label,
      note,
      source,
      // A merge sorts them by their time.
      ts: study.created - index,
    };
  });
  const copies = studiesStore.parse({ studies: [{ ...study, id, items, copyOf: sourceOf(resource, name) }] });
  const isStored = store.write({ studies: [...copies.studies, ...store.read().studies] });
  const isKept = isStored || (await store.isKept());
  // The study of the session's research lies beside it, and may still have room.
  if (!isKept) store.write({ studies: store.read().studies.filter((one) => one.id !== id) });
  return isKept;
}

async function keepDoc({ id, name, resource }: Copy): Promise<boolean> {
  const docs = openDocs();
  if (await docs.find(id)) return true;
  const sections = parseList(resource.snapshot.sections, ({ verses, ...section }) => ({
    id: asText(section.id),
    type: asText(section.type),
    title: asText(section.title),
    notes: asText(section.notes),
    verses: parseList(verses, ({ ref, text }) => ({ ref: asText(ref), text: asText(text) })),
  }));
  const copy = copyFrom(resource, { sections }, name);
  // In another style they only say its parts once more.
  if (layoutOf(copy) !== 'sections') copy.sections = [];
  return (await docs.add(copy)).isKept;
}
