/*
 * Draws the card of a Strong's number with buttons to its neighbours, or a plain card where the
 * lexicon has no entry. What is shown comes from the arguments, except the note, which is read
 * from its store at each drawing. Both exported views are keyed by the number, so that another
 * entry gets new elements while a repaint of the same one keeps them. The panels arrive already
 * drawn from the caller and are only placed under the card.
 */
import { keyed } from 'lit-html/directives/keyed.js';
import type { LexiconEntry } from '../../lib/bible/concordance';
import {
  englishGloss,
  LANGUAGE_NAMES,
  type Lexicons,
  mainMeanings,
  type StrongsId,
} from '../../lib/bible/lexicon';
import { wordName } from '../../lib/links/thing';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { noneHereYet } from '../../lib/ui/none-yet';
import { typedDirection, typedView } from '../../lib/writing/turning';
import { createPronunciation } from '../../words/core/pronunciation';
import { strongsNotesStore } from '../core/notes-form';
import { openStrongsNote } from '../notes/editor';
import { getLemmaNote } from '../notes/store';
import { strongs } from '../page-names';
import { fieldView, lemmaView, withIdChips } from '../pieces';
import { actionMenu } from '../results/action-menu';
import { copyStrongsLink } from '../results/links';

/**
 * Takes G or H with one to four digits: in "from G1537 and G2564" the first match is "G1537".
 */
const CITED_NUMBER = /([GH]\d{1,4})/;

/**
 * Made once for the module, so all cards share it and a repaint doesn't create another.
 */
const pronunciation = createPronunciation({
  className: 'lex-speak',
  logAs: { request: '[TTS]', playback: '[TTS]' },
});

/** An entry with the way to its neighbours, and under it its panels. */
export function lexCardView(
  named: StrongsId,
  entry: LexiconEntry,
  lexicons: Partial<Lexicons>,
  panels: unknown[],
) {
  const { id, language } = named;
  // The empty defaults keep `pron || translit` a string even for an entry that has neither.
  const { lemma, translit = '', pron = '', derivation, def, kjv } = entry;
  const gloss = englishGloss(entry);
  // Other modules add buttons that belong to this entry, so the next gets elements of its own.
  return keyed(
    id,
    html`<div class="lex">
      ${neighboursView(named, lexicons)}
      <div class="lex-card hub-card">
        <div class="lex-num">${id}</div>
        <h2>${lemmaView(lemma, language, 'lex-lemma')} ${gloss ? html`<span class="lex-gloss">${gloss}</span>` : nothing}</h2>
        <div class="lex-tr">
          <span><i>${translit}</i>${pron && ` · ${pron}`}</span>
          ${pronunciation.button(language === 'H' ? pron || translit : translit)}
        </div>
        ${fieldView('Derivation / Etymology', derivation && withIdChips(derivation, CITED_NUMBER))}
        ${fieldView('Definition', def, wordName({ strong: id, lemma, translit }))} ${fieldView('KJV Renderings', kjv)}
        ${actionsAndNoteView(named, entry)}
      </div>
      ${panels}
    </div>`,
  );
}

/**
 * The neighbour buttons stay, so that a number without an entry is no dead end: the user can go on
 * to the nearest one on either side.
 */
export function missingEntryView(named: StrongsId, lexicons: Partial<Lexicons>) {
  const { id } = named;
  return keyed(
    id,
    html`<div class="lex">
      ${neighboursView(named, lexicons)}
      <div class="lex-card hub-card"><div class="lex-num">${id}</div><p>No lexicon entry for ${id}.</p></div>
    </div>`,
  );
}

