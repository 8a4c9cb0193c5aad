import { element } from './elements';

/** Closes the side rails where they are drawers. */
export function closeMobileRails(): void {
  element('railLeft').classList.remove('open');
  element('railRight').classList.remove('open');
  document.querySelector('.hub-rail-backdrop')?.classList.remove('show');
}
