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
    const isForLine = target instanceof HTMLInputElement && clipboardData?.getData('text/plain') !== '';
    if (isField(target) && clipboardData && !isForLine) tellOfPicture(clipboardData);
  });
}

/** A picture amid copied words. One that nobody sees only tells a mail's sender that it has been read. */
const PICTURE = /<img\b(?![^>]*\s(width|height)=["']?[01]\b)/i;

/** Pictures have no place in a text. Whoever pastes one is told so, also where words have come with it. */
export function tellOfPicture(data: DataTransfer): void {
  // Some programs send a picture of the very words along with them.
  const isFile = data.getData('text/plain') === '' && data.types.includes('Files');
  if (isFile || PICTURE.test(data.getData('text/html'))) toastFailure('A text takes no pictures or files');
}
