import { DEFAULT_HIGHLIGHT } from '../core/rich-text/tree';
import type { EditorHandle } from '../page-names';
import { selectionIn } from './caret';
import { blocksOfClipboard, copyRange } from './clipboard';
import { beginList, enterLine, indent, paste, unwrapFirstLine } from './commands';
import { cutOut, deleteSelected, linesToCut } from './deleting';
import { readLastHighlightColor } from './highlight/colours';
import { marksToType } from './marks';
import { revealCaret, type Surface } from './surface';

/** Wires an editor's shortcuts and the clipboard. All other keys are the browser's. */
export function wireKeys(surface: Surface, handle: EditorHandle): void {
  const { el } = surface;

  /** What a shortcut does. It leaves the key to the page by giving false. */
  function shortcutOf({ key, shiftKey }: KeyboardEvent): (() => unknown) | undefined {
    const letter = key.toLowerCase();
    if (letter === 'z' && !shiftKey) return () => surface.travel('undo');
    if (letter === 'z' || letter === 'y') return () => void surface.travel('redo');
    if (shiftKey && letter === 'h')
      return () => handle.applyHighlight(readLastHighlightColor() || DEFAULT_HIGHLIGHT);
    const mark = ({ b: 'bold', i: 'italic', u: 'underline' } as const)[letter];
    return mark && !shiftKey ? () => handle.toggleMark(mark) : undefined;
  }

  el.addEventListener('keydown', (event) => {
    const isPlainTab = event.key === 'Tab' && !event.ctrlKey && !event.metaKey && !event.altKey;
    if (isPlainTab && indent(surface, event.shiftKey)) event.preventDefault();
    // Some keyboards type letters by Control and Alt together.
    const run = (event.ctrlKey || event.metaKey) && !event.altKey && !event.isComposing && shortcutOf(event);
    if (!run || run() === false) return;
    event.preventDefault();
    handle._refreshToolbar();
  });

  el.addEventListener('beforeinput', (event) => {
    const { inputType } = event;
    if (
      (inputType === 'insertParagraph' && enterLine(surface)) ||
      (inputType === 'deleteContentBackward' && unwrapFirstLine(surface))
    ) {
      event.preventDefault();
    } else if (/^insert(Text|Paragraph|LineBreak)$/.test(inputType)) {
      if (linesToCut(surface)) deleteSelected(surface);
    } else if (/^delete(Content|Word|SoftLine|HardLine)/.test(inputType)) {
      const lines = linesToCut(surface, /^deleteContent(Backward|Forward)$/.exec(inputType)?.[1]);
      if (!lines) return;
      event.preventDefault();
      surface.change(() => cutOut(el, ...lines));
      revealCaret(el);
    }
  });

  el.addEventListener('input', (event) => {
    if (event instanceof InputEvent && event.inputType === 'insertText' && event.data === ' ')
      beginList(surface);
  });

  el.addEventListener('paste', (event) => {
    event.preventDefault();
    if (event.clipboardData) paste(surface, blocksOfClipboard(event.clipboardData, marksToType(el)));
  });

  for (const type of ['copy', 'cut'] as const) {
    el.addEventListener(type, (event) => {
      const selection = selectionIn(el);
      if (!selection || selection.isCollapsed || !event.clipboardData) return;
      event.preventDefault();
      copyRange(el, selection.getRangeAt(0), event.clipboardData);
      if (type === 'cut') surface.change(() => void deleteSelected(surface));
    });
  }
}
