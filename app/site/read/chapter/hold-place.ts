import { element } from '../elements';
import { reader } from '../page-names';

/** A verse on screen by which the text is held in its place. */
interface Hold {
  id: string;
  /** How far below the upper edge the verse begins. */
  top: number;
  /** How the text lies. */
  scrollTop: number;
  scrollHeight: number;
}

/** What the text is held by; nothing at the top of a chapter, and while the text is moving. */
let hold: Hold | undefined;

const area = () => element('readWrap');

/**
 * Keeps the same words before the reader's eyes when the text's size or layout changes, or the window's width. The
 * history entry keeps them too, for the way back.
 */
export function holdPlace(): void {
  area().addEventListener('scroll', () => hasMoved() && letGo(), { passive: true });
  area().addEventListener('scrollend', () => {
    hold ??= takeHold();
    if (reader.state.view === 'read' && history.state) history.replaceState({ ...history.state, hold }, '');
  });
  new ResizeObserver(bringBack).observe(element('readPane'));
}

/** Lets the text go, as when another chapter is to be shown. */
export function letGo(): void {
  hold = undefined;
}

/** Scrolls the chapter to where it was left in this history entry, else to its top. */
export function returnToPlace(): void {
  area().scrollTop = 0;
  hold = history.state?.hold;
  bringBack();
}

function bringBack(): void {
  const verse = hold && document.getElementById(hold.id);
  if (!hold || !verse) return;
  area().scrollTop += topOf(verse) - hold.top;
  const { scrollTop, scrollHeight } = area();
  hold = { ...hold, scrollTop, scrollHeight };
}

/** Whether the user has scrolled. A text that has become shorter moves by itself, and is to be brought back. */
function hasMoved(): boolean {
  const { scrollTop, scrollHeight } = area();
  return scrollTop !== hold?.scrollTop && scrollHeight === hold?.scrollHeight;
}

function takeHold(): Hold | undefined {
  const { scrollTop, scrollHeight } = area();
  const verses = [...document.querySelectorAll('#verses > .verse')];
  const verse = verses.find((other) => topOf(other) > -1) ?? verses.at(-1);
  return scrollTop > 0 && verse ? { id: verse.id, top: topOf(verse), scrollTop, scrollHeight } : undefined;
}

function topOf(verse: Element): number {
  return verse.getBoundingClientRect().top - area().getBoundingClientRect().top;
}
