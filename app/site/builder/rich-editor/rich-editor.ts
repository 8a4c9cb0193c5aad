import { phrase } from '../../lib/page/translate';
import { jsonToHTML } from '../core/rich-text/html';
import { jsonToMarkdown } from '../core/rich-text/markdown';
import { jsonToPlain } from '../core/rich-text/plain';
import { verseParagraph } from '../core/rich-text/tree';
import type { EditorHandle, RichEditor } from '../page-names';
import { elementOf } from './caret';
import { createHandle } from './commands';
import { wireDragging } from './dragging';
import { initBubbleListeners } from './highlight/bubble';
import { wireKeys } from './keys';
import { createSurface, type Surface } from './surface';
import { createToolbar } from './toolbar';

const MAIN = { className: 'bx-editor-content', placeholder: phrase('Write your notes…') };
const MINI = { className: 'bx-editor-content bx-editor-mini', placeholder: phrase('Write here…') };

/** In a text, a mere press only puts the caret into a link. */
function followLink({ target, ctrlKey, metaKey, defaultPrevented }: MouseEvent): void {
  const link = (target as Element).closest('a');
  if (link && (ctrlKey || metaKey) && !defaultPrevented) window.open(link.href, '_blank', 'noopener');
}

/** Makes editors. It is called once for the page, whose one selection all editors share. */
export function createRichEditor(): RichEditor {
  const editors = new WeakMap<Element, { surface: Surface; handle: EditorHandle }>();
  const editorOf = (node: Node | null | undefined) => {
    const root = elementOf(node ?? null)?.closest('.bx-editor-content');
    return root ? editors.get(root) : undefined;
  };
  let current: ReturnType<typeof editorOf>;

  /** Where the pointer was last pressed, until a key is. After a drag, the browser takes the place for pressed for good. */
  let pressed: Node | null = null;
  window.addEventListener('keydown', () => (pressed = null), { capture: true });
  window.addEventListener('pointerdown', ({ target }) => (pressed = target as Node), { capture: true });

  document.addEventListener('selectionchange', () => {
    const last = current;
    current = editorOf(getSelection()?.anchorNode);
    current?.surface.rememberCaret();
    for (const editor of new Set([last, current])) editor?.handle._refreshToolbar();
  });
  initBubbleListeners((node) => editorOf(node)?.handle);

  function build(
    container: HTMLElement,
    { className, placeholder }: typeof MAIN,
    value: unknown,
    onChange: (json: string, isOthers?: boolean) => void,
  ) {
    const el = Object.assign(document.createElement('div'), {
      className,
      contentEditable: 'true',
      spellcheck: true,
      role: 'textbox',
      ariaMultiLine: 'true',
      ariaLabel: placeholder,
    });
    el.dataset.placeholder = placeholder;
    el.setAttribute('aria-description', phrase('Escape, then Tab, leaves the text.'));
    const surface = createSurface(el, value, onChange);
    const handle = createHandle(surface);
    wireKeys(surface, handle);
    wireDragging(surface);
    // The news of a moved selection comes late, and the focus may have left by then.
    el.addEventListener('blur', surface.rememberCaret);
    // A press in the text says itself where the caret goes.
    el.addEventListener('focus', () => el.contains(pressed) || surface.comeBack());
    el.addEventListener('click', followLink);
    container.append(createToolbar(surface, handle), el);
    editors.set(el, { surface, handle });
    return handle;
  }

  const written = (write: (json: string) => string) => (editor?: EditorHandle | null) =>
    editor ? write(JSON.stringify(editor.getJSON())) : '';

  return {
    create: (container, section, onChange) =>
      build(container, MAIN, section.notes, (json, isOthers) => {
        section.notes = json;
        onChange?.(json, isOthers);
      }),
    createMini(container, value, onUpdate) {
      container._editor = build(container, MINI, value, (json, isOthers) => onUpdate?.(json, isOthers));
      return container._editor;
    },
    insertVerseChip: (editor, ref, text) =>
      editor?.insertBlocks([verseParagraph(ref, text ?? '')], { whileWriting: true }),
    getHTML: written(jsonToHTML),
    getPlainText: written(jsonToPlain),
    getMarkdown: written(jsonToMarkdown),
    jsonToHTML,
    jsonToPlain,
    jsonToMarkdown,
  };
}
