import { counted } from '../basics/wording';
import { toastFailure } from './overlays/notice';

/** On the whole page: a field that takes only so many letters cuts the rest off what is pasted or dropped, and says so. */
export function tellOfCutPastes(): void {
  window.addEventListener('beforeinput', ({ target, inputType, data }) => {
    const isField = target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;
    if (!isField || target.maxLength < 0 || !data || !/^insertFrom(Paste|Drop)$/.test(inputType)) return;
    const { value, maxLength, selectionStart, selectionEnd } = target;
    const replaced = (selectionEnd ?? 0) - (selectionStart ?? 0);
    const missing = data.length - (maxLength - value.length + replaced);
    if (missing > 0)
      toastFailure(
        `There is room for ${counted(maxLength, 'letter')} here. The last ${missing.toLocaleString()} are missing.`,
      );
  });
}
