/*
 * Builds the reader's dialog and carries one opening from its start to its close. A single Opening
 * object holds the state shared by notes, zoom, progress and viewer; code changes it and then
 * calls draw, which renders the shell into the dialog. The start goes in order through sign-in,
 * first drawing, borrow check, saved records and asset. Closing may come during each wait, so the
 * abort signal is looked at before going on.
 */
import { addStyle, html, render } from '../../lib/page/page';
import { isForField } from '../../lib/ui/field-keys';
import { createDialog } from '../../lib/ui/overlays/dialog';
import frameCss from '../core/frame.css';
import { showBlock } from './content';
import { showAsset } from './formats/show';
import { closeEditor } from './notes/editor';
import { type Opening, type ReaderConfig, tell } from './opening';
import { createProgressKeeper } from './progress';
import css from './reader.css';
import { shellView } from './shell-view';
import { isSignedIn } from './sign-in-check';
import { setZoom } from './zoom';

/** From here on the notes stand beside the asset. */
const WIDE = '(width > 900px)';

/** Opens the reader, and gives what closes it. Nothing shows before it is known whether somebody is signed in. */
export function openReader(config: ReaderConfig): () => void {
  addStyle('academy-frame-style', frameCss);
  addStyle('jxlrStyles', css);
  const ending = new AbortController();
  const { signal } = ending;
  const opening = newOpening(config, signal);
  const progress = createProgressKeeper(opening);
  const { element } = opening;
  const dialog = createDialog(
    {
      id: 'jxlrBackdrop',
      className: 'academy-window jxlr',
      label: `${opening.item.title || 'Library item'} — Library reader`,
      // Escape closes the reader only when neither a draft nor the citations were there to be
      // ended.
      escape: () => endInnermost(opening) || close(),
      backdrop: close,
    },
    element,
  );
  opening.draw = () => render(shellView(opening, close), element);
  followWidth(opening);
  const { overflow } = document.body.style;

  function close(): void {
    // The button, the backdrop, Escape and the caller can all close. A second call does nothing,
    // so onClose is told once.
    if (signal.aborted) return;
    // Saves the last place now instead of leaving it to the pending timer.
    progress.flush();
    ending.abort();
    // A viewer that fails to clean up must not keep the dialog on the page.
    try {
      opening.viewer?.destroy?.();
    } catch {}
    // Scrolling is locked only once the dialog opens, so a close during the sign-in check has
    // nothing to restore.
    if (dialog.isOpen()) document.body.style.overflow = overflow;
    dialog.close();
    element.remove();
    tell(opening.onClose);
  }

  async function start(): Promise<void> {
    if (!opening.isReadOnly && !(await isSignedIn())) opening.isReadOnly = true;
    if (signal.aborted) return;
    opening.draw();
    dialog.open();
    document.body.style.overflow = 'hidden';
    element.addEventListener('keydown', (event) => handleKey(opening, event));
    // Capturing sees the press before handlers further in can stop it.
    element.addEventListener('pointerdown', (event) => endOutside(opening, event), { capture: true });
    // Any number of seats, even 0, calls for a borrow; only null or undefined doesn't.
    const isRare = opening.item.digital_seats !== null && opening.item.digital_seats !== undefined;
    if (isRare && !opening.borrow) return showBorrowRequired(opening, close);
    await readRecords(opening);
    if (!signal.aborted) await showAsset(opening, progress);
  }

  void start();
  return close;
}

function newOpening(config: ReaderConfig, signal: AbortSignal): Opening {
  const { readOnly = false, borrow, ...rest } = config;
  return {
    ...rest,
    format: config.asset.format?.toLowerCase() || 'other',
    isReadOnly: readOnly,
    borrow: borrow?.id && borrow.status === 'active' ? borrow : undefined,
    returning: 'no',
    signal,
    element: document.createElement('dialog'),
    notes: [],
    place: { locator: null, percent: 0 },
    earlier: undefined,
    offersResume: false,
    zoom: 1,
    viewer: undefined,
    notesShown: matchMedia(WIDE).matches,
    activeNote: undefined,
    draft: undefined,
    isCiting: false,
    draw() {},
  };
}

/** Beside the asset the notes show at first, over it they don't. Each way keeps what the reader chose there. */
function followWidth(opening: Opening): void {
  // Holds the choice for the other width. Opened wide, notes are shown and this is false;
  // narrowing swaps the two, and widening swaps them back with whatever was chosen meanwhile.
  let otherwise = !opening.notesShown;
  const change = () => {
    [opening.notesShown, otherwise] = [otherwise, opening.notesShown];
    opening.draw();
  };
  matchMedia(WIDE).addEventListener('change', change, { signal: opening.signal });
}

/** Reads what the user has left in the item. Without it, the reader begins at the top. */
async function readRecords(opening: Opening): Promise<void> {
  const { JXLibrary } = window;
  if (opening.isReadOnly || !JXLibrary) return;
  const { data: row } = await JXLibrary.progress.get(opening.item.id);
  if (opening.signal.aborted) return;
  if (row) {
    // An empty locator becomes null and an unreadable percentage 0. The place in view starts from
    // the same values, so a viewer that reports no percentage keeps the saved one.
    opening.earlier = { locator: row.locator || null, percent: Number(row.percent) || 0 };
    opening.place = opening.earlier;
    opening.draw();
  }
  const { data: notes } = await JXLibrary.notes.list(opening.item.id);
  if (opening.signal.aborted || !Array.isArray(notes)) return;
  opening.notes = notes;
  opening.draw();
}

function showBorrowRequired(opening: Opening, close: () => void): void {
  const actions = html`<button type="button" class="hub-btn-primary" id="jxlrBorrowRequiredClose" @click=${close}>Close</button>`;
  showBlock(opening, { title: 'Borrow required', message: 'Borrow this title to read it', actions });
}

/** Ends what lies over the reader; false where nothing does. */
function endInnermost(opening: Opening): boolean {
  if (opening.draft) closeEditor(opening);
  else if (opening.isCiting) {
    opening.isCiting = false;
    opening.draw();
  } else return false;
  return true;
}

/** A press beside the note editor or the citations ends them, but for one on the button that opens those. */
function endOutside(opening: Opening, { target }: Event): void {
  // Were the button not excepted, the press would end the citations and the click after it could
  // open them again.
  if (!(target instanceof Element) || target.closest('.jxlr-popover, #jxlrCite')) return;
  // Should the saving fail, the words are still wanted.
  if (opening.draft?.isSaving) return;
  if (opening.draft || opening.isCiting) endInnermost(opening);
}

function handleKey(opening: Opening, event: KeyboardEvent): void {
  const { target, key, ctrlKey, metaKey, altKey } = event;
  if (ctrlKey || metaKey || altKey || isForField(event)) return;
  // A focused player keeps its own keys, such as the arrows for seeking.
  if (target instanceof Element && target.closest('audio, video')) return;
  // It is called apart from its viewer, so a viewer's turn can't rely on "this".
  const turn = opening.viewer?.turn;
  if (turn && (key === 'ArrowRight' || key === 'ArrowLeft')) turn(key === 'ArrowRight' ? 1 : -1);
  else if (/^[+=]$/.test(key)) setZoom(opening, opening.zoom + 0.1);
  else if (/^[-_]$/.test(key)) setZoom(opening, opening.zoom - 0.1);
  else return;
  // Reached only for a key that was used; others keep their usual effect.
  event.preventDefault();
}
