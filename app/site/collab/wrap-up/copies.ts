import { readDoc } from '../../builder/core/normalise';
import { shownParts } from '../../builder/core/shown-parts';
import { type Docs, openDocs } from '../../builder/core/store/docs';
import { openSnapshots } from '../../builder/core/store/snapshots';
import type { CopySource, Doc, DocSection } from '../../builder/core/types';
import { hash32 } from '../../lib/basics/hash';
import { asText, asTime, cut, firstText } from '../../lib/basics/values';
import type { TextAtService } from '../../shared/collab-documents';
import { answerOf } from '../core/answer';
import { type AwaitedCopy, addAwaited, awaitedCopies, setAwaited } from '../core/awaited-copies';
import { withoutAsOf } from '../core/copy-title';
import { saysOther, wordsOf } from '../core/copy-words';
import { LATE_WORDS_MS, lockOf } from '../core/live-stamp';
import { loadTexts } from '../core/load-texts';
import { NO_ROOM } from '../core/no-room';
import type { CollabResource } from '../core/rows';

/** By now the others' pages have told the service what was written last. */
const LOOKS_AGAIN_MS = 15_000;
/**
 * So long a page looks as often as that, from when it begins: the session may just be over, and somebody write on. The owner's
 * takes last words in only when its wrap-up is closed.
 */
const JUST_OVER_MS = 3 * 60_000;
/**
 * Last words are taken in once the text has rested for so long. Of a sentence that is still being written, each of the user's
 * devices would have another half, and both when they meet.
 */
const RESTS_MS = 10_000;
/** After that, one that stays open looks for the words of somebody who had no connection. */
const GOES_ON_LOOKING_MS = 60_000;
/** Most of them come soon. After that, any page looks only now and then. */
const SOON_MS = 10 * 60_000;

/** The user's own copy of somebody else's document: the same one on all their devices, and nobody else's. */
export const copyId = ({ id }: Pick<CollabResource, 'id'>, text = '') =>
  `d_${hash32(`${window.CloudAccount?.getUser()?.id}/${id}${text}`)}_0`;

/** What a copy says, in short. */
const nameOf = ({ title, sections }: Pick<Doc, 'title' | 'sections'>) =>
  hash32(JSON.stringify([title, sections.map(({ id, title, notes }) => [id, title, notes])]));

const isUntouched = (doc: Doc) => doc.copyOf?.kept === nameOf(doc);

const read = async (resource: CollabResource): Promise<TextAtService> => (await loadTexts()).read(resource);

/** A document of the user's own, which may lack what was written last. */
interface KeptCopy {
  id: string;
  isWhole: boolean;
}

/** Puts what all have written into documents of the user's own, one for each text. */
export async function keepCopies(
  resources: CollabResource[],
  names: Map<string, string>,
): Promise<KeptCopy[]> {
  const docs = openDocs();
  await docs.whole();
  const texts = await Promise.all(resources.map(read));
  const kept: AwaitedCopy[] = [];
  for (const [index, resource] of resources.entries()) {
    const copy = await keepCopy(docs, resource, texts[index] as TextAtService, names.get(resource.owner_id));
    kept.push({ row: resource.id, copy, next: 0 });
  }
  awaitLastWords(kept);
  return kept.map(({ copy }, index) => ({ id: copy, isWhole: texts[index]?.asOf === undefined }));
}

/** Sees to it that documents still get what somebody writes last in their texts. */
export function awaitLastWords(copies: AwaitedCopy[]): void {
  if (copies.length === 0) return;
  addAwaited(copies);
  justOverUntil = Date.now() + JUST_OVER_MS;
  lookAgain();
}

const isWrittenIn = ({ since = 0 }: Pick<AwaitedCopy, 'since'>) => Date.now() - since < RESTS_MS;

let justOverUntil = 0;
let looking: ReturnType<typeof setTimeout> | undefined;
function lookAgain(): void {
  clearTimeout(looking);
  const pause = Date.now() < justOverUntil ? LOOKS_AGAIN_MS : GOES_ON_LOOKING_MS;
  looking = setTimeout(() => void look(), awaitedCopies().some(isWrittenIn) ? RESTS_MS : pause);
}

