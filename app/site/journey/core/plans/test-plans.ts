/*
 * Supplies the tests with plans: a shelf that lives in memory, an outline and weeks of one plan on
 * Paul, and page storage with three plans in different states. The outline and the weeks take
 * their themes from one list, so they agree on five weeks. The weeks are raw, without ids or
 * ticks, and become whole plans only when migratePayload reads them.
 */
import { migratePayload } from './normalize';
import type { Shelf } from './operations';

export function shelfWith(found?: unknown): Shelf {
  let payload = migratePayload(found);
  return {
    read: () => payload,
    save(next) {
      // Saving goes through the same migration as reading, so a test gets back what would be read
      // from storage, not the object it passed in.
      payload = migratePayload(next);
    },
  };
}

const THEMES = [
  'From Tarsus to Damascus',
  'Sent out from Antioch',
  'Into Europe',
  'Ephesus and the road to Jerusalem',
  'In chains to Rome',
];

/** A week of a plan on the life of Paul, as the service would send it. */
export function weekOfPaul(week: number) {
  const days = ['The call', 'Opposition', 'Companions', 'The message', 'Looking back'].map((theme, index) => {
    // Five chapters a week without a gap: week 1 starts at 5 + 0 - 1 = 4, and week 5 ends at 25 +
    // 4 - 1 = 28, the last chapter of Acts.
    const passage = `Acts ${week * 5 + index - 1}`;
    const sessions = [
      {
        type: 'read',
        title: `Read ${passage}`,
        instruction: 'Read it slowly, and mark each place and person named.',
        passage,
      },
      {
        type: 'notebook',
        title: 'What does it cost him?',
        prompt: 'Write three sentences on what Paul gives up here, and why.',
      },
    ];
    return { day: index + 1, theme, sessions };
  });
  return { week, theme: THEMES[week - 1], days };
}

/** Page storage of somebody who is in the middle of one plan, has finished a second, and lacks weeks of a third. */
export function storedPlans(now = Date.now()): Record<string, string> {
  const ticked = (number: number) => {
    const week = weekOfPaul(number);
    const tick = <Session>(session: Session) => ({ ...session, done: true });
    return { ...week, days: week.days.map((day) => ({ ...day, sessions: day.sessions.map(tick) })) };
  };
  // Each plan is a minute older than the one before it, so "pln_paul" is the most recently
  // changed.
  const plans = [
    {
      ...outlineOfPaul,
      id: 'pln_paul',
      config: { weeks: 5, startDate: '2026-03-04', style: 'character' },
      weeks: [ticked(1), ...[2, 3, 4, 5].map(weekOfPaul)],
      collectionId: 'col_acts',
      tags: ['Mission', 'Grace', 'Rome'],
    },
    { id: 'pln_damascus', title: 'The road to <b>Damascus</b>', weeks: [ticked(1)], pinned: true },
    {
      id: 'pln_antioch',
      title: 'Antioch',
      config: { weeks: 3 },
      weeks: [weekOfPaul(1)],
      status: 'generating',
    },
  ].map((plan, index) => ({ ...plan, updatedAt: now - 60_000 * (index + 1) }));
  const collections = [{ id: 'col_acts', name: 'Acts', color: 'sage', createdAt: 1 }];
  // The key has to be that of plansStore, and the value a text, as page storage holds nothing
  // else.
  return { qv_study_plans_v1: JSON.stringify({ plans, collections }) };
}

export const outlineOfPaul = {
  title: 'The Life of Paul',
  overview: 'Follow the apostle through Acts, from the stoning of Stephen to a rented house in Rome.',
  weeks: THEMES.map((theme, index) => ({ week: index + 1, theme })),
};
