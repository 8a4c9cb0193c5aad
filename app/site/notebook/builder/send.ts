import { docText } from '../../builder/core/contents';
import { readDoc } from '../../builder/core/normalise';
import { type Docs, openDocs } from '../../builder/core/store/docs';
import { DOCS_KEY } from '../../builder/core/store/docs-form';
import type { Doc } from '../../builder/core/types';
import { html, render } from '../../lib/page/page';
import { readJson, readText } from '../../lib/store/storage';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { readable } from '../core/envelope';
import type { FrontEnd } from '../core/front-end';
import type { NotebookNote } from '../core/types';
import { documentOf } from './document';

const SNACK_MS = 9000;

let docs: Docs | undefined;

export function sendNoteToBuilder(
  { toast }: FrontEnd,
  note: NotebookNote | undefined,
  unlockedBody?: string,
): void {
  const open = note && readable(note, unlockedBody);
  const id = open && store(open);
  if (id) {
    toast('Sent to Builder');
    showBuilderSnack(id);
  } else if (open) {
    toast('Could not save to Builder');
  } else {
    toast(note ? 'Unlock note before sending to Builder' : 'No note to send');
  }
}

/** Stores a note as a document of the builder's, unless it is there already. Gives its id, if it was kept. */
function store(note: NotebookNote): string | undefined {
  // A damaged list may still hold somebody's sermons.
  if (readText(DOCS_KEY) && readJson(DOCS_KEY) === undefined) return undefined;
  docs ??= openDocs();
  const wanted = readDoc(documentOf(note));
  const isWanted = (doc: Doc) => doc.title === wanted.title && docText(doc) === docText(wanted);
  const known = docs.load().find(isWanted);
  if (known) return known.id;
  const { doc, isKept } = docs.add(wanted);
  return isKept ? doc.id : undefined;
}

function showBuilderSnack(docId: string): void {
  document.getElementById('nb-builder-snack')?.remove();
  const bar = Object.assign(document.createElement('div'), {
    id: 'nb-builder-snack',
    className: 'hub-actions hub-floating-bar',
    role: 'status',
  });
  const dismiss = () => bar.remove();
  document.body.append(bar);
  render(
    html`Saved to Builder ·
      <a href="/builder/?doc=${encodeURIComponent(docId)}" target="_blank" rel="noopener">Open in Builder</a>
      ${closeButtonView(dismiss, { label: 'Dismiss', className: 'hub-btn-small' })}`,
    bar,
  );
  setTimeout(dismiss, SNACK_MS);
}