/** The way to the nearest entries: Strong left out some numbers. */
function neighboursView({ language, number }: StrongsId, lexicons: Partial<Lexicons>) {
  // Keys that are whole numbers are listed in rising order, whatever the order in the file. So the
  // last smaller one and the first greater one are the nearest, even if `number` itself has no
  // entry: with 1, 2 and 5, number 3 lies between 2 and 5. Without a lexicon the list is empty and
  // both buttons are disabled.
  const numbers = Object.keys(lexicons[language] ?? {}).map(Number);
  const previous = numbers.findLast((other) => other < number);
  const next = numbers.find((other) => other > number);
  // Makes the click handler for one direction. `other` is undefined only where the button is
  // disabled, so no such number is loaded.
  const open = (other: number | undefined, buttonId: string) => async () => {
    // The focus can be set only after this wait, since the new entry has buttons of its own, found
    // again by their id. It moves only if it is on `content`; a user who has gone elsewhere
    // meanwhile isn't pulled back.
    await strongs.loadStrong(`${language}${other}`);
    // The button keeps the focus, so that a key goes on turning the entries.
    if (document.activeElement?.id === 'content') document.getElementById(buttonId)?.focus();
  };
  return html`<nav class="lnav" aria-label="Entries">
    <button type="button" id="lexPrev" class="hub-btn-quiet" ?disabled=${!previous}
      @click=${open(previous, 'lexPrev')}>‹ ${previous ? language + previous : '—'}</button>
    <span>${phrase(`${LANGUAGE_NAMES[language]} lexicon · entry ${number}`)}</span>
    <button type="button" id="lexNext" class="hub-btn-quiet" ?disabled=${!next}
      @click=${open(next, 'lexNext')}>${next ? language + next : '—'} ›</button>
  </nav>`;
}

function actionsAndNoteView({ id, language: lang }: StrongsId, entry: LexiconEntry) {
  // Absent fields become empty strings, so whatever takes the word gets text in each of them.
  const { lemma = '', translit = '', pron = '', def = '', kjv = '' } = entry;
  // Shared by the builder, the notebook and the action menu, so all three get the same gloss and
  // definition. The notebook's word alone has the pronunciation and the KJV renderings as well.
  const fields = { lang, lemma, translit, gloss: mainMeanings(entry), def };
  const word = { strong: id, ...fields };
  const wordForNotebook = { ...word, pron, kjv };
  // One reading decides both the label of the note button and the block below, so the two agree.
  const note = getLemmaNote(id);
  // Used by the button in the row and by the one under the note. An entry without a lemma is
  // called by its number.
  const editNote = () => openStrongsNote('lemma', id, null, lemma || id);

  // One click listener on the row serves all its buttons. The builder and the notebook are looked
  // up on `window` at the click, and where one isn't there, its button does nothing.
  return html`<div class="lex-actions hub-actions" @click=${ignoreSecondClick}>
      <button type="button" class="lex-send" @click=${() => window.BuilderTray?.pushWord(word, "Strong's")}>＋ Builder</button>
      <button type="button" class="lex-send" @click=${() => window.BibleNotebook?.pushWord(wordForNotebook)}>＋ Notes</button>
      <button type="button" class="lex-send" id="lexNoteBtn" @click=${editNote}>${
        note
          ? phrase('📝 Note ●')
          : noneHereYet(strongsNotesStore.key, phrase('📝 Add note'), phrase('📝 Note'))
      }</button>
      <button type="button" class="lex-send" title="Copy a shareable link to this entry"
        @click=${() => copyStrongsLink(id)}>🔗 Copy link</button>
      <span id="lexQvaSlot">${actionMenu(() => ({ type: 'word', id, meta: { ...fields, source: "Strong's" } }))}</span>
    </div>
    <div id="lexNoteBlock">${
      note
        ? html`<p class="st-note hub-typed" dir=${typedDirection(note)}>📝 ${typedView(note)}</p>
            <button type="button" class="hub-btn-text" @click=${editNote}>Edit note</button>`
        : noneHereYet(
            strongsNotesStore.key,
            SUPABASE_URL
              ? html`<p class="hub-hint">Add a private note to this entry — it stays on your device and syncs when signed in.</p>`
              : html`<p class="hub-hint">Add a private note to this entry — it stays on your device.</p>`,
          )
    }</div>`;
}
