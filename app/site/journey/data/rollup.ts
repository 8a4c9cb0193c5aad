import type { RecentVerse } from '../../highlights/core/items';
import { readerLink } from '../../lib/links/resource';
import { latestFirst } from '../../lib/store/latest';
import { isUsersEntry } from '../../my-library/core/apologetics';
import { type StartedPlan, startedPlans } from '../../reading-plans/core/plans';
import { isAllRead } from '../../reading-plans/core/progress';
import { streakDays } from '../core/dates';
import { eventOf } from './event';
import type { Kept } from './kept';
import { collect } from './timeline';
import type { DashboardRollup, TimelineEvent } from './types';

export function rollupOf(kept: Kept): DashboardRollup {
  const events = latestFirst(collect(kept), timeOf);
  const studies = latestFirst(window.JourneyStudies?.list() ?? [], ({ updated }) => updated);
  const { tray, verseNotes } = kept;
  const writtenVerseNotes = verseNotes.filter(({ text }) => text).length;
  return {
    streakDays: readingStreak() ?? streakDays(events.map(({ ts }) => ts)),
    lastPassage: lastRead(kept, events) ?? passageOf(events.find(({ ref }) => ref)),
    planStatus: latestPlan(startedPlans(kept.plans)),
    activeStudyId: studies[0]?.id ?? null,
    activeStudy: studies[0] ?? null,
    counts: {
      verses: tray.filter(({ kind }) => kind === 'verse').length + verseNotes.length,
      chats: kept.chats.length,
      notes: writtenVerseNotes,
      tray: tray.length,
      lookups: events.filter(({ kind }) => kind === 'wordstudy' || kind === 'strongs').length,
      studies: studies.length,
      messages: kept.messages.filter(({ archived }) => !archived).length,
      apologetics: kept.trainer.entries.filter(isUsersEntry).length,
    },
    allNotes: writtenVerseNotes + kept.notes.length,
    recentActivity: events.slice(0, 10),
  };
}

const timeOf = ({ ts }: TimelineEvent) => ts;

/** What the reader was opened at last, or the page to which it has been turned since: the log knows nothing of that. */
function lastRead({ visits }: Kept, events: TimelineEvent[]): TimelineEvent | undefined {
  const opened = events.filter(({ kind }) => kind === 'reader_open');
  return latestFirst([...opened, ...visits.filter(({ ref }) => ref).map(visitEvent)], timeOf)[0];
}

const visitEvent = ({ ref, at: ts }: RecentVerse) =>
  eventOf({
    ...{ id: `visit:${ref}`, kind: 'reader_open', source: 'Reader', ts, title: ref, subtitle: '' },
    ...{ ref, url: readerLink(ref), meta: {} },
  });

/** The passage that something names, such as a message or a note: to go on reading there, not to open that. */
function passageOf(event: TimelineEvent | undefined): TimelineEvent | null {
  return event?.ref ? { ...event, title: event.ref, subtitle: '', url: readerLink(event.ref) } : null;
}

function readingStreak(): number | undefined {
  try {
    return window.QvReadingProgress?.getStreak().current;
  } catch {
    return undefined;
  }
}

/** The plan that was started last; one that is all read only where nothing is left to read in any. */
function latestPlan(plans: StartedPlan[]): DashboardRollup['planStatus'] {
  const started = latestFirst(plans, ({ progress }) => progress.startedAt);
  const isRunning = ({ progress, definition }: StartedPlan) => !isAllRead(progress, definition?.days ?? 0);
  const latest = started.find(isRunning) ?? started[0];
  if (!latest) return null;
  const { id, name, definition, progress } = latest;
  return { id, _name: name, _days: definition?.days ?? 0, ...progress };
}
