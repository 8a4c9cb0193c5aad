/*
 * Scales the reader's text in fixed steps and remembers the scale. Both buttons and outside
 * callers go through `changeTextSize`, and `apply` alone sets the step, the style, the label, the
 * buttons' limits and the storage together.
 */
import { clamp } from '../../lib/basics/values';
import { phrase } from '../../lib/page/translate';
import { readText, writeText } from '../../lib/store/storage';
import { toast } from '../../lib/ui/overlays/notice';
import { element } from '../elements';

const STORAGE_KEY = 'qv_reader_fscale_v1';
const FSCALE_STEPS = [0.8, 0.9, 1, 1.1, 1.2, 1.3, 1.4];
const NORMAL = FSCALE_STEPS.indexOf(1);

let step = NORMAL;

export function initFontScale(): void {
  // What is stored is the scale, not its place in the list: "1.1" gives step 3. Anything not in
  // the list gives -1, and so the normal size.
  const stored = FSCALE_STEPS.indexOf(Number(readText(STORAGE_KEY)));
  apply(stored < 0 ? NORMAL : stored);
  element('fontDec').addEventListener('click', () => changeTextSize(-1));
  element('fontInc').addEventListener('click', () => changeTextSize(1));
}

/** Makes the text larger or smaller by steps. */
export function changeTextSize(by: number): void {
  apply(clamp(step + by, 0, FSCALE_STEPS.length - 1));
  const label = element('fontLbl');
  // `apply` has already renewed the label, so the message names the new size.
  if (!label.checkVisibility()) toast(phrase`Text ${label.textContent}`);
}

function apply(next: number): void {
  step = next;
  const scale = String(FSCALE_STEPS[step]);
  document.documentElement.style.setProperty('--reader-fscale', scale);
  // Rounded because 1.1 * 100 is 110.00000000000001.
  element('fontLbl').textContent = `${Math.round(Number(scale) * 100)}%`;
  element('fontDec').toggleAttribute('disabled', step === 0);
  element('fontInc').toggleAttribute('disabled', step === FSCALE_STEPS.length - 1);
  writeText(STORAGE_KEY, scale);
}
