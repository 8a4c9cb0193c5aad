/*
 * Builds the reader's whole frame as one template from the state in opening: the top bar, the
 * resume prompt, an empty main element for the content, the notes panel, and the popovers for
 * citing and writing. Control runs in a circle: a button changes a field of opening and calls its
 * draw, or hands opening to an action, the editor or the report. Nothing is kept between drawings
 * except in opening itself, so a change that isn't followed by draw stays invisible.
 */
import { publicOrigin } from '../../lib/links/resource';
import { html, nothing } from '../../lib/page/page';
import { copyCitation, returnBorrow, startDownload } from './actions';
import { citationsOf } from './citations';
import { editorView, openEditor } from './notes/editor';
import { noteList } from './notes/notes';
import { mayDownload, type Opening } from './opening';
import { openReport } from './report';
import { badgeOf, dueDate, isNotedByButton, resumeLabel } from './wording';

/**
 * The main element has no bindings inside, so drawing again doesn't replace what a viewer has put
 * there. Filling it from this template would set the two against each other.
 */
export function shellView(opening: Opening, close: () => void) {
  return html`${topBar(opening, close)} ${resumeBanner(opening)}
    <div class="jxlr-body">
      <main id="jxlrContent" tabindex="0"></main>
      ${notesPanel(opening)}
    </div>
    ${opening.isCiting ? citationBox(opening) : nothing} ${editorView(opening)}`;
}

function topBar(opening: Opening, close: () => void) {
  const { item, format, borrow, isReadOnly, place, notesShown, returning } = opening;
  // Rounded once, so that the text, the progressbar's value and the width of the fill agree: 41.6
  // gives 42 in all three.
  const percent = Math.round(place.percent);
  // Holds the borrow itself rather than true, and is falsy for a read-only opening even if a
  // borrow exists. Both the chip and the return button hang on it.
  const isBorrowed = !isReadOnly && borrow;
  // The button is disabled in every state but 'no', so the other two labels are only ever read,
  // and a second click can't ask for the return again.
  const returnLabel = { no: 'Return', asked: 'Returning...', done: 'Returned' }[returning];
  // The change is worked out while drawing, not at the click: with the notes shown, the button
  // already carries notesShown: false. Whatever else flips these flags must draw too, or the next
  // click sets the value that is already there.
  const act = (change: Partial<Opening>) => () => {
    Object.assign(opening, change);
    opening.draw();
  };
  return html`<header class="jxlr-bar academy-bar">
    <div class="jxlr-title">
      <h1 class="hub-title hub-one-line">${item.title || 'Untitled'}</h1>
      <p class="hub-one-line">
        <span class="hub-badge">${badgeOf(format)}</span>
        ${isBorrowed ? html`<span class="hub-chip">Borrowed · due ${dueDate(borrow.due_at)}</span>` : nothing}
        <span id="jxlrPct">${percent}%</span>
      </p>
    </div>
    <div class="hub-actions">
      <button type="button" id="jxlrCite" @click=${act({ isCiting: !opening.isCiting })}>Cite</button>
      ${
        isBorrowed
          ? html`<button type="button" id="jxlrReturnBorrow" ?disabled=${returning !== 'no'} @click=${() => returnBorrow(opening)}>${returnLabel}</button>`
          : nothing
      }
      ${
        mayDownload(opening)
          ? html`<button type="button" id="jxlrDownload" @click=${() => startDownload(opening)}>Download</button>`
          : nothing
      }
      <button type="button" id="jxlrNotesToggle" aria-controls="jxlrSidebar" aria-expanded=${notesShown}
        @click=${act({ notesShown: !notesShown })}>Notes</button>
      <button type="button" id="jxlrClose" aria-label="Close reader" autofocus @click=${close}>Close</button>
    </div>
    <div class="jxlr-progress" role="progressbar" aria-label="Reading progress" aria-valuemin="0" aria-valuemax="100"
      aria-valuenow=${percent}><span id="jxlrProgressFill" style="width: ${percent}%"></span></div>
  </header>`;
}

function resumeBanner(opening: Opening) {
  const { earlier, offersResume, format } = opening;
  // The offer needs both the flag and an earlier place; the flag alone would leave the label
  // nothing to tell.
  if (!offersResume || !earlier) return nothing;
  // Both buttons withdraw the offer and draw first; only Resume then jumps. A viewer that is
  // absent or has no goTo makes Resume act like Dismiss.
  const end = (goes: boolean) => () => {
    opening.offersResume = false;
    opening.draw();
    if (goes) opening.viewer?.goTo?.(earlier);
  };
  return html`<div id="jxlrResume" role="status">
    <span>${resumeLabel(format, earlier)}</span>
    <button type="button" class="hub-btn-primary hub-btn-small" id="jxlrResumeGo" @click=${end(true)}>Resume</button>
    <button type="button" class="hub-icon-btn" id="jxlrResumeDismiss" aria-label="Dismiss resume prompt" @click=${end(false)}>×</button>
  </div>`;
}

function notesPanel(opening: Opening) {
  const { notes, notesShown, isReadOnly, format, place } = opening;
  // A note from the button has no selected words, so it takes the place known at this drawing as
  // its locator. The editor starts 150 pixels left of the window's middle, measured at the click:
  // a width of 1000 gives 350.
  const add = () =>
    openEditor(opening, { words: '', locator: place.locator, left: innerWidth / 2 - 150, top: 96 });
  const hide = () => {
    opening.notesShown = false;
    opening.draw();
  };
  // Hidden rather than left out, so the toggle's aria-controls still points at an element that
  // exists.
  return html`<aside id="jxlrSidebar" class="academy-notes" aria-label="Notes and highlights" ?hidden=${!notesShown}>
    <header>
      <h2>Notes <span id="jxlrNotesCount">${notes.length}</span></h2>
      ${
        isReadOnly || !isNotedByButton(format)
          ? nothing
          : html`<button type="button" class="hub-btn-small" id="jxlrAddNote" @click=${add}>Add note</button>`
      }
      <button type="button" class="hub-icon-btn" id="jxlrSidebarClose" aria-label="Close notes panel" @click=${hide}>×</button>
    </header>
    <div id="jxlrNotes">${noteList(opening)}</div>
    <footer><button type="button" class="hub-btn-text" id="jxlrReport" @click=${() => openReport(opening)}>Report an issue</button></footer>
  </aside>`;
}

/**
 * Made only while isCiting is set, and the citations are worked out again at each drawing. Each
 * pair gives its style as the heading and its text for both display and copying.
 */
function citationBox(opening: Opening) {
  const close = () => {
    opening.isCiting = false;
    opening.draw();
  };
  return html`<div class="jxlr-popover academy-popover" id="jxlrCitePopover" role="dialog" aria-label="Cite this item">
    <h2>Cite this item</h2>
    ${citationsOf(opening, publicOrigin()).map(
      ([style, text]) => html`<div class="jxlr-citation">
        <strong>${style}</strong><span>${text}</span>
        <button type="button" class="hub-btn-small" @click=${() => copyCitation(text, style)}>Copy</button>
      </div>`,
    )}
    <button type="button" id="jxlrCiteClose" @click=${close}>Close</button>
  </div>`;
}
