import { numberedText } from '../../lib/bible/verse-text';
import { VERSE_TYPE } from '../../lib/writing/clipboard';
import { positionName } from '../core/address';
import { reader } from '../page-names';

const lettersOf = (text: string) => text.replace(/\P{L}/gu, '');

/** Whoever selects whole verses, and copies them, has a passage too: a sermon quotes it. Others get the words. */
export function copyWholeVerses(event: ClipboardEvent): void {
  const selection = getSelection();
  if (!selection || selection.isCollapsed || !event.clipboardData) return;
  const range = selection.getRangeAt(0);
  const texts = [...document.querySelectorAll('#verses .vtxt')].filter((text) => range.intersectsNode(text));
  const words = String(selection).trim();
  const whole = texts.map((text) => text.textContent).join('');
  if (texts.length === 0 || lettersOf(words) !== lettersOf(whole)) return;
  const [v = 0, last = v] = [texts[0], texts.at(-1)].map((text) =>
    Number(text?.closest<HTMLElement>('.verse')?.dataset.v),
  );
  const { bid, c } = reader.state;
  const ref = positionName({ bid, c, v, rangeEnd: last > v ? last : null });
  const text = numberedText({ rows: reader.curRows.filter(([, number]) => number >= v && number <= last) });
  event.clipboardData.setData(VERSE_TYPE, JSON.stringify({ ref, text }));
  event.clipboardData.setData('text/plain', words);
  event.preventDefault();
}
