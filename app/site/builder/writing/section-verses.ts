/*
 * Draws a section's verses as chips with a field for more, and fetches texts for verses that are
 * stored with a reference alone. The field finds the section's editor by its `rich_` element at
 * the time it is needed. Fetched texts go into the document's own verse objects, which are then
 * marked for saving and redrawn.
 */
import { byLines } from '../../lib/bible/written-verses';
import { copyPassage } from '../../lib/export/clipboard';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import type { Doc, DocSection, VerseQuote } from '../core/types';
import { markDirty } from '../documents/saving';
import { findDoc, redraw } from '../documents/state';
import { signButton } from './sign-button';
import { textOfVerse } from './verse-drop';
import { addVerseRow, verseChips } from './verses';

export function sectionVersesView({ id, verses }: DocSection) {
  return [
    verseChips(verses, { missing: '(loading…)', actions }),
    addVerseRow(
      id,
      'Add a verse, e.g. John 3:16 or 1 Cor 13:4-7',
      () => document.getElementById(`rich_${id}`)?._editor,
    ),
  ];
}

function actions({ ref, txt }: VerseQuote) {
  return [
    signButton('◉', 'Research this verse', (event) => {
      event.stopPropagation();
      window.BX_Rail?.openResearch(ref);
    }),
    // A link, which a reader beside this page can take.
    html`<a class="hub-icon-btn hub-btn-small" href="/read/#ref=${encodeURIComponent(ref)}" target="_blank" rel="noopener"
      title="Open in Bible" aria-label="Open in Bible">↗</a>`,
    signButton('⧉', 'Copy', () => copy(ref, txt)),
  ];
}

/** A text that is still on its way is waited for. */
async function copy(ref: string, txt: string): Promise<void> {
  const text = byLines(ref, txt || (await textOfVerse(ref)));
  await copyPassage({ ref, text }, [phrase(ref), text].filter(Boolean).join(' — '));
}

/** Completes the open sections' verses: other tools send them without their texts. */
export function lookUpMissingTexts({ id, sections }: Doc): void {
  const missingIn = (list: DocSection[]) =>
    list.flatMap(({ verses }) => verses).filter(({ ref, txt }) => ref && !txt);
  // The Set asks once for a reference that several open sections hold: John 3:16 in two of them is
  // one lookup.
  for (const ref of new Set(
    missingIn(sections.filter(({ _collapsed }) => !_collapsed)).map(({ ref }) => ref),
  )) {
    void textOfVerse(ref).then((txt) => {
      // The document is looked up again, since it or its verses may have changed during the wait.
      // Collapsed sections count here, so one answer fills the same verse there too.
      const waiting = missingIn(findDoc(id)?.sections ?? []).filter((verse) => verse.ref === ref);
      if (!txt || waiting.length === 0) return;
      for (const verse of waiting) verse.txt = txt;
      markDirty(id);
      redraw('words');
    });
  }
}
