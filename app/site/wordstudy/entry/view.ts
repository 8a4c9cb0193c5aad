/*
 * Draws the page of one entry as a lit-html template. The main function lays out the header, the
 * text column and the media column, and small helpers make the buttons, word rows, labelled fields
 * and reference chips. Clicks on the action buttons go through the page object to the entry
 * actions, while the menu buttons have no handler of their own and only carry their resource as
 * JSON in an attribute. The section for the user's note is left empty here for the editor.
 */
import { keyed } from 'lit-html/directives/keyed.js';
import { typeset } from '../../lib/basics/wording';
import { type Resource, readerLink } from '../../lib/links/resource';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { whileBusy } from '../../lib/ui/while-busy';
import { createPronunciation } from '../../words/core/pronunciation';
import { relatedEntries } from '../browse/listing';
import { entryLink } from '../browse/pieces';
import { entryResource, strongsIds } from '../core/resource';
import type { WordStudyEntry, WordStudyWord } from '../dictionary';
import { page } from '../page-names';
import { mediaColumn } from './media';
import { refResource, strongsLink } from './texts';

/**
 * Made once for the module, so the buttons of all word rows come from the same object.
 */
export const pronunciation = createPronunciation({
  className: 'ws-speak',
  logAs: { request: '[TTS fetch]', playback: '[TTS play]', audio: '[TTS audio error]' },
});

/** Menus, maps and the note's editor hold on to their elements, so each entry gets its own. */
export function entryView(entry: WordStudyEntry) {
  const { id, headword, cat, words, pos, meaning, kjv, refs, study, apostolic, assignment } = entry;
  // The separator stands before each entry except the first. With no related entries the result is
  // an empty array, and the See Also field is left out.
  const related = relatedEntries(DATA, entry).map(
    (other, index) => html`${index > 0 ? '  ·  ' : nothing}${entryLink(other, other.headword)}`,
  );
  // A new id makes lit throw the old elements away and build new ones; the same id updates them in
  // place. Without the key, a map frame could be reused for the next entry, and the media code
  // would skip it as already having a map.
  return keyed(
    id,
    html`<div class="ws-crumb"><button type="button" class="hub-btn-text" @click=${() => page.navBack()}>‹ Back</button></div>
    <div class="ws-entry">
      <header class="ws-entry-head hub-page-head"><h1>${headword}</h1>${actionRow(entry)}</header>
      <p><span class="hub-badge ws-entry-cat">${cat}</span></p>
      <div class="ws-entry-columns">
        <div class="ws-entry-text" @click=${ignoreSecondClick}>
          <ul class="ws-words hub-list">${words.map(wordRow)}</ul>
          ${field('Part of Speech', phrase(pos))} ${field('Basic Meaning', meaning, '', headword)} ${field('KJV Usage', kjv)}
          <section class="ws-field">
            <h2 class="hub-eyebrow">Key KJV References</h2>
            <div class="hub-chips">${refs.map((ref) => referenceChip(ref, entry))}</div>
          </section>
          ${field('Word-Study Note', study)}
          ${field('Apostolic Focus', apostolic, 'ws-apostolic')}
          ${field('Student Assignment', assignment, 'ws-assignment')}
          <section id="wsNoteBlock" class="ws-field"></section>
          ${field('See Also', related, 'ws-see-also')}
        </div>
        ${mediaColumn(entry)}
      </div>
    </div>`,
  );
}

function actionRow(entry: WordStudyEntry) {
  const { headword } = entry;
  // The async wrapper gives whileBusy a promise even when the action itself is synchronous, as
  // sending to the tray is, and turns an error thrown at once into a rejection. The actions are
  // looked up on page at the click, not while drawing.
  const button = (label: string, title: string, press: () => unknown, className = '') =>
    html`<button type="button" class="hub-btn-small ${className}" title=${title} @click=${whileBusy(async () => press())}>${label}</button>`;
  return html`<div class="ws-entry-actions hub-actions" @click=${ignoreSecondClick}>
    ${button('Share', 'Copy a shareable link to this entry', () => page.wsShareEntry())}
    ${button('Export .md', 'Download this entry as Markdown', () => page.wsExportMarkdown())}
    ${button('PDF', 'Download or print this entry as PDF', () => page.wsExportPdf())}
    ${button('＋ Builder', 'Collect this word study to the Builder Tray', () => page.sendEntryToBuilder(headword), 'ws-hdr-builder-btn')}
    ${menuTrigger(entryResource(entry), 'More actions', phrase`More actions for ${headword}`)}
  </div>`;
}

function wordRow(word: WordStudyWord) {
  // Called for each number of the word, so 'H410 / H7706' gives two separate links.
  const link = (id: string) =>
    html`<a href=${strongsLink(id)} title="Open in Strong's Concordance">${id}</a>`;
  return html`<li class="hub-row">
    <span class="hub-eyebrow">${word.lang}</span>
    <i class="hub-row-main">${word.translit}</i>
    ${pronunciation.button(word.translit)}
    <span class="ws-numbers">${strongsIds(word).map(link)}</span>
  </li>`;
}

/** What is `about` the entry's word takes its name along. */
function field(label: string, content: string | unknown[], className = '', about?: string) {
  // The length test serves both kinds of content: an empty string and an empty list each remove
  // the section with its heading.
  if (content.length === 0) return nothing;
  // Only strings are typeset; a list holds finished templates, such as the See Also links, and is
  // shown as it is.
  const shown = typeof content === 'string' ? typeset(content) : content;
  // Giving lit nothing as an attribute's value removes the attribute, so data-about exists only
  // where a name was passed, as for Basic Meaning.
  return html`<section class="ws-field ${className}"><h2 class="hub-eyebrow">${label}</h2><p data-about=${about ?? nothing}>${shown}</p></section>`;
}

function referenceChip(ref: string, entry: WordStudyEntry) {
  // The link and its menu button share one span, which keeps each reference together with its own
  // actions.
  return html`<span class="ws-ref"><a href=${readerLink(ref)} title="Open in Study Bible">${ref}</a>${menuTrigger(
    refResource(ref, entry),
    'Actions',
    phrase`Actions for ${ref}`,
  )}</span>`;
}

function menuTrigger(resource: Resource, title: string, label: string) {
  // The button shows only dots, so the label has to name what it acts on; otherwise a row of chips
  // would sound alike in a screen reader. Lit sets the JSON as an attribute value, so quotes in a
  // headword cannot end the attribute early.
  return html`<button type="button" class="hub-btn-quiet hub-btn-small" title=${title} aria-label=${label}
    aria-haspopup="menu" data-qv-resource=${JSON.stringify(resource)}>⋯</button>`;
}
