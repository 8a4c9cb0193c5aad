/*
 * Draws the palette from a PaletteState and hands what the user does to PaletteActions; it keeps
 * no state of its own. paletteView lays out the field, the tiles, the list of results and the
 * answer, and the smaller views fill them. Rows are known by their index in the results
 * throughout: the selection, the ids of the elements and the place of the answers all count in
 * that one list.
 */
import { live } from 'lit-html/directives/live.js';
import { linesView } from '../../lib/ask/prose';
import { readerLink } from '../../lib/links/resource';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { withCommandKey } from '../../lib/ui/command-key';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { tabList } from '../../lib/ui/tabs';
import { topicUrl } from '../../topics/core/browse';
import { linkifyRefs, type Piece } from './answer-text';
import type { Answer } from './asker';
import { type Destination, MOST_ANSWERS, type PaletteRow, type Tile } from './rows';

export type Mode = 'jump' | 'ask';

/**
 * The end of the place is exclusive: from 1 to 3 means the rows 1 and 2. Whoever changes the
 * results must bring the selection and the place into line with them, for both are plain indexes.
 */
export interface PaletteState {
  mode: Mode;
  text: string;
  tiles: Tile[];
  results: PaletteRow[];
  /**
   * Below zero, no row is selected, and the field names no active one.
   */
  selIdx: number;
  /** Where the answers stand, if the text may have any: from one row to another. Both are the same until they come. */
  place?: { from: number; to: number; isAwaited: boolean };
  /** Says that the Bible lacks what the text names. */
  missing?: string;
  /** Those that the text names where questions are asked. */
  verses: PaletteRow[];
  answer: Answer;
}

/**
 * A row that is a real link passes its click event along with the destination; tiles and list
 * rows, which have no address of their own, pass the destination alone.
 */
export interface PaletteActions {
  setMode(mode: Mode): void;
  type(text: string): void;
  press(event: KeyboardEvent): void;
  go(to: Destination): void;
  followLink(event: MouseEvent, to: Destination): void;
}

const PLACEHOLDERS: Record<Mode, string> = {
  jump: 'Jump to a verse, Strong’s number, or topic…',
  ask: 'Ask the AI a Bible question… (e.g. "Why baptize in Jesus’ name?")',
};

/**
 * Both panels stay in the document and one is hidden, so the ids that the tabs and the field refer
 * to exist in either mode. The notice of what is missing and the verses lie outside the panels,
 * and show whenever the state has them.
 */
export function paletteView(state: PaletteState, actions: PaletteActions) {
  const { mode, tiles, missing, verses, answer } = state;
  const isJump = mode === 'jump';
  return html`<div class="qjm-panel qj-modal">
    ${tabList<Mode>({
      label: 'Search mode',
      tabs: [
        { name: 'jump', label: 'Jump', controls: 'qjmList' },
        { name: 'ask', label: 'Ask', controls: 'qjmAnswer' },
      ],
      selected: mode,
      onSelect: actions.setMode,
    })}
    ${fieldView(state, actions)}
    <div class="qjm-tools" ?hidden=${!isJump}>${tiles.map((tile) => tileView(tile, actions))}</div>
    ${missing ? html`<p class="qjm-notice" role="status">${missing}</p>` : nothing}
    <div id="qjmList" class="qjm-list" role="listbox" aria-label="Results" tabindex="-1" ?hidden=${!isJump}>
      ${rowsView(state, actions)}
    </div>
    ${verses.map((verse) => rowLink(verse, actions))}
    <div id="qjmAnswer" class="qjm-answer" aria-live="polite" aria-busy=${answer.kind === 'arriving'}
      ?hidden=${isJump}>${answerView(state, actions)}</div>
    <div class="qjm-foot">
      <span><kbd>↵</kbd> Open</span>
      <span><kbd>${withCommandKey('K')}</kbd> Toggle</span>
    </div>
  </div>`;
}

/**
 * The keys stay with the field while the selection moves through the list, so the field tells
 * assistive technology which row is active: index 3 is "qjmRow3". The text is compared with what
 * the input really holds, not with what was last drawn, so that the state wins even if it hasn't
 * changed since.
 */
function fieldView({ mode, text, selIdx, place }: PaletteState, { type, press }: PaletteActions) {
  // In lit, `nothing` removes the attribute altogether, so in the other mode this is a plain text
  // field.
  const ifJump = (value: string) => (mode === 'jump' ? value : nothing);
  return html`<label class="qjm-field">
    ${icon(icons.search)}
    <input id="qjmInput" type="text" autofocus autocomplete="off" spellcheck="false" .value=${live(text)}
      placeholder=${PLACEHOLDERS[mode]} aria-label=${PLACEHOLDERS[mode]} role=${ifJump('combobox')}
      aria-expanded=${ifJump('true')} aria-controls=${ifJump('qjmList')} aria-describedby=${place ? 'qjmNotices' : nothing}
      aria-activedescendant=${selIdx < 0 ? nothing : ifJump(`qjmRow${selIdx}`)}
      @input=${(event: Event) => type(fieldValue(event))} @keydown=${press}>
    <kbd>Esc</kbd>
  </label>`;
}

function tileView({ icon: sign, title, to }: Tile, { go }: PaletteActions) {
  return html`<button type="button" class="qjm-tool" @click=${() => go(to)}>
    <span class="qjm-sign" aria-hidden="true">${sign}</span>${phrase(title)}
  </button>`;
}

