/*
 * Turns the records that the tools keep into timeline events of one shape. `collect` hands each
 * converter one record at a time and sorts what comes back, so nothing here depends on order. A
 * converter returns undefined for a record that has nothing to show, and `collect` drops it.
 * Titles, subtitles and times fall back from one field to the next, since records may lack any of
 * them. The subtitles of notebook notes and sermons are getters, worked out only when read;
 * copying such an event with a spread reads them too.
 */
import { wordCount } from '../../builder/core/contents';
import { readDoc } from '../../builder/core/normalise';
import type { StoredDoc } from '../../builder/core/store/docs-form';
import { onceEach } from '../../lib/basics/once-each';
import { asText, asTime, cut, firstText } from '../../lib/basics/values';
import { countOf } from '../../lib/basics/wording';
import { englishName } from '../../lib/bible/books';
import type { Resource } from '../../lib/links/resource';
import { safeLink } from '../../lib/links/safe-link';
import { wordName } from '../../lib/links/thing';
import { phrase } from '../../lib/page/translate';
import { addressOf, kindOfDoc, titleOf } from '../../my-library/core/title-and-address';
import type { VerseNote } from '../../my-library/core/verse-notes';
import { nameOfCard } from '../../notebook/core/references/parse';
import { excerptOf } from '../../notebook/core/text/excerpt';
import type { NotebookNote } from '../../notebook/core/types';
import type { StartedPlan } from '../../reading-plans/core/plans';
import { planProgressLabel } from '../../reading-plans/core/progress';
import type { ChatSession } from '../../research/core/types';
import { type SavedRecord, savedId } from '../../topics/core/saved-items';
import type { TrayItem } from '../../tray/core/items';
import { type Message, refsOf } from '../core/messages';
import { eventOf, MAX_SUBTITLE, MAX_TITLE } from './event';
import type { TimelineEvent } from './types';

/**
 * The chat modes that have a name of their own. Any other mode, such as 'passage', is shown as
 * 'Chat'.
 */
const CHAT_SOURCES = new Map([
  ['ai', 'Explorer'],
  ['dr', 'Deep Research'],
  ['trace', 'Doctrine Trace'],
]);

export function chatEvent(session: ChatSession): TimelineEvent | undefined {
  const { id, mode, turns } = session;
  // The user's own title comes first, then the stored one, then the first question or prompt. The
  // `?.` is needed because a session without turns gets this far.
  const title = firstText(session.customTitle, session.title, turns[0]?.q, turns[0]?.prompt);
  // Even a titled session is left out while it has no turns, and so is one whose only turn is
  // empty.
  if (turns.length === 0 || !title) return undefined;
  return eventOf({
    id: `chat:${id}`,
    kind: 'chat',
    source: CHAT_SOURCES.get(mode) ?? 'Chat',
    ts: asTime(session.updated),
    title: cut(title, MAX_TITLE),
    subtitle: countOf(turns.length, 'turn'),
    url: addressOf('chat', session, 'journey'),
    meta: { sessionId: id, mode },
  });
}

export function notebookEvent(note: NotebookNote): TimelineEvent | undefined {
  const { id, refs } = note;
  const [title, body] = [titleOf('note', note.title), note.body.trim()];
  // A new note is stored under the title of a nameless one.
  if (!body && refs.length === 0 && title === titleOf('note', '')) return undefined;
  const event = eventOf({
    id: `notebook:${id}`,
    kind: 'notebook_note',
    source: 'Notebook',
    ts: note.updatedAt || note.createdAt || 0,
    title,
    subtitle: '',
    url: addressOf('note', note, 'journey'),
    meta: { noteId: id, refCount: refs.length },
  });
  // The spread has to come first: after the getter, the empty subtitle of `event` would replace
  // it.
  return {
    ...event,
    // Only the few notes that are shown are read.
    get subtitle() {
      // Where the text gives no excerpt, as with a locked note, the references stand in for it:
      // "Ruth 1:16".
      return cut(excerptOf(note), MAX_SUBTITLE) || refs.map(nameOfCard).join('; ');
    },
  };
}

export function verseNoteEvent({ key, text, time, hasHighlight, hasBookmark }: VerseNote): TimelineEvent {
  const parts = key.split('.');
  const [book = '', chapter, verse] = parts;
  // "JHN.3.16" has three parts and becomes "John 3:16"; a key of another length, such as "PSA.23",
  // is shown as it is.
  const ref = parts.length === 3 ? `${englishName(book)} ${chapter}:${verse}` : key;
  return eventOf({
    id: `note:${key}`,
    kind: 'note',
    source: 'Reader',
    ts: time,
    title: ref,
    subtitle: cut(text, MAX_SUBTITLE) || (hasHighlight ? 'Highlighted' : 'Bookmarked'),
    ref,
    canonical: key,
    url: addressOf('verse_note', { canonical: key }, 'journey'),
    meta: { hasText: text !== '', hasHighlight, hasBookmark },
  });
}

