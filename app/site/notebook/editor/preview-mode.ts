import type { NotebookPage } from '../shell/state';

export function showPreview(page: NotebookPage): void {
  page.state.previewMode = true;
  page.repaint();
}

/** Ends the preview, and gives the field in which the text is written. */
export function showText(page: NotebookPage): HTMLElement | null {
  page.state.previewMode = false;
  page.repaint();
  return document.getElementById('nb-body');
}
