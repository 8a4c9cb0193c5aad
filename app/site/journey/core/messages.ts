import { asText, asTime, cut, textAfter } from '../../lib/basics/values';
import { sameJson } from '../../lib/store/json';
import { changeTime } from '../../lib/store/latest';
import { mergeLists } from '../../lib/store/merge';
import {
  asOrigin,
  joinTexts,
  type Origin,
  originAfter,
  withOrigin,
  withRenewedText,
} from '../../lib/store/origin';
import { lastingIn, lastingList } from '../../lib/store/parts';
import { idIn, recordId } from '../../lib/store/record-id';
import { parseList } from '../../lib/store/records';
import { isRecord } from '../../lib/store/storage';
import type { StoreParts } from '../../lib/store/synced-store';
import { joinTextsOf } from '../../lib/store/versions';
import { signOf } from '../../notebook/core/text/signs';

export const CATEGORIES = ['reflection', 'prayer', 'revelation', 'sermon_seed', 'encouragement', 'note'];

/** A short writing of the user's own, anchored to verses. */
export interface Message extends Origin {
  id: string;
  title: string;
  body: string;
  /** One of `CATEGORIES`, unless it came from elsewhere. */
  category: string;
  verseRefs: VerseAnchor[];
  /** In lower case. */
  tags: string[];
  linkedStudyId: string | null;
  /** The address of what it was made from: a word, a place, an event. */
  link?: string;
  pinned: boolean;
  starred: boolean;
  archived: boolean;
  createdAt: number;
  updatedAt: number;
  /** When its heading last changed, which is all that was typed beside the body. */
  headedAt?: number;
}

export interface VerseAnchor {
  /** "Romans 8:28" */
  ref: string;
  /** The verse's words, where the tool that saved it had them. */
  text: string;
}

export interface MessagesState {
  messages: Message[];
}

export interface MessageFields
  extends Partial<Pick<Message, 'title' | 'body' | 'category' | 'tags' | 'linkedStudyId'>> {
  verseRefs?: (string | Partial<VerseAnchor>)[];
}

export type MessageDraft = MessageFields & Pick<Partial<Message>, 'starred' | 'link'>;

export const MAX_MESSAGE_TITLE = 300;
/** What may be typed; what comes from another tool may be longer. */
export const MAX_BODY = 20_000;

const idOf = ({ id }: Message) => id;

/** The name under which it is marked that a star or a pin was taken away. */
export const flagMark = (id: string, flag: 'starred' | 'pinned') => `${id}/${flag}`;

export const messagesStore: StoreParts<MessagesState> = {
  key: 'qv_message_bank_v1',
  tool: 'message_bank',
  empty: { messages: [] },
  parse: (found) => ({ messages: parseList(isRecord(found) ? found.messages : found, asMessage) }),
  merge: mergeMessages,
  renew: renewMessages,
  written: 'body',
  joinRest: joinTextsOf({ titles: ['title'] }),
  lasting: lastingIn(
    'messages',
    lastingList(idOf, ({ updatedAt }) => updatedAt),
  ),
  records: ({ messages }, sieve) => ({
    messages: sieve.list(messages, idOf, 'updatedAt').map((message) => ({
      ...message,
      pinned: message.pinned && sieve.keeps(flagMark(message.id, 'pinned')),
      starred: message.starred && sieve.keeps(flagMark(message.id, 'starred')),
    })),
  }),
};

const headingOf = ({ title, category, verseRefs, tags, linkedStudyId }: Message) => ({
  title,
  category,
  verseRefs,
  tags,
  linkedStudyId,
});

/**
 * Merges two devices' messages: each in its later version, with either's star and pin, and with all that was written in
 * it apart.
 */
export function mergeMessages(one: MessagesState, other: MessagesState): MessagesState {
  const both = [...one.messages, ...other.messages];
  const pinned = new Set(both.filter((message) => message.pinned).map(idOf));
  const starred = new Set(both.filter((message) => message.starred).map(idOf));
  const flagged = both.map((message) => ({
    ...message,
    pinned: pinned.has(message.id),
    starred: starred.has(message.id),
  }));
  return { messages: mergeLists(flagged, [], { id: idOf, time: 'updatedAt', join: joinMessages }) };
}

const textOf = (message: Message) => ({ ...message, text: message.body, time: message.updatedAt });

/** A pin or an archiving that is later takes nothing back of what was written before it elsewhere. */
function joinMessages(later: Message, earlier: Message): Message {
  const [own, { headedAt = 0 }] = [later.headedAt ?? 0, earlier];
  const message = headedAt > own ? { ...later, ...headingOf(earlier), headedAt } : later;
  const both = joinTexts(textOf(later), textOf(earlier));
  return both ? withOrigin({ ...message, body: both.text }, both) : message;
}

