import { waitAtMost } from '../../lib/basics/timing';
import { leadOthers } from '../../lib/links/resource';
import { COPY_FOR_PAPER } from '../../lib/ui/growing-list';
import { isStillWanted, watchUser } from '../../lib/ui/late';
import { PRINTS_PAGE, topModal } from '../../lib/ui/overlays/on-top';
import { prepareAll } from '../../lib/ui/prepared';
import { WRITE_OUT } from '../../lib/ui/print';
import { onPrintKey } from '../../lib/ui/print-key';

/** Fields that hold a text. On paper one would show only what fits into it, and a page's end would cut its lines. */
const TEXT_FIELDS = 'textarea, input:not([type]), input[type="text"]';

/** Makes the page ready for paper while it is being printed. The styles do the rest. */
export function preparePaper(): void {
  printWhole();
  const added: Element[] = [];
  let places: [element: Element, top: number][] = [];
  let links: [link: HTMLAnchorElement, written: string][] = [];
  addEventListener('beforeprint', () => {
    // To ask what a long list has left out of sight would have each of its rows laid out by itself.
    places = [...document.querySelectorAll('body *')].flatMap((element) =>
      element.checkVisibility({ contentVisibilityAuto: true }) && element.scrollTop > 0
        ? [[element, element.scrollTop]]
        : [],
    );
    for (const field of document.querySelectorAll<HTMLInputElement>(TEXT_FIELDS)) {
      if (field.value.trim() && field.checkVisibility()) added.push(writeOut(field));
    }
    const layer = layerInUse();
    if (layer) added.push(copyToPage(layer));
    links = ownLinks();
    for (const [link] of links) leadOthers(link, link.pathname + asked(link) + link.hash);
  });
  addEventListener('afterprint', () => {
    for (const [link, written] of links.splice(0)) link.setAttribute('href', written);
    for (const element of added.splice(0)) element.remove();
    // On paper nothing scrolls, so the reader's place is gone when the page is back on the screen.
    requestAnimationFrame(() => {
      for (const [element, top] of places) element.scrollTop = top;
    });
  });
}

/** On a network that doesn't answer, what is still on its way may take a minute, and then isn't there either. */
const LONGEST_WAIT_MS = 15_000;

/** Has the page printed when all that it shows of the user's work is there: a sheet waits for nothing. */
function printWhole(): void {
  const print: () => unknown = window.print.bind(window);
  let isPreparing = false;
  window.print = async () => {
    if (isPreparing) return;
    isPreparing = true;
    const hasGoneOn = watchUser();
    await waitAtMost(LONGEST_WAIT_MS, prepareAll());
    isPreparing = false;
    if (!hasGoneOn() || (await isStillWanted(undefined, 'Print'))) await print();
  };
  onPrintKey(() => window.print());
}

/**
 * The links that lead into Quorvel, as they are written. Who gets the sheets as a PDF can't open this machine's own address;
 * what leads to a part of this page leads there on paper, too.
 */
function ownLinks(): [link: HTMLAnchorElement, written: string][] {
  return [...document.querySelectorAll<HTMLAnchorElement>('a[href]')].flatMap((link) => {
    const written = link.getAttribute('href') ?? '';
    const isToPart = written.startsWith('#') && document.getElementById(written.slice(1));
    return link.origin === location.origin && !isToPart ? [[link, written]] : [];
  });
}

/** What a link asks its page for. That this page stands in a pane isn't meant for others. */
const asked = ({ search }: HTMLAnchorElement) => search.replace(/[?&]embed=split$/, '');

/** The dialog or drawer that the user is in, which then is what they want to print. */
function layerInUse(): Element | undefined {
  const layers =
    window.qvLayers?.layers.filter(
      ({ kind, element }) => kind !== 'fleeting' && !element.hasAttribute(PRINTS_PAGE),
    ) ?? [];
  return (
    topModal()?.element ?? layers.findLast(({ element }) => element.contains(document.activeElement))?.element
  );
}

/** What lies over the page is cut where the first sheet ends, so a copy of it stands in the page's place. */
function copyToPage(layer: Element): Element {
  dispatchEvent(new Event(COPY_FOR_PAPER));
  const copy = document.createElement('div');
  copy.id = layer.id;
  copy.className = `${layer.className} hub-on-paper`;
  copy.append(...[...layer.childNodes].map((node) => node.cloneNode(true)));
  document.body.append(copy);
  return copy;
}

/** Puts what a field holds beside it, as text in the field's own letters. */
function writeOut(field: HTMLInputElement): Element {
  const text = document.createElement('div');
  text.className = 'hub-written';
  text.style.font = getComputedStyle(field).font;
  const isTyped = field.dispatchEvent(new CustomEvent(WRITE_OUT, { detail: text, cancelable: true }));
  if (isTyped) text.textContent = field.value;
  field.after(text);
  return text;
}
