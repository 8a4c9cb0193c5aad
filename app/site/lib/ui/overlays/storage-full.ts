import { t } from '../../page/translate';
import { toast } from './notice';

export const notSavedMessage = () => t('common.notSaved', 'Storage is full: this could not be saved.');

/**
 * Tells the user, for all tools of a page, of what storage has refused; the page's chrome calls it once. Of a text that
 * is being typed they hear with the first key, and then not before they have done something else.
 */
export function tellOfFullStorage(): void {
  let isTyping = false;
  let isTold = false;

  function follow({ type }: Event): void {
    isTyping = type === 'input';
    if (type === 'click') isTold = false;
  }

  for (const type of ['keydown', 'input', 'click']) window.addEventListener(type, follow, { capture: true });
  window.addEventListener('qv:storage-full', () => {
    if (!isTyping || !isTold) toast(notSavedMessage());
    isTold = true;
  });
}
