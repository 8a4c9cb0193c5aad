import { html as plainHtml } from 'lit-html';

export { nothing, render, svg } from 'lit-html';

const phrases = globalThis.window?.QvPhrases;

/** A template. Its own words are shown in the page's language. */
export const html: typeof plainHtml = phrases
  ? (strings, ...values) => plainHtml(phrases.template(strings), ...phrases.values(strings, values))
  : plainHtml;

/** Adds a module's styles to the page, once however often it is called. */
export function addStyle(id: string, css: string): void {
  if (document.getElementById(id)) return;
  const style = document.createElement('style');
  style.id = id;
  style.textContent = css;
  document.head.append(style);
}

/** Calls back as soon as the whole page has been parsed: at once when it has. */
export function whenParsed(callback: () => void): void {
  if (document.readyState === 'loading') {
    document.addEventListener('DOMContentLoaded', callback, { once: true });
  } else {
    callback();
  }
}

export function isFramed(): boolean {
  return window.top !== window;
}

/** Whether the page is a pane of the split view. A link followed there drops the parameter that says so. */
export function isSplitPane(): boolean {
  if (new URLSearchParams(location.search).get('embed') === 'split') return true;
  if (!isFramed()) return false;
  return /^\/split(\/|$)/.test(topPath()) || /^https?:\/\/[^/]+\/split/.test(document.referrer);
}

function topPath(): string {
  try {
    return window.top?.location.pathname ?? '';
  } catch {
    // It is of another origin.
    return '';
  }
}

/** Whether the side rails are drawers over the page, because the window has no room for them. */
export function railsAreDrawers(): boolean {
  return getComputedStyle(document.documentElement).getPropertyValue('--rails').trim() === 'drawers';
}

export function prefersStillness(): boolean {
  return matchMedia('(prefers-reduced-motion: reduce)').matches;
}

export function scrollBehavior(): ScrollBehavior {
  return prefersStillness() ? 'auto' : 'smooth';
}

export function scrollToMiddle(element: Element): void {
  element.scrollIntoView({ block: 'center', behavior: scrollBehavior() });
}

/** Scrolls a list, and nothing around it, to an entry that is out of sight. */
export function scrollWithin(list: HTMLElement, entry: HTMLElement | null | undefined): void {
  if (!entry) return;
  const top = entry.getBoundingClientRect().top - list.getBoundingClientRect().top;
  if (top < 0 || top + entry.offsetHeight > list.clientHeight) scrollToMiddleOf(list, entry, 'auto');
}

/**
 * Scrolls an entry to the middle of its list. Unlike the browser's own `scrollIntoView`, this leaves the first press of
 * Tab on a new page at the page's start.
 */
export function scrollToMiddleOf(list: HTMLElement, entry: HTMLElement, behavior = scrollBehavior()): void {
  const top = entry.getBoundingClientRect().top - list.getBoundingClientRect().top;
  list.scrollBy({ top: top - (list.clientHeight - entry.offsetHeight) / 2, behavior });
}

/** An element of the page's own markup. */
export function elementById(id: string): HTMLElement {
  const found = document.getElementById(id);
  if (!found) throw new Error(`The page has no element ${id}.`);
  return found;
}

/** What the field holds on which an `input` or `change` listener sits. */
export function fieldValue({ currentTarget }: Event): string {
  return (currentTarget as HTMLInputElement).value;
}

/** The trimmed text of the first field of a form that was sent. The page stays where it is, and what is typed next takes the text's place. */
export function submittedText(event: SubmitEvent): string {
  event.preventDefault();
  const field = (event.currentTarget as HTMLFormElement).querySelector('input');
  field?.setSelectionRange(0, field.value.length);
  return field?.value.trim() ?? '';
}

/** As `submittedText`, of a form that is then empty for the next. */
export function takeSubmittedText(event: SubmitEvent): string {
  const text = submittedText(event);
  if (text) (event.currentTarget as HTMLFormElement).reset();
  return text;
}

/** A text whose line feeds are kept where no style keeps them. */
export function withLineBreaks(text: string) {
  return text.split('\n').map((line, index) => (index > 0 ? html`<br>${line}` : line));
}
