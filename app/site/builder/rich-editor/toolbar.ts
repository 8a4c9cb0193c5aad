/*
 * Builds the formatting toolbar for a rich text surface and returns its element. Each tool pairs a
 * label with a test of whether its format is active and an action to run. Marks and blocks go
 * straight to the editor handle, while the highlight tool opens a palette. Pressed states are read
 * only while drawing, so refresh has to run again after a change: it runs once at the start, after
 * each press, and whenever the handle's _refreshToolbar is called.
 */
import { styleMap } from 'lit-html/directives/style-map.js';
import { html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { withCommandKey } from '../../lib/ui/command-key';
import { moveAlong } from '../../lib/ui/tabs';
import type { EditorHandle } from '../page-names';
import { createPalette } from './highlight/palette';
import type { Surface } from './surface';

interface Tool {
  label: string;
  title: string;
  className?: string;
  isActive(): boolean;
  run(button: HTMLElement): void;
}

export function createToolbar(surface: Surface, handle: EditorHandle): HTMLElement {
  const toolbar = Object.assign(document.createElement('div'), {
    className: 'bx-rich-toolbar',
    role: 'toolbar',
    ariaLabel: phrase('Formatting'),
  });
  const palette = createPalette(surface, handle);

  // The label doubles as the letter of the shortcut shown in the tooltip, so changing it changes
  // both.
  const mark = (label: string, title: string, type: 'bold' | 'italic' | 'underline'): Tool => ({
    label,
    title: `${phrase(title)} (${withCommandKey(label)})`,
    className: `bx-rich-${type}`,
    isActive: () => handle.isActive(type),
    run: () => handle.toggleMark(type),
  });
  // The same arguments go to the test and to the toggle, so H2 lights up for a heading of level 2
  // and not for one of level 3.
  const block = (label: string, title: string, ...kind: Parameters<EditorHandle['toggleBlock']>): Tool => ({
    label,
    title,
    isActive: () => handle.isActive(...kind),
    run: () => handle.toggleBlock(...kind),
  });
  const highlight: Tool = {
    label: '■',
    title: 'Highlight text',
    className: 'bx-hl-btn',
    isActive: () => handle.isActive('highlight'),
    run: palette.open,
  };
  // Kept by name because button compares tools by identity: this one alone starts with tabindex 0.
  // The tools are therefore built once, outside refresh.
  const first = mark('B', 'Bold', 'bold');
  const groups = [
    [first, mark('I', 'Italic', 'italic'), mark('U', 'Underline', 'underline'), highlight],
    [block('H2', 'Heading 2', 'heading', { level: 2 }), block('H3', 'Heading 3', 'heading', { level: 3 })],
  ];
  const lists = [block('•', 'Bullet list', 'bulletList'), block('1.', 'Ordered list', 'orderedList')];

  function button(tool: Tool) {
    const run = (event: MouseEvent) => {
      // The press must leave the focus and the selection where they are.
      event.preventDefault();
      // Other mouse buttons are stopped from moving the focus too, but they run nothing.
      if (event.button !== 0) return;
      tool.run(event.currentTarget as HTMLElement);
      refresh();
    };
    const isActive = tool.isActive();
    // False for all tools but the highlight, whose button shows the palette's colour as a dot.
    const colour = tool === highlight && palette.colour();
    return html`<button type="button" class="hub-btn-quiet ${tool.className ?? ''} ${isActive ? 'is-active' : ''}"
      title=${tool.title} aria-pressed=${isActive} tabindex=${tool === first ? 0 : -1}
      @mousedown=${run} @click=${(event: MouseEvent) => event.detail === 0 && run(event)}
      >${tool.label}${colour ? html`<span class="bx-hl-dot" style=${styleMap({ background: colour })}></span>` : nothing}</button>`;
  }

  function refresh(): void {
    const separator = html`<span class="bx-rich-toolbar-sep"></span>`;
    // A text that is a point already has its sign.
    const shown = surface.el.dataset.sign ? groups : [...groups, lists];
    // Lit updates the buttons in place. A separator stands before each group but the first, so
    // three groups get two.
    render(
      shown.map((tools, index) => [index > 0 ? separator : nothing, tools.map(button)]),
      toolbar,
    );
  }

  // The toolbar is one stop for the Tab key.
  toolbar.addEventListener('keydown', (event) => moveAlong(event, 'button'));
  // Lets whoever holds the handle redraw the buttons when the selection or the text changes by
  // other means than a press here.
  handle._refreshToolbar = refresh;
  refresh();
  return toolbar;
}