/** Gives the copy's id. One in which the user has written since stays as it is, and gets another beside it, with a number. */
async function keepCopy(
  docs: Docs,
  resource: CollabResource,
  text: TextAtService,
  owner = 'Member',
): Promise<string> {
  const all = new Map(docs.load().map((doc) => [doc.id, doc]));
  const first = all.get(copyId(resource));
  let [id, name] = [copyId(resource), first ? nameIn(first) : nameFor(resource, owner)];
  for (let number = 2; all.has(id); number++) {
    const known = all.get(id) as Doc;
    if (isUntouched(known)) return renew(docs, known, resource, text);
    id = copyId(resource, ` ${number}`);
    name = numbered(nameIn(first as Doc), number);
  }
  const { doc, isKept } = await docs.add({ ...copyFrom(resource, text, name), id });
  if (!isKept) throw new Error(NO_ROOM);
  return doc.id;
}

/** Adds what the text has beyond a copy. Nothing goes from the copy, whatever was deleted or never reached the service. */
async function renew(docs: Docs, known: Doc, resource: CollabResource, text: TextAtService): Promise<string> {
  const own = text.addTo(known.sections, asText(known.copyOf?.state));
  const notes = new Map(own.map((section) => [section.id, section.notes]));
  const sections = text.sections.map((section) => ({
    ...section,
    notes: notes.get(section.id) ?? section.notes,
  }));
  const removed = own.filter(({ id }) => sections.every((section) => section.id !== id));
  const copy = copyFrom(resource, { ...text, sections }, nameIn(known), removed);
  if (copy.copyOf?.kept === known.copyOf?.kept) return known.id;
  const { title, sections: renewed, copyOf } = copy;
  if (!docs.save(Object.assign(known, { title, sections: renewed, copyOf })) && !(await docs.isKept()))
    throw new Error(NO_ROOM);
  return known.id;
}

/** Adds the same to a copy in which the user has written. All else stays as they have it. */
function addRest(docs: Docs, known: Doc, resource: CollabResource, text: TextAtService): void {
  const { state, words } = known.copyOf ?? {};
  if (!state || !words) return;
  const own = text.addTo(known.sections, state);
  const isNew = ({ id }: Pick<DocSection, 'id'>) => !(id in words);
  const added = copyFrom(resource, { sections: text.sections.filter(isNew) }, nameIn(known)).sections;
  const title = withoutAsOf(known.title);
  const isSame = own.every((section, index) => section === known.sections[index]);
  if (isSame && added.length === 0 && title === known.title) return;
  const unwritten = own.filter((_, index) => !saysOther(words, known.sections[index] as DocSection));
  const copyOf = {
    ...(known.copyOf as CopySource),
    state: text.state,
    words: { ...words, ...wordsOf([...unwritten, ...added]) },
  };
  keepBefore(known);
  if (!docs.save({ ...known, title, sections: [...own, ...added], copyOf })) throw new Error(NO_ROOM);
}

const keepBefore = (doc: Doc) =>
  (window.BX_Snapshots ?? openSnapshots()).push(doc.id, doc, 'Before the session’s last words');

/** A copy's title, and the end of that which tells of the session. */
export interface CopyName {
  title: string;
  origin: string | undefined;
}

const nameIn = ({ title, copyOf }: Doc): CopyName => ({ title, origin: copyOf?.origin });

const numbered = ({ title, origin }: CopyName, number: number): CopyName => ({
  title: `${withoutAsOf(title)} (${number})`,
  origin: origin && `${origin} (${number})`,
});

const MAX_NAME_LENGTH = 40;

/**
 * By its owner, a copy can be told from the user's own documents, and by its time from that of another session. The user's
 * devices may write that differently.
 */
export function nameFor({ title, snapshot, shared_at }: CollabResource, owner: string): CopyName {
  const when = new Date(shared_at).toLocaleString([], { dateStyle: 'medium', timeStyle: 'short' });
  const origin = ` · ${cut(owner, MAX_NAME_LENGTH)}, ${when}`;
  return { title: `${firstText(snapshot.title, title).trim() || 'Untitled'}${origin}`, origin };
}

/** What a copy knows of the thing that it was made of. */
export const sourceOf = (
  { id: row, resource_id: id, owner_id: owner }: CollabResource,
  { origin }: CopyName,
): CopySource => ({ owner, id, row, kept: '', ...(origin && { origin }) });

