/*
 * Opens a dialog on one submitted file and runs it until it is closed. The first drawing creates
 * the area, then the file's address and annotations are fetched, the paper is rendered there, and
 * only then are passages marked and selections listened for. One abort signal stands for the
 * closing: it removes listeners, destroys the rendered paper and makes late answers stop before
 * they touch the view.
 */
import { addStyle, render } from '../../lib/page/page';
import { createDialog } from '../../lib/ui/overlays/dialog';
import frameCss from '../core/frame.css';
import { say } from '../core/message';
import { markPassage, readAnnotations } from './annotations';
import { closeEditor, openEditor, typeIntoEditor } from './editor';
import css from './viewer.css';
import { viewerView } from './viewer-view';
import { areaOf, type DocViewerConfig, type Viewing } from './viewing';

/**
 * How long the signed address of the file stays valid: ten minutes.
 */
const ADDRESS_SECONDS = 600;

/** Opens the viewer on a student's file, and gives what closes it. */
export function openViewer(config: DocViewerConfig): () => void {
  addStyle('academy-frame-style', frameCss);
  addStyle('dv-viewer-style', css);
  const { DocRender } = window;
  const ending = new AbortController();
  const { signal } = ending;
  const viewing: Viewing = {
    config,
    isPdf: /\.pdf$/i.test(config.fileName ?? ''),
    signal,
    element: document.createElement('dialog'),
    annotations: [],
    active: undefined,
    resolving: new Set(),
    passage: undefined,
    isBare: !DocRender,
    isLoaded: false,
    // Can name close before its declaration, as function declarations are hoisted.
    draw: () => render(viewerView(viewing, close), viewing.element),
  };
  const { element } = viewing;
  // Neither Escape nor a press beside it closes it: half a comment would be lost.
  const dialog = createDialog(
    {
      id: 'dvBackdrop',
      className: 'academy-window dv-backdrop',
      label: `${config.fileName || 'Document'} — Document Viewer`,
      escape: () => closeEditor(viewing),
      backdrop: false,
    },
    element,
  );
  // Kept from before the opening, so closing gives the page back the scrolling it had.
  const { overflow } = document.body.style;

  function close(): void {
    // The signal also tells whether the viewer is closed already, so a second call does nothing.
    if (signal.aborted) return;
    ending.abort();
    document.body.style.overflow = overflow;
    dialog.close();
    element.remove();
  }

  // Must precede any use of areaOf, which finds the area only once the template has been drawn.
  viewing.draw();
  dialog.open();
  document.body.style.overflow = 'hidden';
  if (DocRender) {
    // In the capture phase, so a press is seen before anything inside can stop it. A press outside
    // the popover closes the editor, unless it is saving.
    element.addEventListener(
      'pointerdown',
      ({ target }) => {
        if (viewing.passage && !(target as Element).closest('.dv-select-popover')) closeEditor(viewing);
      },
      { capture: true },
    );
    say(areaOf(viewing), 'Loading document...');
    // Not awaited, so the caller gets close at once and can end the viewer while it is still
    // loading.
    void load(viewing);
  } else {
    say(areaOf(viewing), 'The document renderer is unavailable. Please refresh the page and try again.');
  }
  return close;
}

async function load(viewing: Viewing): Promise<void> {
  const { config, signal } = viewing;
  const { supabase, path, fileName } = config;
  const files = supabase.storage.from('jx-submissions');
  const { data: address, error } = await files.createSignedUrl(path, ADDRESS_SECONDS);
  // Asked again after each await, since the viewer may have been closed in the meantime.
  if (signal.aborted) return;
  if (!address) return say(areaOf(viewing), `Could not load document: ${error?.message || 'Unknown error'}`);

  const annotations = await readAnnotations(viewing);
  if (signal.aborted) return;
  const area = areaOf(viewing);
  const format = viewing.isPdf ? 'pdf' : undefined;
  const handle = await window.DocRender?.mount(area, { url: address.signedUrl, fileName, format });
  signal.addEventListener('abort', () => handle?.destroy());
  // A listener added to a signal that has already fired is never called. If the closing came
  // during the mounting, the handle is destroyed here instead.
  if (signal.aborted) return handle?.destroy();
  viewing.annotations = annotations;
  viewing.isLoaded = true;
  viewing.draw();
  // Without a page or a Word container, no text was rendered that could be marked or selected.
  if (!area.querySelector('.dv-page, #dvDocxContainer')) return;
  for (const annotation of annotations) markPassage(viewing, annotation);
  if (config.readOnly) return;
  // Bound to the area, so releasing the mouse over the list or the popover opens no editor.
  area.addEventListener('mouseup', (event) => openEditor(viewing, event), { signal });
  viewing.element.addEventListener('keydown', (event) => typeIntoEditor(viewing, event), { signal });
}
