import {
  openActivity,
  openChats,
  openMessages,
  openNotes,
  openPlans,
  openSavedTopics,
  openSermons,
  openTrainer,
  openTray,
  openVerseNotes,
  openVisits,
} from '../../my-library/core/kept';

const STORES = {
  chats: openChats,
  notes: openNotes,
  verseNotes: openVerseNotes,
  tray: openTray,
  plans: openPlans,
  sermons: openSermons,
  topics: openSavedTopics,
  activity: openActivity,
  messages: openMessages,
  trainer: openTrainer,
  visits: openVisits,
};

/** All that the timeline and the summary are made of, as it stood at one moment. */
export type Kept = { [Name in keyof typeof STORES]: ReturnType<ReturnType<(typeof STORES)[Name]>> };

/** Gives what reads it, each store once. They follow the account, and `onNews` hears of every change. */
export function openKept(onNews: () => void): () => Kept {
  const readers = Object.entries(STORES).map(([name, open]) => [name, open(onNews)] as const);
  return () => Object.fromEntries(readers.map(([name, read]) => [name, read()])) as Kept;
}
