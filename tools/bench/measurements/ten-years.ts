import type { Page } from 'playwright-core';
import { tenYears } from '../../testing/ten-years';
import type { Measurement, Measurements } from '../measurement';
import { timeToType } from '../notebook';

/** What counts as at once, for something that opens on a page and for a key. */
const [OPENED, TYPED] = [100, 16];

/** What of ten years page storage can hold at once: all but the sermons, the research and the notes' versions. */
function storedWork(): Record<string, string> {
  const { bible_study_notebook_v1: notebook, zan_library_v1, bible_user_notes_v1 } = tenYears(Date.now());
  const notes = notebook.notes.map((note) => ({ ...note, history: [] }));
  const stores = { bible_study_notebook_v1: { ...notebook, notes }, zan_library_v1, bible_user_notes_v1 };
  return Object.fromEntries(Object.entries(stores).map(([key, value]) => [key, JSON.stringify(value)]));
}

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage({ storage: storedWork() });

  /** What a button of the reader opens, and a key in its search. */
  function panel(name: string, button: string, field: string): Measurement[] {
    const open = () => timeToPanel(page, button);
    return [
      { name: `open ${name}`, target: OPENED, run: open },
      { name: '  type a key into its search', target: TYPED, run: () => open().then(() => type(field)) },
    ];
  }
  const type = (field: string) => timeToType(page, field, 'o');

  return [
    ...panel('the star panel with 8,000 marks', '.zan-lib-fab', '.zan-lib-search'),
    ...panel('Notes & Highlights with 14,000 entries', '#btnNotesPanel', '.qv-ntp-tools input'),
    ...panel('the notebook drawer with 1,500 notes', '.bn-fab', '.bn-search input'),
    ...panel('Quick Jump above them all', '#btnQuickJump', '#qjmInput'),
    {
      name: "type a key into the notebook page's search",
      target: TYPED,
      async run() {
        await page.goto('/notebook/', { waitUntil: 'networkidle' });
        return type('#nb-search');
      },
    },
  ];
};

/** From the press of a button, in a reader that has come to rest, to the first frame of what it opens. */
async function timeToPanel(page: Page, button: string): Promise<number> {
  await page.goto('about:blank');
  await page.goto('/read/', { waitUntil: 'networkidle' });
  return page.locator(button).evaluate(async (element: HTMLElement) => {
    const start = performance.now();
    element.click();
    await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    return performance.now() - start;
  });
}
