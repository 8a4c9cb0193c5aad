/*
 * Draws the cards of the explorer: finished answers, the waiting and live ones, and failures. A
 * finished turn becomes either running text with linked verses and citations, or an evidence view
 * of claims, verses, quotations and objections. The turn's place in the session runs through all
 * of this, as it ties citations to the source list of the same card. Most buttons carry just data
 * attributes that name an action, while the tray buttons of claims and verses call their senders
 * directly.
 */
import { counted } from '../../lib/basics/wording';
import { cutAtLists } from '../../lib/bible/references';
import { html, nothing, withLineBreaks } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { quotationView } from '../../lib/ui/verses-view';
import { askedBy, readerHash } from '../../read/core/address';
import {
  type Answer,
  type CorpusSource,
  type CorpusWitness,
  EVIDENCE_FIRST,
  type ScriptureWitness,
  sourceName,
} from '../core/deep/replies';
import { passageNamed, readerLink } from '../core/deep/verse-keys';
import { answerView, citationChip, sourcesView, sourceTitle, spinner, when } from '../core/deep/views';
import type { Asked } from './question';
import { sendClaim, sendVerse } from './tray';

/**
 * Badge and hint for answers with little or no corpus behind them; a mode that isn't listed here
 * gets no badge.
 */
const GROUNDS = new Map([
  [
    'scripture_only',
    ['Scripture-only', 'No corpus match — answered from KJV Scripture under Apostolic doctrinal framing'],
  ],
  ['hybrid', ['Hybrid', 'Thin corpus match — answer leans on KJV Scripture']],
]);

/**
 * Keeps the source ids of several cards on one page apart: source 3 of the first turn has the id
 * 'dr-src-3-t0'.
 */
const suffixOf = (place: number) => `-t${place}`;

/**
 * Cuts the text into plain pieces and references, and makes links of the references alone. Plain
 * pieces keep their line breaks. The link shows the piece's own text, while its address and data
 * come from the parsed place.
 */
function linkifyVerseRefs(text: string) {
  return cutAtLists(text).map((piece) => {
    if (typeof piece === 'string') return withLineBreaks(piece);
    const place = askedBy(piece);
    // A reference to a whole chapter has no verse, so 'Romans 8' gets data-v 1.
    return html`<a class="dr-ref" href="/read/${readerHash(place)}" data-book=${place.bid} data-ch=${place.c}
      data-v=${place.v ?? 1}>${piece.text}</a>`;
  });
}

/**
 * Shared by finished, streamed and failed answers, so that half an answer looks the same as it
 * will when complete.
 */
export const narrativeView = (answer: string, place: number) =>
  answerView(answer, suffixOf(place), linkifyVerseRefs);

/** An answer's card. Only the last of a session's answers is the current one. */
export function turnCard(turn: Answer, place: number, isCurrent: boolean) {
  // The answer's own type decides how it is drawn, not the style chosen now, so one session can
  // hold both kinds.
  const isEvidence = turn.answer_type === EVIDENCE_FIRST;
  const [current, earlier] = isEvidence
    ? ['Evidence-first answer', 'Earlier evidence answer']
    : ['Deep Research Answer', 'Earlier Deep Research answer'];
  // The empty list leaves both names undefined for an unlisted mode, and the badge is then
  // skipped.
  const [grounds, hint] = GROUNDS.get(turn.mode) ?? [];
  return html`<article class="dr-card hub-card ${isEvidence ? 'dr-evidence-card' : 'dr-turn'} ${isCurrent ? '' : 'dr-earlier hub-edge'}"
    data-asked=${turn.q} data-turn-id=${turn.id || nothing}>
    <header class="dr-head">
      <h2 class="hub-eyebrow hub-accent">${isCurrent ? current : earlier}</h2>
      ${when(grounds, () => html`<span class="hub-badge hub-warn" title=${hint}>${grounds}</span>`)}
      <span class="dr-count hub-badge">${isEvidence ? counted(turn.claims.length, 'claim') : counted(turn.sources.length, 'source')}</span>
      ${when(
        isCurrent,
        () => html`<button type="button" class="hub-btn-small" data-dr-act="new"
          title="Start a new Deep Research session">New chat</button>`,
      )}
    </header>
    ${questionBox(turn.q)}
    ${isEvidence ? evidenceView(turn, place) : html`<div class="dr-answer">${narrativeView(turn.answer, place)}</div>`}
    ${actionsRow(place)}
    ${when(turn.sources.length, () => sourcesView(turn.sources, suffixOf(place)))}
  </article>`;
}

const questionBox = (question: string) =>
  when(question, () => html`<blockquote class="dr-question hub-title large">${question}</blockquote>`);

/**
 * The buttons hold the name of the action and the turn's place in the session; place must match
 * the order of the turns, or the action would take another answer.
 */
function actionsRow(place: number) {
  const action = (name: string, label: string) =>
    html`<button type="button" class="hub-btn-small" data-dr-act=${name} data-turn=${place} .textContent=${phrase(label)}></button>`;
  return html`<div class="dr-actions hub-actions">
    ${action('copy', 'Copy')}
    ${when(window.BibleNotebook?.importNote, () => action('note', 'Save to Notebook'))}
    ${when(window.BuilderTray?.pushText, () => action('tray', 'Send to Builder Tray'))}
  </div>`;
}

/**
 * Draws thesis, claims, objections and summary in that order. Thesis, objections and summary are
 * left out when empty, so a partial answer shows no bare headings.
 */
