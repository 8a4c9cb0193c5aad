import type { Page } from 'playwright-core';
import { tenYears } from '../../testing/ten-years';
import type { Measurement, Measurements } from '../measurement';
import { timeToType } from '../notebook';
import { timeToOpen } from '../timing';

/** What counts as at once, for something that opens on a page and for a key. */
const [OPENED, TYPED] = [100, 16];

export const measurements: Measurements = async ({ newPage }) => {
  const work = tenYears(Date.now());
  // Page storage holds either the notes or the marks, beside what is read of them.
  const notebook = {
    ...work.bible_study_notebook_v1,
    notes: work.bible_study_notebook_v1.notes.map((note) => ({ ...note, history: [] })),
  };
  const marks = await newPage({
    storage: {
      zan_library_v1: JSON.stringify(work.zan_library_v1),
      bible_user_notes_v1: JSON.stringify(work.bible_user_notes_v1),
    },
  });
  const notes = await newPage({ storage: { bible_study_notebook_v1: JSON.stringify(notebook) } });

  /** What opens on a page, and a key in its search field. */
  function panel(name: string, page: Page, address: string, button: string, field: string): Measurement[] {
    const open = () => timeToPanel(page, address, button);
    const type = () => open().then(() => timeToType(page, field, 'o'));
    return [
      { name: `open ${name}`, target: OPENED, run: open },
      { name: '… and type a key into its search', target: TYPED, run: type },
    ];
  }

  return [
    ...panel('the star panel with 8,000 marks', marks, '/read/', '.zan-lib-fab', '.zan-lib-search'),
    ...panel(
      '"Notes & Highlights" with 14,000 entries',
      marks,
      '/read/',
      '#btnNotesPanel',
      '.qv-ntp-tools input',
    ),
    ...panel('Quick Jump above 8,000 marks', marks, '/read/', '#btnQuickJump', '#qjmInput'),
    ...panel('Quick Jump above 1,500 notes', notes, '/timeline/', '#btnQuickJump', '#qjmInput'),
    ...panel('the notebook drawer with 1,500 notes', notes, '/read/', '.bn-fab', '.bn-search input'),
    { name: 'open the notebook page', run: () => timeToOpen(notes, '/notebook/', '#nb-body') },
  ];
};

/** From the press of a button, on a page that has come to rest, to the first frame of what it opens. */
async function timeToPanel(page: Page, address: string, button: string): Promise<number> {
  await page.goto('about:blank');
  await page.goto(address, { waitUntil: 'networkidle' });
  return page.locator(button).evaluate(async (element: HTMLElement) => {
    const start = performance.now();
    element.click();
    await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    return performance.now() - start;
  });
}
