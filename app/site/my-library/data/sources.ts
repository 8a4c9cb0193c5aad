/*
 * Describes the sources that the library starts with, one for each tool's store or share of a
 * store. `builtInSources` opens the stores with `onNews`, which gives functions that read them,
 * and wraps these so that an entry becomes a draft. The wrappers remember the draft of an entry;
 * the registry in turn remembers the item of a draft, so an unchanged record is worked through
 * once. They are therefore made here, outside the `list` functions, and not at each reading.
 */
import { DOCS_KEY, docsForm } from '../../builder/core/store/docs-form';
import { createVerseWords } from '../../highlights/core/verse-words';
import type { Message } from '../../journey/core/messages';
import { onceEach } from '../../lib/basics/once-each';
import { parseList } from '../../lib/store/records';
import { readJson, recordIn } from '../../lib/store/storage';
import { SESSIONS_KEY } from '../../research/core/form';
import { normalizeSession } from '../../research/core/parse';
import { isUsersEntry, type TrainerItem, trainerLink } from '../core/apologetics';
import {
  openBegunMapNotes,
  openChats,
  openGoals,
  openJournal,
  openMapNotes,
  openMarks,
  openMeasurements,
  openMemorize,
  openMessages,
  openNotes,
  openPlaces,
  openPlans,
  openPositions,
  openQuizScores,
  openSavedTopics,
  openSermons,
  openStrongsNotes,
  openStudies,
  openStudyPlans,
  openTrainer,
  openVerseNotes,
  openWebsiteList,
  openWordStudyNotes,
} from '../core/kept';
import { addressOf } from '../core/title-and-address';
import {
  begunMapNoteItem,
  chatItem,
  type Found,
  goalItem,
  guideItem,
  journalItem,
  keptGuideItem,
  mapNoteItem,
  markItem,
  measurementItem,
  memorizeItem,
  messageItem,
  noteItem,
  placeItem,
  planItems,
  positionItem,
  quizItems,
  savedTopicItem,
  sermonItem,
  sharedResearchItem,
  strongsItem,
  strongsNoteItems,
  studyItem,
  studyPlanItem,
  trainerItem,
  verseNoteItem,
  wordItem,
  wordStudyNoteItems,
} from './drafts';
import type { ItemDraft, SourceSpec } from './types';

