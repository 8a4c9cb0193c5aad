import { expect, test } from 'vitest';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import { createStore } from '../../../lib/store/synced-store';
import { planOperations } from '../../core/plans/operations';
import { sessionsOf } from '../../core/plans/progress';
import { plansStore } from '../../core/plans/store';
import { normalizeWeek } from './shaping';

test.each([
  ['different weeks', 1, 2, ['At home', 'At work, done']],
  ['the same week', 1, 1, ['At home', 'At work, done']],
])(
  'what two devices build apart of a plan, %s, has the ticks of each',
  async (_, first, second, expected) => {
    const { home, away, meet } = openTwoDevices(() => {
      const { read, write } = createStore(plansStore);
      return planOperations({ read, save: write });
    });
    await meet();
    const outline = { title: 'Ruth', weeks: [{ week: 1 }, { week: 2 }] };
    const { id } = onPage(home, () => home.stores.createFromOutline(outline, { weeks: 2 }));
    await meet();
    away.device.network = 'none';
    const build = (page: typeof home, week: number, title: string) =>
      onPage(page, () => {
        // The service may begin to count anew in each week.
        const reply = { days: [{ sessions: [{ id: 's1', type: 'read', title }] }] };
        return (
          page.stores.replaceWeek(id, normalizeWeek(reply, week))?.weeks.flatMap(sessionsOf)[0]?.id ?? ''
        );
      });
    build(home, first, 'At home');
    const built = build(away, second, 'At work');
    onPage(away, () => away.stores.toggleSession(id, built));
    await meet();
    const shown = onBoth([home, away], (plans) =>
      plans
        .list()
        .flatMap(({ weeks }) => weeks.flatMap(sessionsOf))
        .map(({ title, done }) => `${title}${done ? ', done' : ''}`)
        .sort(),
    );
    expect(shown).toEqual([expected, expected]);
  },
);