function renewMessages(earlier: MessagesState, present: MessagesState): MessagesState {
  const today = new Map(present.messages.map((message) => [message.id, message]));
  const messages = earlier.messages.map((message) => {
    const rival = today.get(message.id);
    if (!rival || message.updatedAt <= rival.updatedAt) return message;
    return { ...withRenewedText(message, rival, 'updatedAt'), headedAt: changeTime(rival.headedAt) };
  });
  return { messages };
}

function asMessage(found: Record<string, unknown>): Message {
  const message = {
    ...found,
    id: idIn(found),
    title: asText(found.title),
    body: asText(found.body),
    category: asText(found.category) || 'note',
    verseRefs: asAnchors(found.verseRefs) ?? [],
    tags: asTags(found.tags) ?? [],
    linkedStudyId: asText(found.linkedStudyId) || null,
    ...(found.link !== undefined && { link: asText(found.link) }),
    pinned: Boolean(found.pinned),
    starred: Boolean(found.starred),
    archived: Boolean(found.archived),
    createdAt: asTime(found.createdAt),
    updatedAt: asTime(found.updatedAt),
    ...(found.headedAt !== undefined && { headedAt: asTime(found.headedAt) }),
  };
  return withOrigin<Message>(message, asOrigin(found));
}

/** Of a longer passage a message has only the beginning beside its body. */
export const VERSE_LENGTH = 500;

function asAnchors(found: unknown): VerseAnchor[] | undefined {
  if (!Array.isArray(found)) return undefined;
  return found.map((entry: unknown) => {
    const { ref, text } = isRecord(entry) ? entry : { ref: entry, text: '' };
    // Cut short, a reference would cite something else.
    return { ref: asText(ref), text: cut(asText(text), VERSE_LENGTH) };
  });
}

function asTags(found: unknown): string[] | undefined {
  if (!Array.isArray(found)) return undefined;
  return found.map((tag) => cut(asText(tag).toLowerCase().trim(), 60).trimEnd()).filter(Boolean);
}

/** The beginning of a text as its title: the sign of a list is none of its words. */
export const titleOfText = (text: string) => cut(text.slice(signOf(text).length), 80);

/** How messages are called without a heading: as their first line begins, or all of their text. */
const MADE_TITLES = [
  (body: string) => titleOfText(body.trim().split('\n', 1)[0] ?? ''),
  (body: string) => titleOfText(body.trim()),
];

/** The title of a message whose text has changed: one that was made of that follows it, until somebody types another. */
function titleAfter({ title, body }: Message, changed: string): string {
  const make = MADE_TITLES.find((titleOf) => titleOf(body) === title);
  return (body !== changed && make?.(changed)) || title;
}

/** A new message; nothing without title and body. The body's beginning serves where there is no title. */
export function newMessage({ starred, link, ...fields }: MessageDraft, now = Date.now()): Message | null {
  const body = asText(fields.body).trim();
  const title = asText(fields.title).trim() || titleOfText(body);
  if (!title) return null;
  const blank = asMessage({ id: recordId('msg'), title, body, ...(link && { link }) });
  const message = withFields(blank, { ...fields, title, body });
  return { ...message, starred: Boolean(starred), createdAt: now, updatedAt: now };
}

/** The message with these fields. What isn't given stays, and so does the category where an unknown one is given. */
export function withFields(message: Message, fields: MessageFields): Message {
  const { title, category = '', verseRefs, tags } = fields;
  const body = asText(fields.body ?? message.body);
  const isTitled = title !== undefined && title !== message.title;
  return {
    ...message,
    title: isTitled ? textAfter(title, message.title, MAX_MESSAGE_TITLE) : titleAfter(message, body),
    body,
    category: CATEGORIES.includes(category) ? category : message.category,
    verseRefs: asAnchors(verseRefs) ?? message.verseRefs,
    tags: asTags(tags) ?? message.tags,
    linkedStudyId: asText({ ...message, ...fields }.linkedStudyId) || null,
  };
}

/** A message after a change, with what tells other devices which part of it is new. */
export function stamped(before: Message, after: Message): Message {
  const origin = originAfter(textOf(before), after.body);
  const isHeadedAnew = !sameJson(headingOf(before), headingOf(after));
  return {
    ...withOrigin(after, origin),
    ...(isHeadedAnew && { headedAt: changeTime(before.headedAt) }),
    updatedAt: changeTime(before.updatedAt),
  };
}

/** A message's references: "Romans 8:28", "John 3:16". */
export function refsOf({ verseRefs }: Message): string[] {
  return verseRefs.map(({ ref }) => ref).filter(Boolean);
}

/** A copy made by hand, which leaves the texts where they are: a search copies thousands of messages at each key. */
export function copyOf(message: Message): Message {
  return {
    ...message,
    verseRefs: message.verseRefs.map((anchor) => ({ ...anchor })),
    tags: [...message.tags],
  };
}