function rowLink({ icon: sign, title, sub, to }: PaletteRow, { followLink }: PaletteActions) {
  // A destination that is neither an address nor a topic leaves the link empty; the click handler
  // still gets the full destination.
  const address = 'address' in to ? to.address : 'topic' in to ? topicUrl(to.topic) : '';
  return html`<a class="qjm-row" href=${address} @click=${(event: MouseEvent) => followLink(event, to)}>
    <span class="qjm-sign" aria-hidden="true">${sign}</span>
    <span class="hub-one-line">${title}</span>
    <span class="qjm-sub hub-one-line">${sub}</span>
  </a>`;
}

const NOTHING_FOUND = [
  'No verse or topic found.',
  'Check the spelling, try one word alone, or choose a search below.',
];

/** The answers' place is always of one size: however many come, and however late, nothing below them moves. */
function rowsView({ results, selIdx, place }: PaletteState, actions: PaletteActions) {
  // Enter waits for the first answer.
  const isSelected = (index: number) =>
    index === selIdx && !(index === 0 && place?.isAwaited && place.to === 0);
  // One entry for each result, with the heading inside the entry of its row, so that slicing by
  // index keeps the two together. A heading comes where the group differs from the row before: A,
  // A, B has them at 0 and 2.
  const views = results.map((row, index) => [
    row.group && row.group !== results[index - 1]?.group
      ? html`<div class="qjm-group" role="presentation">${phrase(row.group)}</div>`
      : nothing,
    rowView(row, index, isSelected(index), actions),
  ]);
  if (!place) return views;
  const { from, to, isAwaited } = place;
  // Waiting comes first: an empty place means that nothing was found only once no answers are
  // awaited.
  const notices = isAwaited ? ['Looking for verses and topics…'] : to === from ? NOTHING_FOUND : [];
  // With five rows and a place from 1 to 3, row 0 stands above the box, 1 and 2 in it, and 3 and 4
  // below.
  return [
    views.slice(0, from),
    html`<div class="qjm-answers" role="presentation" style="--rows: ${MOST_ANSWERS}">
      ${views.slice(from, to)}
      <div id="qjmNotices" role="presentation">
        ${notices.map((notice) => html`<p class="qjm-notice" role="presentation">${phrase(notice)}</p>`)}
      </div>
    </div>`,
    views.slice(to),
  ];
}

/**
 * The id must match the one that fieldView builds from the selected index. The second click of a
 * double click has a detail of 2 and is ignored, so the destination is opened once.
 */
function rowView(
  { icon: sign, title, sub, isScripture, to }: PaletteRow,
  index: number,
  isSelected: boolean,
  { go }: PaletteActions,
) {
  // A press on a row leaves the keys with the field.
  return html`<div id="qjmRow${index}" class="qjm-row ${isSelected ? 'selected' : ''}" role="option"
    aria-selected=${isSelected} @mousedown=${(event: Event) => event.preventDefault()}
    @click=${({ detail }: MouseEvent) => detail < 2 && go(to)}>
    <span class="qjm-sign" aria-hidden="true">${sign}</span>
    <span class="qjm-title hub-one-line">${title}</span>
    <span class="qjm-sub ${isScripture ? 'qjm-verse hub-excerpt' : 'hub-one-line'}">${phrase(sub)}</span>
    <span class="qjm-hint" aria-hidden="true">↵ Open</span>
  </div>`;
}

/**
 * An answer without a question is a bare message. If that is an error, the rows found for the text
 * are offered beneath it as links.
 */
function answerView({ answer, results, place }: PaletteState, actions: PaletteActions) {
  if (!('question' in answer)) {
    const found = answer.kind === 'error' && place ? results.slice(place.from, place.to) : [];
    return [
      html`<p class="qjm-answer-${answer.kind}">${phrase(answer.text)}</p>`,
      found.map((row) => rowLink(row, actions)),
    ];
  }
  const { kind, question, text, failure } = answer;
  const link = (stretch: string) => linkifyRefs(stretch).map((piece) => pieceView(piece, actions));
  // The cursor stands at the end of the last paragraph, and only while text is still arriving.
  const paragraph = (lines: string, index: number, all: string[]) => {
    const hasCursor = kind === 'arriving' && index === all.length - 1;
    const cursor = hasCursor ? html`<span class="qjm-cursor"></span>` : nothing;
    return html`<p class="qjm-paragraph">${linesView(lines, link)}${cursor}</p>`;
  };
  // Blank lines part the paragraphs, and single breaks stay inside: "a\n\nb\nc" gives "a" and
  // "b\nc". A failure is added below, so the text that had already come remains readable.
  return html`<p class="qjm-question">${question}</p>
    ${kind === 'thinking' ? html`<p class="qjm-answer-hint">Thinking…</p>` : text.split(/\n{2,}/).map(paragraph)}
    ${failure ? html`<p class="qjm-answer-error">${phrase(failure)}</p>` : nothing}`;
}

/**
 * Text without a reference is returned as a string, which lit inserts as text, not as markup.
 */
function pieceView({ text, ref }: Piece, { followLink }: PaletteActions) {
  if (!ref) return text;
  const address = readerLink(ref);
  return html`<a class="qjm-ref" href=${address} data-ref=${ref}
    @click=${(event: MouseEvent) => followLink(event, { address })}>${text}</a>`;
}
