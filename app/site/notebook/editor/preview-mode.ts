import type { NotebookPage } from '../shell/state';

/** Turns from one to the other, at the same place. */
function turn(page: NotebookPage, previewMode: boolean): void {
  const [view, text] = ['.nb-editor-body', '.nb-text-area'].map((one) =>
    document.querySelector<HTMLElement>(one),
  );
  const read = view && text ? view.scrollTop / text.offsetHeight : 0;
  page.state.previewMode = previewMode;
  page.repaint();
  if (view && text) view.scrollTop = read * text.offsetHeight;
}

export const showPreview = (page: NotebookPage) => turn(page, true);

/** Ends the preview, and gives the field in which the text is written. */
export function showText(page: NotebookPage): HTMLElement | null {
  if (page.state.previewMode) turn(page, false);
  return document.getElementById('nb-body');
}
