import { askBeforeLeaving } from '../page/leaving';

/**
 * Has the browser ask before it drops what stands in a small field that adds something, such as a verse or a message, and wasn't
 * entered. A form or a field says by `data-adds` that it is one.
 */
export function askAboutUnentered(): void {
  const isBegun = (field: HTMLInputElement | HTMLTextAreaElement) =>
    field.value.trim() !== '' && field.value !== field.dataset.answered && field.checkVisibility();
  const fields = () =>
    document.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>(
      ':is(input, textarea)[data-adds], [data-adds] input',
    );
  askBeforeLeaving(() => [...fields()].some(isBegun));
}
