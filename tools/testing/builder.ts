import type { Page } from 'playwright-core';
import { normDoc } from '../../app/site/builder/core/normalise';
import { paragraph, type RichNode, withBlocks } from '../../app/site/builder/core/rich-text/tree';
import type { Doc, SnapshotMap } from '../../app/site/builder/core/types';
import { openPage, type PageOptions } from './page';

/** What page storage holds for a user with these documents, of which the first is open. */
export function withDocs(...docs: object[]): Record<string, string> {
  return { bx_docs_v1: JSON.stringify(docs.map((doc) => normDoc({ created: 1, updated: 1, ...doc }))) };
}

export function openBuilder(docs: object[] = [], options: PageOptions = {}): Promise<Page> {
  const storage = { ...(docs.length > 0 && withDocs(...docs)), ...options.storage };
  return openPage('/builder/', { viewport: { width: 1440, height: 900 }, ...options, storage });
}

/** The documents in page storage, after the pause that a save waits for. */
export async function savedDocs(page: Page): Promise<Doc[]> {
  await page.clock.runFor(600);
  return page.evaluate(() => JSON.parse(localStorage.getItem('bx_docs_v1') ?? '[]'));
}

export function savedSnapshots(page: Page): Promise<SnapshotMap> {
  return page.evaluate(() => JSON.parse(localStorage.getItem('bx_snapshots_v1') ?? '{}'));
}

/** A stored tree in one line: "h2(Grace) p([bold:and] truth) ol2(li(p(second)))". A break is "/". */
export function sketch(json: string | undefined): string {
  const names: Record<string, string> = {
    paragraph: 'p',
    bulletList: 'ul',
    orderedList: 'ol',
    listItem: 'li',
    blockquote: 'quote',
  };
  const draw = ({ type, attrs, content = [], text = '', marks = [] }: RichNode): string => {
    const markNames = marks.map((mark) => mark.attrs?.color ?? mark.type).sort();
    if (type === 'text') return marks.length > 0 ? `[${markNames.join('+')}:${text}]` : text;
    if (type === 'hardBreak') return '/';
    if (type === 'doc') return content.map(draw).join(' ');
    const name = type === 'heading' ? `h${attrs?.level}` : attrs?.class ? 'verse' : (names[type] ?? type);
    return `${name}${attrs?.start ?? ''}(${content.map(draw).join('')})`;
  };
  return json ? draw(JSON.parse(json)) : '';
}

/**
 * A stored tree of such lines: "One.|# Two|- Three. - Four. -- Five." is a paragraph, a heading, and a list of two items, of which
 * the second has one within it. Words between asterisks are bold.
 */
export const written = (lines: string) => withBlocks('', lines.split('|').map(blockOf));

function lineOf(words = ''): RichNode {
  const runs = words.split('*').map(
    (text, at): RichNode => ({
      type: 'text',
      text,
      ...(at % 2 > 0 && { marks: [{ type: 'bold' }] }),
    }),
  );
  return { ...paragraph(), ...(words && { content: runs.filter(({ text }) => text) }) };
}

function blockOf(line: string): RichNode {
  if (line.startsWith('# ')) return { ...lineOf(line.slice(2)), type: 'heading', attrs: { level: 2 } };
  if (!line.startsWith('- ')) return lineOf(line);
  const itemOf = (words: string): RichNode => {
    const [own, ...inner] = words.split(' -- ');
    const list = inner.length > 0 ? [blockOf(`- ${inner.join(' - ')}`)] : [];
    return { type: 'listItem', content: [lineOf(own), ...list] };
  };
  return { type: 'bulletList', content: line.slice(2).split(' - ').map(itemOf) };
}

export const firstNotes = (page: Page) => page.locator('.bx-editor-content').first();

/** The notes of the open document's first section, as a sketch. */
export async function notesSketch(page: Page): Promise<string> {
  return sketch(await page.evaluate(() => window.BX_App?.doc()?.sections[0]?.notes));
}

/** Presses keys, and types whatever stands between them: 'one{Enter}two{Shift+ArrowLeft*3}'. */
export async function keys(page: Page, script: string): Promise<void> {
  for (const [, key, times = 1, text = ''] of script.matchAll(/\{([^*}]+)(?:\*(\d+))?\}|([^{]+)/g)) {
    if (key) for (let count = 0; count < Number(times); count++) await page.keyboard.press(key);
    else await page.keyboard.type(text);
  }
}

/** Composes a letter, as an accent's key or an input method does: what it is so far, and what it is in the end. */
export async function compose(page: Page, soFar: string, letter: string): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const [selectionStart, selectionEnd] = [soFar.length, soFar.length];
  await session.send('Input.dispatchKeyEvent', {
    type: 'rawKeyDown',
    key: 'Dead',
    windowsVirtualKeyCode: 229,
  });
  await session.send('Input.imeSetComposition', { text: soFar, selectionStart, selectionEnd });
  await session.send('Input.insertText', { text: letter });
}

/** Pastes into what has the focus. The one real clipboard is shared by all tests, so it isn't used. */
export function paste(page: Page, content: string, type = 'text/html', plain = ''): Promise<void> {
  return page.evaluate(
    ([format = '', data = '', text = '']) => {
      const clipboardData = new DataTransfer();
      if (text) clipboardData.setData('text/plain', text);
      clipboardData.setData(format, data);
      document.activeElement?.dispatchEvent(
        new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }),
      );
    },
    [type, content, plain],
  );
}

/** Copies or cuts what is selected, and gives the markup. */
export function copy(page: Page, how: 'copy' | 'cut' = 'copy'): Promise<string> {
  return page.evaluate((type) => {
    const clipboardData = new DataTransfer();
    document.activeElement?.dispatchEvent(
      new ClipboardEvent(type, { clipboardData, bubbles: true, cancelable: true }),
    );
    return clipboardData.getData('text/html');
  }, how);
}

/** A verse service that answers only when the returned function is called. */
export async function slowVerses(page: Page): Promise<() => Promise<void>> {
  await page.evaluate(() => {
    const fetchQuotes = (ref: string) => {
      const asOne = { ref, txt: 'text' };
      return new Promise((resolve) =>
        window.addEventListener('answer', () => resolve({ quotes: [asOne], asOne })),
      );
    };
    Object.assign(window, { BX_Verse: { ...window.BX_Verse, fetchQuotes } });
  });
  return () => page.evaluate(() => void window.dispatchEvent(new Event('answer')));
}
