import type { Page } from 'playwright-core';
import { fillParts, onDevice } from '../../testing/parts';
import { asStorage } from '../../testing/storage';
import { tenYears } from '../../testing/ten-years';
import type { Measurement, Measurements } from '../measurement';
import { timeToType } from '../timing';

/** A save costs what the change costs: with the work of ten years little more than the first one. */
export const measurements: Measurements = async ({ newPage }) => {
  const values = tenYears(Date.now());
  const data = onDevice(values);
  const full = await newPage({ storage: data.storage });
  await fillParts(full, data);
  const first = await newPage({
    storage: asStorage({
      bx_docs_v1: values.bx_docs_v1.slice(0, 1),
      bible_user_notes_v1: { 'GEN.1.1': values.bible_user_notes_v1['GEN.1.1'] },
    }),
  });
  const savesOn = (page: Page, amount: string, count: number): Measurement[] => [
    { name: `save a sermon, ${amount}`, target: 10, run: () => timeToSaveSermon(page, count) },
    { name: `save a highlight, ${amount}`, target: 10, run: () => timeToSave(page, count, highlight) },
    { name: `save a verse’s note, ${amount}`, target: 10, run: () => timeToSave(page, count, tagVerse) },
  ];
  return [...savesOn(full, 'after ten years', 500), ...savesOn(first, 'beside none', 0)];
};

async function timeToSaveSermon(page: Page, count: number): Promise<number> {
  await page.goto('/builder/', { waitUntil: 'networkidle' });
  await page.waitForFunction((all) => Number(window.BX_App?.docs().length) >= all, count);
  await timeToType(page, '.bx-editor-content >> nth=0', 'a');
  return page.evaluate(() => {
    const start = performance.now();
    document.dispatchEvent(new KeyboardEvent('keydown', { key: 's', ctrlKey: true }));
    return performance.now() - start;
  });
}

async function timeToSave(page: Page, count: number, save: () => void): Promise<number> {
  await page.goto('/read/', { waitUntil: 'networkidle' });
  // The older records come a moment after the page, and this note is the oldest.
  await page.waitForFunction(
    (all) => Number(window.ZanLibrary?.list().length) >= all && window.QvNotesAPI?.entry('GEN.1.1'),
    count,
  );
  return page.evaluate(`(${timeOf})(${save})`);
}

function timeOf(save: () => void): number {
  const start = performance.now();
  save();
  return performance.now() - start;
}

function highlight(): void {
  window.ZanLibrary?.toggleHighlight('Philemon 1:7');
}

function tagVerse(): void {
  window.QvNotesAPI?.setTags('GEN.1.1', [String(Math.random())]);
}
