import type { Measurements } from '../measurement';
import { fullNotebook } from '../notebook';
import { timeOfClick, timeToType } from '../timing';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage({ storage: fullNotebook() });
  const open = () => timeOfClick(page, '/read/', '.bn-fab');
  return [
    { name: 'open the drawer with 300 notes', target: 100, run: open },
    {
      name: 'search its notes',
      target: 30,
      async run() {
        await open();
        return timeToType(page, '.bn-search input', '7');
      },
    },
    {
      name: 'type a key into a note',
      target: 16,
      async run() {
        await open();
        await page.locator('.bn-card-title').first().click();
        await page.locator('.bn-note-body').press('a');
        return timeToType(page, '.bn-note-body', 'b');
      },
    },
  ];
};
