/*
 * Explains a tagged word in a drawer at the bottom of the page. Opening it draws a loading state
 * at once, then asks the lemma service and the lexicons together and draws the analysis, or a
 * failure with a retry. Where the service gives no word, the lexicon's entry is shown alone. One
 * drawer serves all words, so `subject` holds the one it is about now, and a late answer for an
 * earlier word is dropped.
 */
import type { Language, LexiconEntry } from '../../lib/bible/concordance';
import { entryOf, parseStrongsId } from '../../lib/bible/lexicon';
import { wordName } from '../../lib/links/thing';
import { html, nothing } from '../../lib/page/page';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { createDrawer } from '../../lib/ui/overlays/drawer';
import { redraw } from '../../lib/ui/overlays/layers';
import { toast } from '../../lib/ui/overlays/notice';
import { loadingState } from '../../lib/ui/states';
import { getLex } from '../data/files';
import { type LoadedVerse, referenceOf } from '../data/verses';
import { strongs } from '../page-names';
import { fieldView, lemmaView, lexiconFailure } from '../pieces';
import { copyMorphLink } from '../results/links';
import { decodeGreekMorph, decodeHebrewMorph } from './decode';
import { findOriginalWord, type OriginalWord } from './lemma-service';

/** The tagged word that the sheet is about: its number, and its verse with its place there. */
interface Subject {
  id: string;
  language: Language;
  verse: LoadedVerse;
}

const sheet = createDrawer({
  id: 'morphSheet',
  label: 'Morphology detail',
  side: 'bottom',
  scrim: { id: 'morphBackdrop' },
});
/**
 * The title and the copy button read this, so it has to be set before `draw` is called for a new
 * word.
 */
let subject: Subject | undefined;

/** Shows the Greek or Hebrew word behind the word at `verse.ti`. */
export async function openMorphSheet(id: string, verse: LoadedVerse): Promise<void> {
  // A new object for each opening, so that comparing it tells apart even two openings of the same
  // word.
  const opened: Subject = { id, language: parseStrongsId(id)?.language ?? 'G', verse };
  subject = opened;
  draw(loadingState('Loading morphology…'));
  sheet.open();
  // A failure becomes a body like any other and so passes the same check below; its retry starts
  // the whole opening again.
  const body = await analysisView(opened).catch((error) =>
    lexiconFailure(error, () => openMorphSheet(id, verse)),
  );
  // If another word was opened during the wait, `subject` is that one, and this body would
  // overwrite its analysis.
  if (subject === opened) draw(body);
}

async function analysisView(about: Subject) {
  const { id, verse } = about;
  // The lexicons are asked for a second time if the first attempt fails, and only a second failure
  // reaches the caller. A service that gives no answer isn't an error here: `word` is then
  // undefined.
  const [word, lexicons] = await Promise.all([findOriginalWord(id, verse), getLex().catch(getLex)]);
  // The empty entry lets the sheet be drawn for a number that the lexicon doesn't have.
  const entry = entryOf(lexicons, id) ?? {};
  const { lemma, translit, def, kjv } = entry;
  // The drawer is closed first, since the entry opens in the page beneath it.
  const openEntry = () => {
    sheet.close();
    strongs.loadStrong(id);
  };
  return html`${word ? formView(about, entry, word) : lexiconOnlyView(about, entry)}
    ${fieldView('Definition', def, wordName({ strong: id, lemma, translit }))} ${fieldView('KJV Renderings', kjv)}
    ${
      word
        ? html`<p class="hub-hint refchip"><b>${referenceOf(verse)}</b> — tap a Strong's chip above to open that entry</p>`
        : nothing
    }
    <button type="button" class="hub-btn-primary" @click=${openEntry}>Open full lexicon entry for ${id}</button>`;
}

function formView(
  { language }: Subject,
  entry: LexiconEntry,
  { original, transliteration, morph }: OriginalWord,
) {
  // The service's form in the verse goes before the lexicon's, which fills in where the service
  // left the text empty; the same holds for the lemma below.
  const translit = transliteration || entry.translit;
  // The two languages write their codes differently: Greek has segments between hyphens, Hebrew a
  // letter for each place. An empty code gives no fields, and the list is then hidden.
  const fields = (language === 'H' ? decodeHebrewMorph : decodeGreekMorph)(morph);
  return html`<div class="morph-word">${lemmaView(original || entry.lemma, language)}</div>
    ${translit ? html`<p class="morph-tr"><i>${translit}</i>${morph ? html` · <code>${morph}</code>` : nothing}</p>` : nothing}
    <dl class="morph-fields" ?hidden=${fields.length === 0}>
      ${fields.map(([label, value]) => html`<div><dt class="hub-eyebrow">${label}</dt><dd>${value}</dd></div>`)}
    </dl>`;
}

function lexiconOnlyView({ language }: Subject, { lemma, translit, pron }: LexiconEntry) {
  return html`<p class="hub-hint">Morphology data not available in this edition. Showing lexicon entry:</p>
    <div class="morph-word">${lemmaView(lemma, language)}</div>
    ${translit ? html`<p class="morph-tr"><i>${translit}</i>${pron && ` · ${pron}`}</p>` : nothing}`;
}

/**
 * Redraws the header with the body, as the title names the word.
 */
function draw(body: unknown): void {
  // `subject` is read at the click, so the link is for the word that the sheet is about by then.
  const copyLink = () => (subject ? copyMorphLink(subject.id, subject.verse) : toast('Nothing to link'));
  redraw(
    html`<header class="hub-drawer-head">
        <h2 id="morphTitle">${subject && `${subject.id} — `}Word Analysis</h2>
        <button type="button" id="morphCopyLink" class="hub-icon-btn" title="Copy shareable link to this morphology"
          aria-label="Copy shareable link to this morphology" @click=${copyLink}>🔗</button>
        ${closeButtonView(sheet.close)}
      </header>
      <div id="morphBody" class="hub-drawer-body">${body}</div>`,
    sheet.element,
  );
}

// Gives the drawer its header before a word is opened: without a subject the title is "Word
// Analysis" alone, and copying says that there is nothing to link.
draw(nothing);
