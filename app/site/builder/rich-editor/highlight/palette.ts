/*
 * Builds the highlight palette of an editor and applies what is chosen in it. Opening saves the
 * caret, draws the view into a popover and listens for typing and arrows until that closes. Each
 * choice first puts the saved selection back, then changes the highlight and draws the palette
 * anew.
 */
import { styleMap } from 'lit-html/directives/style-map.js';
import { fieldValue, html, render } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { createPopover, type Popover } from '../../../lib/ui/overlays/popover';
import { DEFAULT_HIGHLIGHT } from '../../core/rich-text/tree';
import type { EditorHandle } from '../../page-names';
import { closestIn, selectionIn } from '../caret';
import { colourOfMark } from '../marks';
import type { Surface } from '../surface';
import { hideBubble } from './bubble';
import {
  looksSame,
  PRESET_HL_COLORS,
  readLastHighlightColor,
  readRecentHighlights,
  rememberColour,
} from './colours';

export interface Palette {
  open(button: HTMLElement): void;
  /** The colour of the highlight at the selection, else the last one chosen in this editor; empty without either. */
  colour(): string;
}

const STEPS: Record<string, number> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

/**
 * Shared by the palettes of all editors, so that opening one closes another.
 */
let openOne: Popover | undefined;

/** The palette behind the highlight button of one editor's toolbar. */
export function createPalette(surface: Surface, handle: EditorHandle): Palette {
  // Read from storage once. After that it follows only the choices made in this palette, not those
  // in other editors.
  let lastColour = readLastHighlightColor();

  function colour(): string {
    // The start of the selection decides, also where it runs on into another colour.
    const mark = closestIn(surface.el, selectionIn(surface.el)?.getRangeAt(0).startContainer ?? null, 'mark');
    return mark ? colourOfMark(mark) : lastColour;
  }

  function openPalette(button: HTMLElement): void {
    // Taken before anything else happens, as the focus may later move into the palette.
    const saved = surface.writing().caret;
    const watch = new AbortController();
    openOne?.close();
    hideBubble();
    const popover = createPopover({
      role: 'menu',
      label: 'Highlight colors',
      className: 'bx-hl-palette',
      gap: 4,
      takesFocus: false,
      onClose() {
        // Ends the listeners on the text and the window, which would otherwise outlive this
        // popover.
        watch.abort();
        popover.element.remove();
        // The focus goes back to the text only from the button. Whoever has gone elsewhere
        // meanwhile stays there.
        if (document.activeElement === button) surface.focus(saved);
      },
    });

    /** Highlights the selection, or without a colour takes its highlight away. */
    function choose(chosen?: string): void {
      // Must come first: the custom colour's field may have the focus, and the highlight is meant
      // for the words selected at opening.
      surface.focus(saved);
      if (chosen) {
        lastColour = chosen;
        rememberColour(chosen);
        handle.applyHighlight(chosen);
      } else {
        handle.removeHighlight();
      }
      handle._refreshToolbar();
      // Drawn after the change, so that the selected swatch and the recent colours are the new
      // ones. A row may have appeared, so the popover is placed again.
      draw();
      popover.place();
    }
    const draw = () =>
      render(paletteView({ selected: colour(), lastColour, choose, close: popover.close }), popover.element);

    draw();
    openOne = popover;
    popover.open(button);
    // Whoever types means the text, also where an arrow has led them into the palette: closed, it gives the key to that.
    surface.el.addEventListener('beforeinput', popover.close, { signal: watch.signal });
    // Matches keys of a single visible character. Enter, Tab and the space bar don't close it, and
    // can still work its controls.
    popover.element.addEventListener('keydown', ({ key }) => /^\S$/u.test(key) && popover.close());
    window.addEventListener('keydown', (event) => moveFocus(event, popover.element), {
      capture: true,
      signal: watch.signal,
    });
  }

  return { open: openPalette, colour };
}

/** Moves through an open palette, to which the arrows belong wherever the focus is. */
function moveFocus(event: KeyboardEvent, panel: HTMLElement): void {
  // Any other key passes through untouched.
  const step = STEPS[event.key];
  if (!step) return;
  event.preventDefault();
  const controls = [...panel.querySelectorAll<HTMLElement>('button, input')];
  const index = controls.indexOf(document.activeElement as HTMLElement);
  // From outside, a step forward enters at the first control and a step back at the last. Within,
  // it goes round: of 13 controls, 12 + 1 gives 0, and 0 - 1 gives -1, which at() takes as the
  // last.
  controls.at(index < 0 ? Math.min(step, 0) : (index + step) % controls.length)?.focus();
}

interface PaletteParts {
  selected: string;
  lastColour: string;
  choose(colour?: string): void;
  close(): void;
}

function paletteView({ selected, lastColour, choose, close }: PaletteParts) {
  const recent = readRecentHighlights();
  // Without this a press would take the focus, and with it the selection, from the text. The click
  // still follows.
  const keepSelection = (event: Event) => event.preventDefault();
  // A swatch closes the palette after its choice. The custom field calls choose alone, so there it
  // stays open for another try.
  const pick = (colour?: string) => () => {
    choose(colour);
    close();
  };
  const swatch = (colour: string, title: string, label: string) =>
    html`<button type="button" role="menuitem" title=${title} aria-label=${label}
      class="bx-hl-swatch ${looksSame(colour, selected) ? 'bx-hl-swatch-selected' : ''}"
      style=${styleMap({ background: colour })} @mousedown=${keepSelection} @click=${pick(colour)}></button>`;
  // A colour field takes only # with six hex digits, so an empty or shorter value gives way to the
  // default.
  const start = /^#[\da-f]{6}$/i.test(lastColour) ? lastColour : DEFAULT_HIGHLIGHT;
  return html`<div class="bx-hl-grid">${PRESET_HL_COLORS.map(({ name, colour }) => swatch(colour, name, name))}</div>
    <div class="bx-hl-row">
      <button type="button" role="menuitem" class="hub-btn-quiet hub-btn-small" title="No highlight"
        aria-label="No highlight" @mousedown=${keepSelection} @click=${pick()}><span aria-hidden="true">∅</span> No highlight</button>
      <label class="bx-hl-custom"><input type="color" role="menuitem" aria-label="Custom highlight color" value=${start}
        @change=${(event: Event) => choose(fieldValue(event))}> Custom</label>
    </div>
    <div class="bx-hl-row bx-hl-recent" ?hidden=${recent.length === 0}>
      <small>Recent</small>${recent.map((colour) => swatch(colour, colour, phrase`Recent color ${colour}`))}
    </div>`;
}