/** A document of the user's own, made of what somebody else's says. */
export function copyFrom(
  resource: CollabResource,
  { sections, asOf, state }: Pick<TextAtService, 'sections' | 'asOf'> & { state?: string },
  name: CopyName,
  more: DocSection[] = [],
): Doc {
  const when =
    asOf && ` (as of ${new Date(asOf).toLocaleString([], { dateStyle: 'medium', timeStyle: 'short' })})`;
  const copied = sections.map(({ type, verses, ...section }) => ({
    ...section,
    kind: type,
    verses: verses.map(({ ref, text }) => ({ ref, txt: text })),
  }));
  const copy = readDoc({
    ...shownParts(resource.snapshot),
    id: copyId(resource),
    title: `${withoutAsOf(name.title)}${when || ''}`,
    created: Date.now(),
    sections: [...copied, ...more],
  });
  copy.copyOf = {
    ...sourceOf(resource, name),
    kept: nameOf(copy),
    words: wordsOf(copy.sections),
    ...(state && { state }),
  };
  return copy;
}

/**
 * Brings the user's own documents and their copies up to what the texts say by now, and sees to it that they get the rest.
 */
export function completeCopies(): Promise<void> {
  justOverUntil = Date.now() + JUST_OVER_MS;
  return look();
}

function look(): Promise<void> {
  return navigator.locks.request('qv-collab-copies', async () => {
    const looks = new Map<string, Look | undefined>();
    for (const entry of awaitedCopies())
      if (entry.next <= Date.now()) looks.set(entry.row, await complete(entry).catch(() => ({ next: 0 })));
    const rest = awaitedCopies().flatMap((entry) => {
      const found = looks.has(entry.row) ? looks.get(entry.row) : entry;
      return found ? { ...entry, ...found } : [];
    });
    setAwaited(rest);
    if (rest.length > 0) lookAgain();
  });
}

type Look = Pick<AwaitedCopy, 'next' | 'seen' | 'since'>;

/** Answers with what this look has brought; with nothing when nothing is awaited any more. */
async function complete({ row, copy, ...last }: AwaitedCopy): Promise<Look | undefined> {
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client) return { next: 0 };
  const find = async <Row>(table: string, id: string) =>
    (await answerOf<Row[]>(client.from(`gw_collab_${table}`).select().eq('id', id)))[0];
  const resource = await find<CollabResource>('shared_resources', row);
  // Nobody reads a session that they have left, or that ended a month ago.
  if (!resource) return undefined;
  const session = await find<{ ended_at: string | null }>('sessions', resource.session_id);
  const text = await read(resource);
  if (text.asOf !== undefined) return { next: 0 };
  const seen = hash32(text.state);
  const look = { next: 0, seen, since: seen === last.seen ? last.since : Date.now() };
  const over = session?.ended_at ? Date.now() - asTime(session.ended_at) : 0;
  // Later, hardly anybody writes on, and whoever opens their copy finds it whole.
  if (over < JUST_OVER_MS && isWrittenIn(look)) return look;
  if (resource.owner_id === window.CloudAccount?.getUser()?.id) {
    if (!(await completeOwn(resource, text))) return look;
  } else {
    const docs = openDocs();
    const known = docs.load().find(({ id }) => id === copy);
    if (!known) return undefined;
    if (isUntouched(known)) await renew(docs, known, resource, text);
    else addRest(docs, known, resource, text);
  }
  if (over > LATE_WORDS_MS) return undefined;
  return over > SOON_MS ? { ...look, next: Date.now() + SOON_MS } : look;
}

/** Whether the owner's document has all that the text says. As long as one of their pages is in the session, that sees to it. */
function completeOwn(resource: CollabResource, { bringInto }: TextAtService): Promise<boolean> {
  return navigator.locks.request(lockOf(resource.id), { ifAvailable: true }, (lock) => {
    if (!lock || !bringInto) return false;
    const docs = openDocs();
    const find = () => docs.load().find(({ id }) => id === resource.resource_id);
    const [before, doc] = [find(), find()];
    if (!before || !doc || !bringInto(doc)) return true;
    keepBefore(before);
    return docs.save(doc);
  });
}
