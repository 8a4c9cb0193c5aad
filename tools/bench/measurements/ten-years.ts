import { asStorage } from '../../testing/storage';
import { tenYears } from '../../testing/ten-years';
import type { Measurement, Measurements } from '../measurement';
import { timeOfClick, timeToType } from '../timing';

/** What counts as at once, for something that opens on a page and for a key. */
const [OPENED, TYPED] = [100, 16];

/** What of ten years page storage can hold at once: all but the sermons, the research and the notes' versions. */
function storedWork(): Record<string, string> {
  const { bible_study_notebook_v1: notebook, zan_library_v1, bible_user_notes_v1 } = tenYears(Date.now());
  const notes = notebook.notes.map((note) => ({ ...note, history: [] }));
  const stores = { bible_study_notebook_v1: { ...notebook, notes }, zan_library_v1, bible_user_notes_v1 };
  return asStorage(stores);
}

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage({ storage: storedWork() });

  /** What a button of the reader opens, and a key in its search. */
  function panel(name: string, button: string, field: string): Measurement[] {
    const open = () => timeOfClick(page, '/read/', button);
    return [
      { name: `open ${name}`, target: OPENED, run: open },
      { name: '  type a key into its search', target: TYPED, run: () => open().then(() => type(field)) },
    ];
  }
  const type = (field: string) => timeToType(page, field, 'o');
  const typing = (name: string, field: string): Measurement => ({
    name,
    target: TYPED,
    async run() {
      await page.goto('/notebook/', { waitUntil: 'networkidle' });
      return type(field);
    },
  });

  return [
    ...panel('the star panel with 8,000 marks', '.zan-lib-fab', '.zan-lib-search'),
    ...panel('Notes & Highlights with 14,000 entries', '#btnNotesPanel', '.qv-ntp-tools input'),
    ...panel('the notebook drawer with 1,500 notes', '.bn-fab', '.bn-search input'),
    ...panel('Quick Jump above them all', '#btnQuickJump', '#qjmInput'),
    typing("type a key into the notebook page's search", '#nb-search'),
    typing('type a key into one of its 1,500 notes', '#nb-body'),
  ];
};
