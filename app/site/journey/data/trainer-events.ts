/*
 * Makes timeline events of what the apologetics trainer keeps: its items, its reviews and its
 * camps. All share one kind and source, so the prefix of the id tells them apart. Reviews and
 * camps arrive as entries of an object, whose key serves as the record's id.
 */
import { asText, asTime, cut, firstText } from '../../lib/basics/values';
import {
  type TrainerItem,
  trainerAddress,
  trainerLabel,
  trainerLink,
} from '../../my-library/core/apologetics';
import { titleOf } from '../../my-library/core/title-and-address';
import { eventOf, MAX_TITLE } from './event';
import type { TimelineEvent } from './types';

type Entry = [key: string, record: Record<string, unknown>];

const TRAINER = { kind: 'apologetics', source: 'Apologetics' } as const;

export function trainerItemEvent(item: TrainerItem): TimelineEvent {
  // Settled once, so that title, subtitle, link and `meta` agree for an item without a type.
  const type = item.type || 'note';
  return eventOf({
    ...TRAINER,
    id: `cat:${item.id}`,
    ts: asTime(item.updated || item.created),
    title: cut(titleOf('apologetics', firstText(item.title, trainerLabel(type))), MAX_TITLE),
    subtitle: firstText(item.doctrineTag, trainerLabel(type)),
    url: trainerLink({ ...item, type }),
    meta: { catId: item.id, type },
  });
}

export function reviewEvent([key, { lastReviewDate, doctrineKey, lastScore, label }]: Entry):
  | TimelineEvent
  | undefined {
  // A node that was never reviewed has nothing to date.
  if (!lastReviewDate) return undefined;
  // A score of 0 still shows, as "Score 0"; the label stands in only where there is no score.
  return eventOf({
    ...TRAINER,
    id: `cat_cme:${key}`,
    ts: asTime(lastReviewDate),
    title: asText(doctrineKey) ? `Mastery review · ${asText(doctrineKey)}` : 'Mastery review',
    subtitle: asText(lastScore) ? `Score ${asText(lastScore)}` : asText(label),
    url: trainerAddress('mastery'),
    meta: { cmeNodeId: key, doctrineKey },
  });
}

/**
 * A camp gives an event for each moment that has a time: none, one or both.
 */
export function campEvents([key, camp]: Entry): TimelineEvent[] {
  const campId = firstText(camp.campId, key);
  const moments = [
    { prefix: 'cat_camp_start', time: camp.startedAt, title: 'Started training camp', event: 'start' },
    { prefix: 'cat_camp_done', time: camp.completedAt, title: 'Completed training camp', event: 'complete' },
  ];
  return moments
    .filter(({ time }) => time)
    .map(({ prefix, time, title, event }) =>
      eventOf({
        ...TRAINER,
        id: `${prefix}:${key}`,
        ts: asTime(time),
        title,
        subtitle: campId,
        url: trainerAddress('camps', 'campId', camp.campId),
        meta: { campId, event },
      }),
    );
}
