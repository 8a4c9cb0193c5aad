/*
 * Carries an entry out of the page by sharing, Markdown, PDF or the Builder Tray. The first three
 * pass through withShownEntry, which takes the entry on show, waits for what must be prepared, and
 * hands the action a SentEntry with the related entries, note and origin. The wording comes from
 * the text builders; the code here chooses the way out, falls back when the browser or page lacks
 * one, and reports by toast. The tray has its own shorter path, without the wait or the user's
 * note.
 */
import { copyAndTell } from '../../lib/export/clipboard';
import { download } from '../../lib/export/download';
import { publicOrigin } from '../../lib/links/resource';
import { phrase } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';
import { allPrepared } from '../../lib/ui/prepared';
import { relatedEntries } from '../browse/listing';
import { entryAddress } from '../core/resource';
import { getNote } from '../notes/editor';
import { page } from '../page-names';
import { markdown, markdownFileName, pdfBody, type SentEntry, shareText, trayText } from './texts';

/**
 * The entry view's buttons call these by the same names on page, so a key renamed here must be
 * renamed there.
 */
export const entryActions = {
  wsShareEntry: () => withShownEntry(share),
  wsExportMarkdown: () => withShownEntry(exportMarkdown),
  wsExportPdf: () => withShownEntry(exportPdf, { thenOpens: true }),
  sendEntryToBuilder,
};

/** The user's note on it may be an old one. */
async function withShownEntry(
  action: (sent: SentEntry) => unknown,
  options?: Parameters<typeof allPrepared>[0],
): Promise<void> {
  // Read once, before the wait: if the user moves to another entry meanwhile, the action still
  // gets the one that was clicked. The note is fetched after the wait, so it is the latest for
  // that entry.
  const entry = page.CURRENT_ENTRY;
  // With no entry on show nothing is prepared at all, and if preparing gives a false answer the
  // action is silently skipped.
  if (entry && (await allPrepared(options)))
    await action({
      entry,
      related: relatedEntries(DATA, entry),
      note: getNote(entry.id),
      origin: publicOrigin(),
    });
}

async function share({ entry, origin }: SentEntry): Promise<void> {
  const text = shareText(entry);
  const url = entryAddress(origin, entry);
  // The promise is deliberately not awaited. Awaiting it here without its own catch would send a
  // cancelled share sheet to the clipboard branch, which is meant only for a call that throws at
  // once.
  try {
    // Whatever the user does with the share sheet is their answer. Where the browser has none, this throws.
    navigator.share({ title: phrase`Word Study: ${entry.headword}`, text, url }).catch(() => {});
  } catch {
    // The clipboard takes a single string, so the address goes on a line of its own below the
    // text.
    await copyAndTell(`${text}\n${url}`, 'Entry link copied');
  }
}

function exportMarkdown(sent: SentEntry): void {
  // Building the text is inside the try as well, so an error there is also told to the user.
  try {
    download(markdownFileName(sent.entry), markdown(sent), 'text/markdown;charset=utf-8');
    toast('Markdown exported');
  } catch {
    toast('Export failed');
  }
}

async function exportPdf(sent: SentEntry): Promise<void> {
  // Without the PDF tool, printing is the way to a PDF, and no toast claims an export.
  if (!window.BiblePDF) return printEntry();
  const { headword, cat } = sent.entry;
  try {
    // The await is what lets a rejected export reach the catch and fall back to printing. The refs
    // stay empty because pdfBody already lists the references in the body.
    await window.BiblePDF.note({ title: `${headword} — ${cat}`, body: pdfBody(sent), refs: [] });
    toast('PDF exported');
  } catch {
    toast('PDF export failed — opening print');
    printEntry();
  }
}

/** The page's print style leaves only the entry. */
function printEntry(): void {
  try {
    window.print();
  } catch {
    toast('Print unavailable');
  }
}

function sendEntryToBuilder(headword: string): void {
  if (!window.BuilderTray) {
    toast('Builder Tray not available');
  } else if (page.CURRENT_ENTRY) {
    // The empty origin keeps the link within the site, unlike the exports, whose links must also
    // work elsewhere.
    const way = { source: 'Word-Study', link: entryAddress('', page.CURRENT_ENTRY) };
    const id = window.BuilderTray.pushText(
      phrase`Word Study: ${headword}`,
      trayText(page.CURRENT_ENTRY),
      way,
    );
    // Success is announced only when the tray gives back an id.
    if (id) toast(phrase`Added "${headword}" to Builder Tray`);
  }
}