/** Their order is that of items with the same time. */
export function builtInSources(onNews: () => void): SourceSpec[] {
  // What opens a store returns a function, and that is called anew whenever a source is listed.
  // The store itself is opened once.
  const plans = openPlans(onNews);
  const guides = openWebsiteList('qv_passage_guides_v1', 'guides', onNews);
  const words = openWebsiteList('qv_wordstudy_saved_v1', 'items', onNews);
  const numbers = openWebsiteList('qv_strongs_saved_v1', 'items', onNews);
  // The builder's list may stand in a record, and the explorer's sessions without theirs.
  const sermons = filledOr(openSermons(onNews), () => docsForm.parse(recordIn(readJson(DOCS_KEY)).docs));
  // Chats are read here for two sources: those whose mode is "passage" are listed as guides, the
  // others as chats. One without turns appears in neither.
  const chats = filledOr(openChats(onNews), () => parseList(readJson(SESSIONS_KEY), normalizeSession));
  const topics = openSavedTopics(onNews);
  const answered = () => chats().filter(({ turns }) => turns.length > 0);
  const ownChats = items(() => answered().filter(isNoGuide), chatItem);
  const ownGuides = items(() => answered().filter(isGuide), keptGuideItem);
  // A saved topic goes to exactly one source. Not shared, it is a saved topic; shared, it is a
  // passage guide or a chat, by its mode. A shared one without a mode thus stands among the chats.
  const ownTopics = items(() => topics().filter(({ source }) => source !== 'shared'), savedTopicItem);
  const verseNotes = openVerseNotes(onNews);
  const mapNotes = items(openMapNotes(onNews), mapNoteItem);
  const begunMapNotes = items(openBegunMapNotes(onNews), begunMapNoteItem);
  // Two sources draw on this, so the division by mode below has to stay complete, or a shared
  // piece would be listed twice or not at all.
  const shared = () => topics().filter(({ source }) => source === 'shared');
  const sharedChats = items(() => shared().filter(isNoGuide), sharedResearchItem);
  const sharedGuides = items(() => shared().filter(isGuide), sharedResearchItem);
  const websiteGuides = items(guides, guideItem);

  // The ids are also the keys by which another module replaces a source, and the order settles
  // ties: of a note and a study with the same time, the note comes first. Within the passage
  // guides, the user's own come before shared ones, and these before those of the website.
  return [
    plain('builder', 'Sermons', 'sermon', items(sermons, sermonItem)),
    plain('notebook', 'Notes', 'note', items(openNotes(onNews), noteItem)),
    plain('journey', 'Studies', 'study', items(openStudies(onNews), studyItem)),
    plain('library', 'Library', 'highlight', markItems(onNews)),
    plain('reading-plans', 'Reading Plans', 'reading_plan', () => planItems(plans())),
    plain('passage-guides', 'Passage Guides', 'passage_guide', () => [
      ...ownGuides(),
      ...sharedGuides(),
      ...websiteGuides(),
    ]),
    plain('chats', 'AI Chats', 'chat', () => [...ownChats(), ...sharedChats()]),
    plain('wordstudy', 'Word Study', 'wordstudy', items(words, wordItem)),
    plain('strongs', "Strong's", 'strongs', items(numbers, strongsItem)),
    messageBank(openMessages(onNews)),
    apologetics(onNews),
    plain(
      'verse-notes',
      'Verse Notes',
      'verse_note',
      items(() => verseNotes().filter(({ text }) => text), verseNoteItem),
    ),
    plain(
      'strongs-notes',
      "Notes on Strong's Numbers",
      'strongs',
      allOf(openStrongsNotes(onNews), strongsNoteItems),
    ),
    plain(
      'wordstudy-notes',
      'Word Study Notes',
      'wordstudy',
      allOf(openWordStudyNotes(onNews), wordStudyNoteItems),
    ),
    plain('saved-topics', 'Saved Topics & Searches', 'saved_topic', ownTopics),
    plain('study-plans', 'Study Plans', 'study_plan', items(openStudyPlans(onNews), studyPlanItem)),
    plain('goals', 'Goals', 'goal', items(openGoals(onNews), goalItem)),
    plain('journal', 'Study Journal', 'journal', items(openJournal(onNews), journalItem)),
    plain('memorize', 'Verses to Memorize', 'memory_verse', items(openMemorize(onNews), memorizeItem)),
    plain('atlas-notes', 'Map Notes', 'map_note', () => [...begunMapNotes(), ...mapNotes()]),
    plain('atlas-places', 'Saved Places', 'place', items(openPlaces(onNews), placeItem)),
    plain(
      'atlas-measurements',
      'Measurements',
      'measurement',
      items(openMeasurements(onNews), measurementItem),
    ),
    plain('positions', 'Reading Positions', 'bookmark', items(openPositions(onNews), positionItem)),
    // On the atlas, its own source takes the place of this one.
    plain('atlas-study', 'Atlas Study', 'study', allOf(openQuizScores(onNews), quizItems)),
  ];
}

/** Whether somebody's research is a passage guide. */
const isGuide = ({ mode }: { mode?: string }) => mode === 'passage';
/**
 * The exact opposite of `isGuide`, so that no research falls between the two; a missing mode
 * counts as no guide.
 */
const isNoGuide = (research: { mode?: string }) => !isGuide(research);

