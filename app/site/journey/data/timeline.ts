import { onceEach } from '../../lib/basics/once-each';
import { isUsersEntry } from '../../my-library/core/apologetics';
import { startedPlans } from '../../reading-plans/core/plans';
import type { Kept } from './kept';
import { loggedEvent } from './logged-events';
import {
  chatEvent,
  messageEvent,
  notebookEvent,
  planEvent,
  sermonEvent,
  topicEvent,
  trayEvent,
  verseNoteEvent,
} from './stored-events';
import { campEvents, reviewEvent, trainerItemEvent } from './trainer-events';
import type { TimelineEvent, TimelineOptions } from './types';

// Of what there may be thousands, each record becomes an event only once.
const chat = onceEach(chatEvent);
const note = onceEach(notebookEvent);
const verseNote = onceEach(verseNoteEvent);
const sermon = onceEach(sermonEvent);
const message = onceEach(messageEvent);

/** The events of all tools, newest first; those of one time in the order of their sources. */
export function collect(kept: Kept): TimelineEvent[] {
  return [
    ...eventsOf(kept.chats, chat),
    ...eventsOf(kept.notes, note),
    ...eventsOf(kept.verseNotes, verseNote),
    ...eventsOf(kept.tray, trayEvent),
    ...eventsOf(startedPlans(kept.plans), planEvent),
    ...eventsOf(kept.sermons, sermon),
    ...eventsOf(kept.topics, topicEvent),
    ...eventsOf(kept.activity, loggedEvent),
    ...eventsOf(kept.messages, message),
    ...eventsOf(kept.trainer.entries.filter(isUsersEntry), trainerItemEvent),
    ...eventsOf(Object.entries(kept.trainer.reviews), reviewEvent),
    ...eventsOf(Object.entries(kept.trainer.camps), campEvents),
  ].sort((a, b) => b.ts - a.ts);
}

/** Makes events of records. One of which nothing can be made doesn't take the others with it. */
function eventsOf<R>(records: R[], convert: (record: R) => TimelineEvent | TimelineEvent[] | undefined) {
  return records.flatMap((record) => {
    try {
      return convert(record) ?? [];
    } catch (error) {
      console.warn('A record is left out of the timeline:', error);
      return [];
    }
  });
}

export function chosen(events: TimelineEvent[], { kinds, since, limit, includeUndated }: TimelineOptions) {
  const wanted = ({ ts, kind }: TimelineEvent) =>
    (ts !== 0 || includeUndated) && (!kinds?.length || kinds.includes(kind)) && (!since || ts >= since);
  return events.filter(wanted).slice(0, limit || undefined);
}