function evidenceView({ thesis, claims, objections, summary, sources }: Answer, place: number) {
  const claimView = (each: Answer['claims'][number]) => {
    const { claim, scripture, corpus } = each;
    // The event's currentTarget is the button that has the handler, even if the click fell on
    // something inside it. The sources go along because a claim's witnesses refer to them by
    // number.
    const send = ({ currentTarget }: Event) => sendClaim(currentTarget as HTMLElement, each, sources);
    return html`<section class="dr-ev-claim">
    <div class="dr-line">
      <h3>${claim}</h3>
      <button type="button" class="dr-to-tray hub-btn-text" title="Add claim to Builder Tray" data-claim=${claim}
        @click=${send}>+ Tray</button>
    </div>
    ${scripture.map(verseCard)}
    ${corpus.map((witness) => quoteCard(witness, sources, place))}
  </section>`;
  };
  // Objections are folded until opened, and their verses use the same cards as those of the
  // claims.
  const objectionView = ({ objection, response, scripture }: Answer['objections'][number]) =>
    html`<details class="dr-ev-objection">
      <summary>${objection}</summary>
      <p>${response}</p>
      ${scripture.map(verseCard)}
    </details>`;
  return html`<div class="dr-evidence">
    ${when(thesis, () => html`<p class="dr-lead">${thesis}</p>`)}
    ${claims.map(claimView)}
    ${when(
      objections.length,
      () => html`<section class="dr-ev-part">
        <h3 class="hub-eyebrow">Common objections</h3>
        ${objections.map(objectionView)}
      </section>`,
    )}
    ${when(summary, () => html`<p class="dr-ev-summary dr-ev-part"><strong>Summary. </strong>${summary}</p>`)}
  </div>`;
}

/**
 * A verse that can't be matched to a passage still gets its card and its tray button, but its link
 * leads nowhere. A verse without text shows a hint to open the reader instead of an empty
 * quotation.
 */
function verseCard(witness: ScriptureWitness) {
  const { ref, canonical, text } = witness;
  const passage = passageNamed(witness);
  // Without a passage the href is '#', and following it would replace the fragment in the address,
  // where an open session is named, as in '#dr=old'.
  const stay = (event: Event) => passage || event.preventDefault();
  return html`<div class="dr-ev-verse dr-verse-card" data-canonical=${canonical}>
    <div class="dr-line">
      <a class="dr-ev-ref hub-ref" href=${passage ? readerLink(passage) : '#'} data-book=${passage?.book.id ?? ''}
        data-ch=${passage?.c ?? ''} data-v=${passage?.v ?? ''} @click=${stay}>${ref}</a>
      <button type="button" class="dr-to-tray hub-btn-text" title="Add to Builder Tray" data-ref=${ref}
        data-canonical=${canonical} @click=${sendVerse}>+ Tray</button>
    </div>
    ${text ? html`<p class="hub-quote">${quotationView(ref, text)}</p>` : html`<p class="dr-ev-no-text hub-hint"><i>Open in reader for full text.</i></p>`}
  </div>`;
}

function quoteCard({ sourceIdx, quote }: CorpusWitness, sources: CorpusSource[], place: number) {
  // Witnesses count sources from 1, so sourceIdx 1 is sources[0]. A number outside the list, such
  // as 9 with three sources, finds nothing, and the quotation is dropped rather than shown without
  // its source.
  const source = sources[sourceIdx - 1];
  if (!source) return nothing;
  // The year appears just together with an author: Harlan and 1921 give '— Harlan (1921)', while a
  // year alone gives nothing.
  const { doc_author, doc_year } = source;
  return html`<figure class="dr-ev-witness dr-witness hub-edge">
    <figcaption>
      ${citationChip(sourceIdx, suffixOf(place))} ${sourceTitle(source)}
      ${doc_author && `— ${doc_author}${doc_year && ` (${doc_year})`}`}
    </figcaption>
    <blockquote data-source=${sourceName(source)}>“${quote}”</blockquote>
  </figure>`;
}

/**
 * Stands in while nothing of the answer has come; its words follow the kind of answer that was
 * asked for.
 */
export function loadingCard(isEvidence: boolean) {
  return html`<div class="dr-card dr-head hub-card" id="dr-loading">
    <span class="hub-badge hub-accent">${isEvidence ? 'Evidence' : 'Deep Research'}</span>
    ${spinner(isEvidence ? 'Assembling evidence' : 'Retrieving Apostolic corpus')}
  </div>`;
}

/**
 * Shared with the code that streams text, which finds the body by this id; the page should hold
 * one live card at a time.
 */
export const STREAM_BODY_ID = 'dr-stream-body';

/**
 * Starts with an empty body that is filled from outside as text arrives. The aria-busy mark tells
 * it apart from a finished card, which has the same dr-turn class.
 */
export function liveCard(question: string) {
  return html`<article class="dr-card dr-turn hub-card" aria-busy="true">
    <header class="dr-head">
      <h2 class="hub-eyebrow hub-accent">Deep Research Answer</h2>
      <span class="hub-badge">Deep Research</span>
    </header>
    ${questionBox(question)}
    <div class="dr-answer streaming" id=${STREAM_BODY_ID}></div>
  </article>`;
}

/** A question without an answer, or with as much of it as has come. */
export function errorCard({ question, text }: Asked, failure: string) {
  // Retry carries the question itself in data-q, so it can be asked again without a stored turn.
  // Text that came before the failure stays readable above the message.
  return html`<article class="dr-card dr-error hub-card hub-edge hub-danger">
    ${questionBox(question)}
    ${when(text, () => html`<div class="dr-answer">${narrativeView(text, 0)}</div>`)}
    <div class="dr-head">
      <p class="dr-failure" role="alert">${phrase(failure)}</p>
      <button type="button" class="hub-btn-small" data-dr-act="retry" data-q=${question}>Retry</button>
    </div>
  </article>`;
}
