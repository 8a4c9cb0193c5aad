import { revealCaret } from '../../../lib/ui/overlays/caret-rect';
import { caretAt, endsOf } from '../../../lib/writing/caret';
import { isBelowLine } from '../../../lib/writing/spaces';
import { lineAt } from '../../../lib/writing/written';
import { change, select, writtenIn } from '../../../lib/writing/written-field';
import { areSigns, besideSign, pastSign } from '../text/marks';
import { beforeWords, signOf } from '../text/signs';

// Where keys and clicks lead in a note's text: to its words, past the signs.

/**
 * From a line that the next letter begins, where the caret is seen below whole ones, keys lead back to the words above first, and down to
 * the next line. Home stays.
 */
export function fromBelowLine(event: KeyboardEvent): void {
  const { key, shiftKey, ctrlKey, metaKey, altKey, currentTarget } = event;
  const field = currentTarget as HTMLTextAreaElement;
  const { text, caret, gap } = writtenIn(field);
  const isKey = /^(Arrow(Left|Up|Down)|Home)$/.test(key) && !(shiftKey || ctrlKey || metaKey || altKey);
  if (event.defaultPrevented || !isKey || !isBelowLine(gap)) return;
  event.preventDefault();
  const isDown = key === 'ArrowDown';
  if (key === 'Home' || (isDown && caret.focus === text.length)) return;
  change(field, () => ({ text, caret: caretAt(isDown ? besideSign(text, caret.focus + 1) : caret.focus) }));
  revealCaret(field);
}

/**
 * Home leads to a line's first word, and never before its sign. From whole lines, which are selected up to the next one, both keys lead
 * to an edge of the last one.
 */
export function toEdge(event: KeyboardEvent): void {
  const { key, shiftKey, ctrlKey, metaKey, altKey, currentTarget } = event;
  if (event.defaultPrevented || (key !== 'Home' && key !== 'End') || ctrlKey || metaKey || altKey) return;
  const field = currentTarget as HTMLTextAreaElement;
  const { text, caret } = writtenIn(field);
  // From all, End leads to where one goes on.
  const isAllToEnd = key === 'End' && caret.anchor === 0 && caret.focus === text.length;
  if (!shiftKey && !isAllToEnd && caret.anchor < caret.focus && text[caret.focus - 1] === '\n') {
    select(field, caretAt(caret.focus - 1));
    if (key === 'End') event.preventDefault();
  }
  const { line, start } = lineAt(writtenIn(field));
  const sign = signOf(line).length;
  if (key !== 'Home' || !sign) return;
  event.preventDefault();
  // Only the browser knows where a long line is broken.
  getSelection()?.modify(shiftKey ? 'extend' : 'move', 'backward', 'lineboundary');
  const { anchor, focus } = writtenIn(field).caret;
  const place = start + sign;
  if (focus === start) select(field, { anchor: shiftKey ? anchor : place, focus: place });
}

/** Ctrl+Home leads to the first word of the text. */
export function toTop(event: KeyboardEvent): void {
  const { key, shiftKey, ctrlKey, altKey, currentTarget } = event;
  if (key !== 'Home' || !ctrlKey || shiftKey || altKey) return;
  const field = currentTarget as HTMLTextAreaElement;
  const sign = signOf(field.value).length;
  if (!sign) return;
  event.preventDefault();
  select(field, caretAt(sign));
  revealCaret(field);
}

type Side = 'left' | 'right' | 'backward' | 'forward';

/**
 * Moves a field's caret to the next letter or word at a side. Only the browser knows where that is; signs are no words. False where its
 * own key does as well.
 */
function step(
  field: HTMLTextAreaElement,
  how: 'move' | 'extend',
  side: Side,
  by: 'character' | 'word',
): boolean {
  const { text, caret } = writtenIn(field);
  const go = (unit: 'character' | 'word') => {
    getSelection()?.modify(how, side, unit);
    return writtenIn(field).caret.focus;
  };
  let [start, place] = [caret.focus, caret.focus];
  let byBrowser: number | undefined;
  do {
    start = place;
    let reached = go(by);
    byBrowser ??= reached;
    // By words, it doesn't get past a line that begins with a tab.
    if (reached === start) reached = go('character');
    place = pastSign(text, start, reached);
    if (place !== reached) select(field, { anchor: how === 'move' ? place : caret.anchor, focus: place });
    // Between two directions of writing, it would go to and fro.
    const isFurther = Math.abs(place - caret.focus) > Math.abs(start - caret.focus);
    if (by !== 'word' || !isFurther) break;
  } while (areSigns(text, endsOf({ anchor: start, focus: place })));
  return place !== byBrowser;
}

