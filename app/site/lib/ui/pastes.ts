import { counted } from '../basics/wording';
import { phrase } from '../page/translate';
import { toastFailure } from './overlays/notice';

/**
 * On the whole page, a field says what it hasn't taken of a paste: what is more than it has room for, and pictures. An
 * editor of one's own calls `tellOfPicture`.
 */
export function tellOfLostPastes(): void {
  const isField = (target: EventTarget | null) =>
    target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;
  window.addEventListener('beforeinput', ({ target, inputType, data }) => {
    if (!isField(target) || target.maxLength < 0 || !data || !/^insertFrom(Paste|Drop)$/.test(inputType))
      return;
    const { value, maxLength, selectionStart, selectionEnd } = target;
    const replaced = (selectionEnd ?? 0) - (selectionStart ?? 0);
    const missing = data.length - (maxLength - value.length + replaced);
    if (missing > 0) {
      const room = phrase`There is room for ${counted(maxLength, 'letter')} here`;
      toastFailure(phrase`${room}. The last ${missing.toLocaleString()} are missing.`);
    }
  });
  window.addEventListener('paste', ({ target, clipboardData }) => {
    if (isField(target) && clipboardData?.getData('text/plain') === '') tellOfPicture(clipboardData);
  });
}

/** Pictures have no place in a text. Whoever pastes one is told so. */
export function tellOfPicture({ files, types }: DataTransfer): void {
  if (files.length > 0 || types.includes('Files')) toastFailure('A text takes no pictures or files');
}
