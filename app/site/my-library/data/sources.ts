import { DOCS_KEY } from '../../builder/core/store/docs-form';
import { type LibraryState, libraryStore, visibleItems } from '../../highlights/core/items';
import type { Message } from '../../journey/core/messages';
import { asText } from '../../lib/basics/values';
import { createReader } from '../../lib/store/reader';
import { parseList } from '../../lib/store/records';
import { isRecord, readJson } from '../../lib/store/storage';
import { readingPlansStore } from '../../reading-plans/core/form';
import { SESSIONS_KEY } from '../../research/core/form';
import { normalizeSession } from '../../research/core/parse';
import { asTrainerEntries, type TrainerItem, trainerLink } from '../core/apologetics';
import { type Kept, openKept } from '../core/kept';
import {
  chatItem,
  type Found,
  guideItem,
  markItem,
  messageItem,
  noteItem,
  planItems,
  sermonItem,
  sharedResearchItem,
  strongsItem,
  studyItem,
  trainerItem,
  wordItem,
} from './drafts';
import type { ItemDraft, SourceSpec } from './types';

/** Their order is that of items with the same time. */
export function builtInSources(): SourceSpec[] {
  const kept = openKept();
  const library = createReader(libraryStore);
  const visibleIn = onceEach(({ items }: LibraryState) => visibleItems(items));
  const marks = () => visibleIn(library());
  const plans = createReader(readingPlansStore);
  const guides = listUnder('qv_passage_guides_v1', 'guides');
  const words = listUnder('qv_wordstudy_saved_v1', 'items');
  const numbers = listUnder('qv_strongs_saved_v1', 'items');
  const docs = () => docsIn(kept);
  const ownChats = items(() => chatsIn(kept), chatItem);
  const sharedChats = items(
    () => kept.savedTopics().filter((saved) => 'source' in saved && saved.source === 'shared'),
    sharedResearchItem,
  );

  return [
    plain('builder', 'Sermons', 'sermon', items(docs, sermonItem)),
    plain('notebook', 'Notes', 'note', items(kept.notes, noteItem)),
    plain('journey', 'Studies', 'study', items(kept.studies, studyItem)),
    plain('library', 'Library', 'highlight', items(marks, markItem)),
    plain('reading-plans', 'Reading Plans', 'reading_plan', () => planItems(plans())),
    plain('passage-guides', 'Passage Guides', 'passage_guide', items(guides, guideItem)),
    plain('chats', 'AI Chats', 'chat', () => [...ownChats(), ...sharedChats()]),
    plain('wordstudy', 'Word Study', 'wordstudy', items(words, wordItem)),
    plain('strongs', "Strong's", 'strongs', items(numbers, strongsItem)),
    messageBank(kept),
    apologetics(kept),
  ];
}

function plain(id: string, label: string, kind: string, list: () => ItemDraft[]): SourceSpec {
  return { id, label, kind, list };
}

function messageBank({ messages }: Kept): SourceSpec<Message> {
  return {
    id: 'message-bank',
    label: 'Message Bank',
    kind: 'message',
    list: messages,
    toItem: onceEach(messageItem),
    open: ({ raw }) => `/journey/message-bank.html?msg=${encodeURIComponent((raw as Message).id)}`,
    stats: () => ({ total: messages().filter(({ archived }) => !archived).length }),
  };
}

function apologetics(kept: Kept): SourceSpec<TrainerItem> {
  const isRetained = ({ interval, repetitions }: Found) => Number(interval) >= 7 && Number(repetitions) >= 2;
  return {
    id: 'apologetics',
    label: 'Apologetics',
    kind: 'apologetics',
    list: createReader({ key: 'qv_apologetics_library_v1', parse: asTrainerEntries }),
    toItem: onceEach(trainerItem),
    open: ({ raw }) => trainerLink(raw as TrainerItem),
    stats() {
      const [reviews, camps] = [Object.values(kept.trainerReviews()), Object.values(kept.trainerCamps())];
      return {
        items: kept.trainerItems().length,
        cme: { total: reviews.length, retained: reviews.filter(isRetained).length },
        camps: { total: camps.length, completed: camps.filter(({ completedAt }) => completedAt).length },
      };
    },
  };
}

/** The builder keeps a list, but the list may also stand in a record. */
function docsIn({ docs }: Kept): object[] {
  return docs().length > 0 ? docs() : entriesIn(memberOf(readJson(DOCS_KEY), 'docs'));
}

/** The explorer keeps a record, but its sessions may also stand alone. */
function chatsIn({ chats }: Kept) {
  const sessions = chats().length > 0 ? chats() : parseList(readJson(SESSIONS_KEY), normalizeSession);
  return sessions.filter(({ turns, deleted }) => turns.length > 0 && !deleted);
}

/** For a store that no tool here writes: a list, or a record with one. */
function listUnder(key: string, member: string): () => Found[] {
  return createReader({ key, parse: (found) => entriesIn(memberOf(found, member) ?? found) });
}

const memberOf = (found: unknown, member: string) => (isRecord(found) ? found[member] : undefined);
const entriesIn = (found: unknown) => parseList(found, (entry) => (asText(entry.id) ? entry : undefined));

function items<Entry extends object>(read: () => Entry[], toItem: (entry: Entry) => ItemDraft) {
  const itemOf = onceEach(toItem);
  return () => read().map(itemOf);
}

/** A store gives the same records until it changes, and a preview is made of a whole text. */
function onceEach<Entry extends object, Result>(make: (entry: Entry) => Result): (entry: Entry) => Result {
  const made = new WeakMap<Entry, Result>();
  return (entry) => {
    if (!made.has(entry)) made.set(entry, make(entry));
    return made.get(entry) as Result;
  };
}
