/*
 * Puts a pin button and a discuss button among the actions of the study rail, for the verse
 * selected there. One box is made and kept; each `draw` puts it into the row that is there now and
 * renders the buttons for the current selection. Pinning marks the button for a while, and
 * discussing scrolls to the passage before it hands over to `discuss`. After `remove` neither a
 * drawing nor a discussion still waiting for its scroll has an effect.
 */
import { after } from '../../lib/basics/timing';
import { html, railsAreDrawers, render, scrollToMiddle } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { closeRails } from '../../lib/ui/rails';
import { boundsOf, type Position, passageAt, positionKey, positionName } from '../../read/core/address';
import { pinPassage } from '../core/pin-buttons';

const PINNED_MS = 2500;
/** By then the verse is in the middle of the view. */
const SCROLL_MS = 250;

/** What the session can do with the verse whose card stands in the study rail. */
export function createRailButtons(discuss: (verse: number, passage: string) => void) {
  /** The buttons in the rail now. The rail takes them away with the card of their verse. */
  const box = document.createElement('span');
  box.className = 'qv-collab-rail';
  // Listens in the capture phase, so it gets the click before the buttons do and can keep the
  // second half of a double click from pinning again.
  box.addEventListener('click', ignoreSecondClick, { capture: true });
  // The name of the passage and not a flag, so the mark disappears as soon as something else is
  // selected.
  let pinned = '';
  let isOver = false;

  function draw(): void {
    const verse = window.state?.v;
    const row = document.querySelector('#studyPane .study-actions');
    if (!verse || !row || isOver) return;
    // The box is appended only when it isn't in this row yet. Moving it each time would take the
    // focus from a button in it.
    if (box.parentElement !== row) row.append(box);
    const isPinned = pinned === labelOf(verse);
    render(
      html`<button type="button" class="qv-collab-pin-btn hub-btn-text ${isPinned ? 'pinned' : ''}"
          title="Pin to session research tray" @click=${() => pin(verse)}>
          ${icon(icons.star, 14)} ${isPinned ? 'Pinned' : 'Pin'}
        </button>
        <button type="button" class="qv-collab-pin-btn hub-btn-text" title="Add annotation to collab session"
          @click=${() => showThread(verse)}>${icon(icons.message, 14)} Discuss</button>`,
      box,
    );
  }

  async function pin(verse: number): Promise<void> {
    // Taken before the first wait, since the user may select something else while the pin is being
    // stored.
    const position = selected(verse);
    const { bid: book, c: chapter } = position;
    const label = labelOf(verse);
    const item = {
      ref: positionKey(position),
      label,
      source: 'Reader',
      meta: { book, chapter, verse: passageAt(position).v },
    };
    if (!(await pinPassage(item, phrase`${label} pinned to session`))) return;
    pinned = label;
    draw();
    await after(PINNED_MS);
    // Another passage may have been pinned during the pause. If Luke 15:12 follows Luke 15:11
    // after one second, the first timer finds a different label and leaves the newer mark alone.
    if (pinned === label) pinned = '';
    draw();
  }

  async function showThread(selectedVerse: number): Promise<void> {
    if (railsAreDrawers()) closeRails();
    const position = selected(selectedVerse);
    // A thread stands at the first verse of a range: with Luke 15:11-32 selected that is 11, even
    // if 32 was clicked last. Without bounds it is the selected verse.
    const [passage, verse] = [positionKey(position), boundsOf(position)?.a ?? selectedVerse];
    const element = document.getElementById(`v-${verse}`);
    if (!element) return;
    scrollToMiddle(element);
    await after(SCROLL_MS);
    // During the scroll the chapter may have been drawn anew or the session ended, and a thread
    // must not open at an element that has left the page.
    if (element.isConnected && !isOver) discuss(verse, passage);
  }

  return {
    draw,
    remove(): void {
      isOver = true;
      box.remove();
    },
  };
}

/** The selected range, else the verse. */
function selected(verse: number): Position {
  // The order of the spread matters: the empty values stand in only where the reader has no state,
  // and `verse` wins over the state's own, which may have changed since the button was drawn.
  return { bid: '', c: 0, ...window.state, v: verse };
}

const labelOf = (verse: number) => positionName(selected(verse), window.bookName);