/** Left and Right take a sign in one step, and by words none at all. */
export function passSigns(event: KeyboardEvent): void {
  const { key, shiftKey, ctrlKey, metaKey, altKey, currentTarget } = event;
  const side = { ArrowLeft: 'left', ArrowRight: 'right' }[key] as Side | undefined;
  if (!side || metaKey || altKey || event.defaultPrevented) return;
  const field = currentTarget as HTMLTextAreaElement;
  const { text, caret } = writtenIn(field);
  const { anchor, focus } = caret;
  const isBesideSign = [Math.max(focus - 1, 0), focus + 1].some((to) => pastSign(text, focus, to) !== to);
  if ((!shiftKey && anchor !== focus) || (!ctrlKey && !isBesideSign)) return;
  // Where no sign is met, the browser does as well, and follows the caret.
  const isOwn = step(field, shiftKey ? 'extend' : 'move', side, ctrlKey ? 'word' : 'character');
  if (!isOwn) select(field, caret);
  else {
    event.preventDefault();
    revealCaret(field);
  }
}

/** Up and Down lead to the words of an item, too: whoever types before its sign has a point less. */
export function toWords(event: KeyboardEvent): void {
  const { key, shiftKey, ctrlKey, metaKey, altKey, currentTarget } = event;
  const isUp = key === 'ArrowUp';
  if ((!isUp && key !== 'ArrowDown') || shiftKey || ctrlKey || metaKey || altKey) return;
  const field = currentTarget as HTMLTextAreaElement;
  const { text, caret } = writtenIn(field);
  const { index, offset } = lineAt({ text, caret });
  // From the top, Up leads to where the text begins.
  const isTop = isUp && index === 0;
  const sign = signOf(text.split('\n')[isTop ? 0 : index + (isUp ? -1 : 1)] ?? '').length;
  if (event.defaultPrevented || caret.anchor !== caret.focus || (isTop ? !sign : offset >= sign)) return;
  event.preventDefault();
  getSelection()?.modify('move', isUp ? 'backward' : 'forward', 'line');
  leaveSign(field);
  revealCaret(field);
}

/**
 * Shift with Up or Down selects whole lines for whoever does so from the beginning of one: the browser goes straight up or down, and so
 * among the letters of a line that is less far in.
 */
export function selectLines(event: KeyboardEvent): void {
  const { key, shiftKey, ctrlKey, metaKey, altKey, isComposing, currentTarget } = event;
  const isDown = key === 'ArrowDown';
  if ((!isDown && key !== 'ArrowUp') || !shiftKey || ctrlKey || metaKey || altKey || isComposing) return;
  const field = currentTarget as HTMLTextAreaElement;
  const { text, caret } = writtenIn(field);
  const isBeginning = (at: number) => {
    const { line, offset } = lineAt({ text, caret: caretAt(at) });
    return offset <= beforeWords(line).length;
  };
  if (event.defaultPrevented || ![caret.anchor, caret.focus].every(isBeginning)) return;
  event.preventDefault();
  const extend = (side: Side, unit: string) => {
    getSelection()?.modify('extend', side, unit);
    return writtenIn(field).caret.focus;
  };
  extend(isDown ? 'forward' : 'backward', 'line');
  const focus = extend('backward', 'lineboundary');
  // The last line is selected up to its end.
  if (isDown && focus <= caret.focus) extend('forward', 'lineboundary');
  // Above, a line begins with its words, as it does for Home.
  else if (focus < caret.anchor)
    select(field, { anchor: caret.anchor, focus: pastSign(text, focus - 1, focus) });
  revealCaret(field);
}

/** Whoever comes to a sign, or clicks there, means the words behind it. */
export function leaveSign(field: HTMLTextAreaElement): void {
  const { text, caret } = writtenIn(field);
  const place = pastSign(text, caret.focus - 1, caret.focus);
  if (caret.anchor === caret.focus && place !== caret.focus) select(field, caretAt(place));
}

/** Up to where a key erases that does so by words. */
export function placeOfWord(field: HTMLTextAreaElement, isBackward: boolean): number {
  const { caret } = writtenIn(field);
  step(field, 'extend', isBackward ? 'backward' : 'forward', 'word');
  const { focus } = writtenIn(field).caret;
  select(field, caret);
  return focus;
}
