/*
 * Holds a study plan's payload in memory, and builds the outline and single weeks of a sample
 * plan, both with themes from one list, so that they agree.
 */
import { migratePayload } from './normalize';
import type { Shelf } from './operations';

export function shelfWith(found?: unknown): Shelf {
  let payload = migratePayload(found);
  return {
    read: () => payload,
    save(next) {
      // A later read gives what the migration made of the saved value, not that value itself.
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
    // One chapter a day, without gaps between weeks: week 1 has 5 to 9, week 5 has 24 to 28, where
    // Acts ends.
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
  // Weeks count from 1, the list from 0; beyond week 5 the theme is undefined.
  return { week, theme: THEMES[week - 1], days };
}

export const outlineOfPaul = {
  title: 'The Life of Paul',
  overview: 'Follow the apostle through Acts, from the stoning of Stephen to a rented house in Rome.',
  weeks: THEMES.map((theme, index) => ({ week: index + 1, theme })),
};