export function trayEvent(item: TrayItem): TimelineEvent {
  const { id, kind, ref, payload, addedAt, meta } = item;
  // Renamed here because the address of a word study takes the number as `strongs`, while the tray
  // keeps it as `strong`.
  const { strong: strongs, lemma } = payload ?? {};
  const [title, subtitle] = trayLines(item);
  // The address is the first of three that can be made: the passage, then the word study for a
  // word, then the link kept with the item. A word that has a reference therefore opens the
  // passage.
  return eventOf({
    id: `tray:${id}`,
    kind: 'tray_add',
    source: 'Builder Tray',
    ts: addedAt,
    title: cut(title, MAX_TITLE),
    subtitle,
    ref,
    canonical: meta?.canonical,
    url:
      (ref && addressOf('verse', { ref }, 'journey')) ||
      (kind === 'word' && addressOf('wordstudy', { strongs, lemma }, 'journey')) ||
      safeLink(meta?.link),
    meta: { trayKind: kind, item },
    resource: resourceOf(item),
  });
}

/**
 * As with the address, a reference goes before the kind. A word without a number, or a text
 * snippet, yields no resource.
 */
function resourceOf({ kind, ref, payload, meta }: TrayItem): Resource | undefined {
  if (ref) return { type: 'verse', ref, meta: { canonical: meta?.canonical } };
  const { strong } = payload ?? {};
  return kind === 'word' && strong ? { type: kind, id: strong, meta: { ...payload } } : undefined;
}

/**
 * Gives title and subtitle. The caller cuts the title, so only the snippet's text is cut here.
 */
function trayLines({ kind, ref, source, payload = {}, label, text = '' }: TrayItem): [string, string] {
  if (kind === 'verse') return [ref || 'Verse', phrase`Saved from ${phrase(source || 'a tool')}`];
  if (kind !== 'word') return [label || 'Text snippet', cut(text, MAX_SUBTITLE)];
  // Without a gloss the language decides the subtitle, and any `lang` but 'G', even a missing one,
  // reads as Hebrew.
  const { strong, lemma, translit, gloss, lang } = payload;
  return [
    wordName({ strong, lemma, translit }) || 'Word entry',
    firstText(gloss, lang === 'G' ? 'Greek entry' : 'Hebrew entry'),
  ];
}

/**
 * The time is that of the start, so reading on changes the subtitle but doesn't move the plan up
 * the timeline. A plan without a definition counts as 0 days long.
 */
export function planEvent({ id, name, progress, definition }: StartedPlan): TimelineEvent {
  return eventOf({
    id: `plan:${id}`,
    kind: 'reading_plan',
    source: 'Reading Plan',
    ts: progress.startedAt,
    title: name,
    subtitle: planProgressLabel(progress, definition?.days ?? 0),
    url: addressOf('reading_plan', { id }, 'journey'),
    meta: { planId: id, plan: progress, def: definition },
  });
}

/**
 * The getter below runs at every read of a subtitle; this keeps the count, so that a document
 * isn't parsed again each time.
 */
const wordsIn = onceEach((doc: StoredDoc) => wordCount(readDoc(doc)));

export function sermonEvent(doc: StoredDoc & { title?: unknown; created?: unknown }): TimelineEvent {
  const event = eventOf({
    id: `sermon:${doc.id}`,
    kind: 'sermon_edit',
    source: 'Sermon Builder',
    ts: asTime(doc.updated || doc.created),
    title: titleOf(kindOfDoc(doc), doc.title),
    subtitle: '',
    url: addressOf('sermon', doc, 'journey'),
    meta: { docId: doc.id },
  });
  return {
    ...event,
    // Counting reads the whole document, so it waits until this one of years of sermons is wanted.
    get subtitle() {
      return countOf(wordsIn(doc), 'word');
    },
  };
}

export function topicEvent(saved: SavedRecord): TimelineEvent {
  const { q, n, title, summary, updated, created, at } = saved;
  // A record may have no id of its own: "Holy Spirit" gets `topic_holy-spirit`. The address is
  // given this id too, placed after the spread so that it wins.
  const id = savedId(saved);
  return eventOf({
    id: `topic:${id}`,
    kind: 'saved_topic',
    source: 'Explorer',
    ts: asTime(updated || created || at),
    title: titleOf('saved_topic', firstText(q, n, title)),
    subtitle: cut(asText(summary), MAX_SUBTITLE) || phrase('Saved search'),
    url: addressOf('saved_topic', { ...saved, id }, 'journey'),
    meta: { topicId: id },
  });
}

export function messageEvent(message: Message): TimelineEvent | undefined {
  const { id, category, archived } = message;
  // Line breaks, tabs and runs of whitespace become one space, so "Be\n\nstill" reads "Be still".
  const body = message.body.replace(/\s{2,}|[^\S ]/g, ' ').trim();
  const title = message.title.trim() || cut(body, 80);
  // By now `title` is empty only if the body is too, so a message of nothing but references is
  // left out.
  if (archived || !title) return undefined;
  const refs = refsOf(message);
  // References are joined by semicolons in `ref`, as one may itself hold commas: "Psalm 46:10;
  // Romans 8:28, 38-39".
  return eventOf({
    id: `msg:${id}`,
    kind: 'message',
    source: 'Message Bank',
    ts: message.updatedAt || message.createdAt,
    title: cut(title, MAX_TITLE),
    subtitle: cut(body, MAX_SUBTITLE) || refs.join(', '),
    ref: refs.join('; '),
    url: addressOf('message', message, 'journey'),
    meta: { messageId: id, category },
  });
}
