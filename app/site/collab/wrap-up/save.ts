import { itemOfThing } from '../../journey/core/item-of-thing';
import { replacing } from '../../journey/core/open-store';
import { type ItemDraft, newStudy, type Study, studiesStore, withItem } from '../../journey/core/studies';
import { messageOf } from '../../lib/basics/errors';
import { hash32 } from '../../lib/basics/hash';
import { asText, asTime } from '../../lib/basics/values';
import { completed } from '../../lib/links/completed';
import { linkOf } from '../../lib/links/resource';
import { thingOf } from '../../lib/links/thing';
import { phrase } from '../../lib/page/translate';
import { createStore } from '../../lib/store/synced-store';
import { openNotebook } from '../../notebook/core/store';
import type { NotebookNote } from '../../notebook/core/types';
import { createDrafts } from '../core/drafts';
import { NO_ROOM } from '../core/no-room';
import { resourceOfPin } from '../core/pins';
import { addressOfAnswer } from '../core/research';
import type { CollabResource, CollabSession, CollabTrayItem } from '../core/rows';
import { addressOfOwn, keepBrought } from './brought';
import type { SessionWork } from './collect';
import { keepCopies } from './copies';

/** Stands for a study that is made for the session's research. */
export const NEW_STUDY = '__new__';

/** A note that came from a session. The notebook carries its source along. */
interface SessionNote extends NotebookNote {
  source: 'collab';
}

/** What of a session becomes a note. */
type NotePart = 'Annotations' | 'Discussion Thread' | 'Not Sent';

export const noteTitle = ({ title }: CollabSession, part: NotePart) =>
  `${title || 'Study Session'} — ${part}`;

/**
 * Puts a part of a session into the notebook, and fails where page storage doesn't take it. Whoever has come back to the
 * session has one note of it, unless they have written in that meanwhile.
 */
export async function keepNote(
  session: CollabSession,
  part: NotePart,
  body: string,
  typedTitle = '',
): Promise<void> {
  const notebook = openNotebook();
  const prefix = part === 'Discussion Thread' ? 'cd' : 'cn';
  // The user's other device may save the same.
  const idOf = (text: string) =>
    `${prefix}_${asTime(session.started_at).toString(36)}_${hash32(`${session.id} ${part}${text}`)}`;
  const ownTitle = typedTitle === noteTitle(session, part) ? '' : typedTitle;
  const first = await notebook.seek(idOf(''));
  const saved =
    first && hasAllOf(body, first.body)
      ? notebook.touch(first.id, { title: ownTitle || first.title, body })
      : await notebook.addOnce(noteWith(first ? idOf(body) : idOf('')));
  if (saved !== 'kept' && !(await notebook.isKept())) throw new Error(NO_ROOM);

  function noteWith(id: string): SessionNote {
    const now = Date.now();
    return {
      id,
      title: ownTitle || noteTitle(session, part),
      body,
      refs: [],
      folder: '',
      source: 'collab',
      session_id: session.id,
      createdAt: now,
      updatedAt: now,
    };
  }
}

function hasAllOf(text: string, earlier: string): boolean {
  const lines = new Set(text.split('\n'));
  return earlier.split('\n').every((line) => lines.has(line));
}

/** Keeps what the user was writing in a session and hasn't sent. False where there is nothing. */
export async function keepUnsent(session: CollabSession): Promise<boolean> {
  const drafts = createDrafts(session.id);
  const texts = drafts.texts();
  if (texts.length === 0) return false;
  await keepNote(session, 'Not Sent', texts.join('\n\n'));
  drafts.forget();
  return true;
}

/** What was collected, as a study has it. */
interface Pin {
  item: CollabTrayItem;
  draft: ItemDraft;
  /** Why the user has no copy of it, so that it leads nowhere. */
  fault?: string;
}

/**
 * Files what was collected into a study, and gives the number of things. It fails where one of them leads nowhere, but only when
 * all are filed.
 */
