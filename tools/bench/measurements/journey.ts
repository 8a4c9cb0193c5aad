import { storedPlans } from '../../../app/site/journey/core/plans/test-plans';
import { twoYearsOfUse } from '../../testing/journey';
import type { Measurements } from '../measurement';
import { signedInPage } from '../signed-in';
import { timeOfClick, timeToOpen, timeToType } from '../timing';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await signedInPage(newPage, '/journey/', { ...twoYearsOfUse(), ...storedPlans() });

  const showTab = (name: string) => timeOfClick(page, '/journey/', `[data-tab=${name}]`);
  const tab = (name: string) => ({
    name: `show the journey's ${name}`,
    target: 100,
    run: () => showTab(name),
  });
  return [
    {
      name: 'open the journey after two years of use',
      target: 400,
      run: () => timeToOpen(page, '/journey/', '.jn-study'),
    },
    ...['goals', 'activity', 'saved', 'messages', 'plan'].map(tab),
    {
      name: 'search 2,000 messages',
      target: 30,
      async run() {
        await showTab('messages');
        return timeToType(page, '#jnMessages input[type=search]', 'grace');
      },
    },
  ];
};