/** Highlights and bookmarks. Once somebody has asked for `words`, they have those of their verses. */
function markItems(onNews: () => void): () => ItemDraft[] {
  // Two sets of drafts are kept for the same marks, one before and one after the words of the
  // verses have come. As the drafts are different objects, the registry also makes new items and
  // doesn't go on giving those without words.
  const marks = openMarks(onNews);
  // The references are read when they are needed, so marks that were added later are included.
  // `onNews` tells the library of the arrival, after which a repeated search finds more.
  const verses = createVerseWords(() => marks().map(({ ref }) => ref), onNews);
  // Called by a search and not by a mere listing, which therefore fetches nothing. It can't wait
  // for the words, so it gives an empty text for now, and the first search sees only what the mark
  // itself holds. One search may ask many marks, hence many calls of `fetch`.
  const words = () => {
    verses.fetch();
    return '';
  };
  const bare = items(marks, (mark) => ({ ...markItem(mark), words }));
  const withWords = items(marks, (mark) => markItem(mark, verses.of(mark.ref), verses.withTitles(mark.ref)));
  // Decided at each listing, so the change to the fuller drafts needs nothing but another reading.
  return () => (verses.haveCome() ? withWords() : bare());
}

/**
 * For sources whose `list` already gives drafts: without a `toItem`, the registry takes the
 * entries as they are.
 */
function plain(id: string, label: string, kind: string, list: () => ItemDraft[]): SourceSpec {
  return { id, label, kind, list };
}

/**
 * Lists the messages themselves and leaves the drafting to `toItem`, so that the count in the
 * summary is that of the entries.
 */
function messageBank(messages: () => Message[]): SourceSpec<Message> {
  return {
    id: 'message-bank',
    label: 'Message Bank',
    kind: 'message',
    list: messages,
    toItem: onceEach(messageItem),
    // The cast relies on `raw` being the message that the draft was made of.
    open: ({ raw }) => addressOf('message', raw as Message, 'library'),
    // Archived messages are in the count of entries but not in this total: of two messages with
    // one archived, the count is 2 and the total 1.
    stats: () => ({ total: messages().filter(({ archived }) => !archived).length }),
  };
}

/**
 * The trainer's store gives its entries and its other records in one reading. The entries become
 * items, while reviews and camps appear only as figures.
 */
function apologetics(onNews: () => void): SourceSpec<TrainerItem> {
  const trainer = openTrainer(onNews);
  // Both limits must be met: 7 and 2 pass, 9 and 1 don't. A missing value becomes NaN, which fails
  // the comparison, so such a review counts as not retained.
  const isRetained = ({ interval, repetitions }: Found) => Number(interval) >= 7 && Number(repetitions) >= 2;
  return {
    id: 'apologetics',
    label: 'Apologetics',
    kind: 'apologetics',
    list: () => trainer().entries,
    toItem: onceEach(trainerItem),
    open: ({ raw }) => trainerLink(raw as TrainerItem),
    stats() {
      // One reading serves all the figures, so they belong to the same state of the store.
      // `records` is what remains beside the entries.
      const { entries, ...records } = trainer();
      const [reviews, camps] = [Object.values(records.reviews), Object.values(records.camps)];
      return {
        items: entries.filter(isUsersEntry).length,
        cme: { total: reviews.length, retained: reviews.filter(isRetained).length },
        camps: { total: camps.length, completed: camps.filter(({ completedAt }) => completedAt).length },
      };
    },
  };
}

/** What a store holds or, where that is nothing, what lies under its key in another form. */
function filledOr<Entry>(read: () => Entry[], readOther: () => Entry[]): () => Entry[] {
  // Chosen anew at each reading: as soon as the store has an entry of its own, the other form is
  // no longer looked at, and the two are never mixed.
  return () => {
    const entries = read();
    return entries.length > 0 ? entries : readOther();
  };
}

/** A preview is made of a whole text. */
function items<Entry extends object>(read: () => Entry[], toItem: (entry: Entry) => ItemDraft) {
  // The draft is remembered by the entry as an object. A store must therefore put a new object in
  // place of a changed record; one changed in place would keep its old draft.
  const itemOf = onceEach(toItem);
  return () => read().map(itemOf);
}

/** The items of a store that holds its records in a map, made once for each value of it. */
function allOf<Value extends object>(read: () => Value, toItems: (value: Value) => ItemDraft[]) {
  // Remembered by the whole map, so one changed note makes the drafts of the map anew, and a
  // reading without changes makes none.
  const itemsOf = onceEach(toItems);
  return () => itemsOf(read());
}