export async function keepResearch(
  session: CollabSession,
  work: SessionWork,
  choice: string,
): Promise<number> {
  const pins: Pin[] = [];
  // One after the other: what was brought twice is kept once.
  for (const item of work.tray) {
    const pin = await pinOf(item, work);
    // A study that was brought is no part of itself.
    if (pin.draft.extra?.url !== linkOf({ type: 'study', id: choice })) pins.push(pin);
  }
  const store = createStore(studiesStore);
  const wanted = choice === NEW_STUDY ? studyId(session) : choice;
  const known = await store.find(({ studies }) => studies.find(({ id }) => id === wanted));
  if (!known && choice !== NEW_STUDY) throw new Error('This study is no longer there.');

  let study = known ?? studyFor(session);
  const filedAs = new Set<string>();
  for (const { item, draft } of pins) {
    // The user's other device may file the same.
    const id = `itm_${hash32(item.id)}_0`;
    const filed = study.items.find((one) => one.id === id);
    const extra = { ...filed?.extra, ...draft.extra, session_id: session.id };
    // What was filed before may have led to an earlier copy, or nowhere.
    const present = study.items.map((one) => (one === filed ? { ...one, extra } : one));
    const added = withItem(
      { ...study, items: present },
      { ...draft, source: `collab:${item.source_tool || ''}`, note: item.body || '', extra },
    );
    const isNew = present.every((other) => other.id !== added.item.id);
    const items = added.study.items.map((one) => (isNew && one === added.item ? { ...one, id } : one));
    filedAs.add(isNew ? id : added.item.id);
    study = { ...added.study, items };
  }
  const { studies } = store.read();
  const isStored = store.write({ studies: known ? replacing(studies, study) : [study, ...studies] });
  if (!isStored && !(await store.isKept())) throw new Error(NO_ROOM);
  const lacking = pins.filter(({ fault }) => fault);
  if (lacking.length > 0) {
    const names = lacking.map(({ draft }) => `“${draft.label}”`).join(', ');
    const rest = phrase`Missing: ${names}. The rest of the research is saved.`;
    throw new Error(`${phrase(lacking[0]?.fault ?? '')} ${rest}`);
  }
  return filedAs.size;
}

/** What was pinned, as it comes from its own tool's menu: there it may have gone into the same study. */
async function pinOf(item: CollabTrayItem, work: SessionWork): Promise<Pin> {
  const resource = resourceOfPin(item);
  if (resource) return { item, draft: itemOfThing(await completed(thingOf(resource))) };
  const { kind, ref, label } = item;
  const isShared = kind === 'shared_resource';
  let fault = '';
  const found = isShared ? addressOfShared(item, work) : addressOfAnswer(item, work.names.get(item.added_by));
  const url = await found.catch((error) => {
    fault = messageOf(error, 'Please try again.');
    return '';
  });
  // What was shared has its own title as its reference.
  const name = (isShared && ref) || label || ref || '';
  const draft = { kind: kind || 'text', ref: ref || null, label: name, extra: url ? { url } : null };
  return { item, draft, fault };
}

/** Where the user finds what was shared: it is their own, or a copy is, which this keeps. Empty where the session lacks it. */
async function addressOfShared(
  { added_by: owner, payload }: CollabTrayItem,
  work: SessionWork,
): Promise<string> {
  const { common, resources, names } = work;
  const isThis = ({ resource_id, owner_id }: CollabResource) =>
    resource_id === asText(payload.resourceId) && owner_id === owner;
  const text = common.find(isThis);
  if (text) {
    const [copy] = await keepCopies([text], names);
    return addressOfOwn({ ...text, resource_id: copy?.id ?? '' });
  }
  const resource = resources.findLast(isThis);
  if (!resource) return '';
  const isOwn = owner === window.CloudAccount?.getUser()?.id;
  return isOwn ? addressOfOwn(resource) : keepBrought(resource, work);
}

/** The same on all devices of the user's, so that there is one. */
const studyId = ({ id }: CollabSession) => `sty_${hash32(id)}_0`;

function studyFor(session: CollabSession): Study {
  const { title, passage_anchor: passage } = session;
  const from = 'Saved from Collaborative Study Session';
  const study = newStudy({
    title: title || 'Study Session',
    description: passage ? `${from} — ${passage}` : from,
    color: 'burgundy',
    tags: ['collab', 'session'],
  });
  return { ...study, id: studyId(session) };
}
