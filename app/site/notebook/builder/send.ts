import { contentsOf } from '../../builder/core/contents';
import { lastOpen } from '../../builder/core/last-open';
import { readDoc } from '../../builder/core/normalise';
import { jsonToHTML } from '../../builder/core/rich-text/html';
import { type Docs, openDocs } from '../../builder/core/store/docs';
import { DOCS_KEY } from '../../builder/core/store/docs-form';
import type { Doc } from '../../builder/core/types';
import { hash32 } from '../../lib/basics/hash';
import { waitAtMost } from '../../lib/basics/timing';
import { html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { readJson, readText } from '../../lib/store/storage';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { isEnvelope, readable } from '../core/envelope';
import type { FrontEnd } from '../core/front-end';
import { withWholePassages } from '../core/references/quoted';
import type { NotebookNote } from '../core/types';
import { documentOf } from './document';

const SNACK_MS = 9000;
const OLDER_MS = 3000;

/** What became of a note that was sent. */
interface Sent {
  id: string;
  /** What the document is called that is there already: the same one, or an earlier one beside it. */
  known?: string;
  earlier?: string;
}

let docs: Docs | undefined;

export async function sendNoteToBuilder(
  { toast }: FrontEnd,
  note: NotebookNote | undefined,
  unlockedBody?: string,
): Promise<void> {
  const open = note && readable(note, unlockedBody);
  if (!open) {
    toast(note ? 'Unlock note before sending to Builder' : 'No note to send');
    return;
  }
  const { gift = '' } = note;
  // What a friend said with it stands beside the document, too, for its owner alone.
  const document = documentOf(await withWholePassages(open));
  const sent = await store({ ...document, ...(!isEnvelope(gift) && { gift }) }, note.id);
  if (!sent) {
    toast('Could not save to Builder');
    return;
  }
  // Whoever goes there by another way than the link finds it open, too.
  lastOpen.set(sent.id);
  showBuilderSnack(sent);
}

/** Stores a document in the builder, unless the note has become one already, whatever was written in that since. */
async function store(document: Partial<Doc>, note: string): Promise<Sent | undefined> {
  // A damaged list may still hold somebody's sermons.
  if (readText(DOCS_KEY) && readJson(DOCS_KEY) === undefined) return undefined;
  docs ??= openDocs();
  await waitAtMost(OLDER_MS, docs.whole());
  const wanted = readDoc(document);
  const madeOf = { note, wording: wordingOf(wanted) };
  const all = docs.load();
  const ofNote = all.filter((doc) => doc.madeOf?.note === note);
  const known =
    ofNote.find((doc) => doc.madeOf?.wording === madeOf.wording) ??
    all.find((doc) => doc.title === wanted.title && wordingOf(doc) === madeOf.wording);
  if (known) return { id: known.id, known: nameOf(known) };
  const titles = ofNote.map(({ title }) => title);
  const { doc, isKept } = await docs.add({ ...wanted, title: freeTitle(wanted.title, titles), madeOf });
  return isKept ? { id: doc.id, ...(ofNote[0] && { earlier: nameOf(ofNote[0]) }) } : undefined;
}

/** A short name of what a document says, with its look: the same lines may have become a list since. */
function wordingOf(doc: Doc): string {
  const { titles, fields, verses } = contentsOf(doc);
  const texts = fields.map(({ value }) => jsonToHTML(value));
  return hash32(JSON.stringify([doc.title, titles, texts, verses.map(({ ref }) => ref)]));
}

/** The title or, where it is taken, that with the next number: "Grace (2)". */
function freeTitle(title: string, taken: string[]): string {
  let free = title;
  for (let number = 2; taken.includes(free); number++) free = `${title} (${number})`;
  return free;
}

const nameOf = ({ title }: Doc) => title || phrase('Untitled');

function noticeOf({ known, earlier }: Sent): string {
  if (known) return phrase`“${known}” is already in Builder ·`;
  return earlier ? phrase`Saved to Builder, beside the earlier “${earlier}” ·` : phrase('Saved to Builder ·');
}

function showBuilderSnack(sent: Sent): void {
  document.getElementById('nb-builder-snack')?.remove();
  const bar = Object.assign(document.createElement('div'), {
    id: 'nb-builder-snack',
    className: 'hub-actions hub-floating-bar',
    role: 'status',
  });
  const dismiss = () => bar.remove();
  document.body.append(bar);
  render(
    html`${noticeOf(sent)}
      <a href="/builder/?doc=${encodeURIComponent(sent.id)}" target="_blank" rel="noopener">Open in Builder</a>
      ${closeButtonView(dismiss, { label: 'Dismiss', className: 'hub-btn-small' })}`,
    bar,
  );
  setTimeout(dismiss, SNACK_MS);
}
