/*
 * Runs the library page, which lists the corpus's documents in one view and shows excerpts for a
 * keyword or topic in the other. The state is kept in a few module variables and in the form's own
 * fields. Handlers change a value and then call draw(), which reads the state afresh. load() draws
 * a waiting state first, fetches the shelves, and then fills in the topics and documents. A card,
 * or the hash of the address, opens a document in the reader over the page.
 */
import { debounced } from '../../lib/basics/timing';
import { elementById, render } from '../../lib/page/page';
import { emptyState, loadingState } from '../../lib/ui/states';
import { markTab, tabKeys } from '../../lib/ui/tabs';
import { addResearchStyles } from '../core/deep/views';
import { loadShelves, searchCorpus } from './corpus';
import { createReader } from './reader';
import { documentsView, failureView, hitsView, isRefused, topicChips } from './views';

type View = 'browse' | 'search';

const TYPING_PAUSE_MS = 250;

const content = elementById('lib-content');
const chips = elementById('lib-topics');
const tabs = elementById('lib-tabs');
const field = elementById('lib-search') as HTMLInputElement;
const workType = elementById('lib-work-type') as HTMLSelectElement;
const reader = createReader();

/** The documents and topics; nothing while they are being asked for. */
let shelves: Awaited<ReturnType<typeof loadShelves>> | { error: unknown } | undefined;
let view: View = 'browse';
let topic = '';
/**
 * Number of the latest drawing, by which a slow search learns that it has been overtaken.
 */
let drawings = 0;

async function load(): Promise<void> {
  shelves = undefined;
  void draw();
  shelves = await loadShelves().catch((error: unknown) => ({ error }));
  drawChips();
  // Excerpts don't depend on the shelves, so a search that is on show is left alone.
  if (view === 'browse') void draw();
}

function drawChips(): void {
  if (!shelves || 'error' in shelves) return;
  chips.hidden = false;
  render(topicChips(shelves.topics, topic, chooseTopic), chips);
}

function chooseTopic(slug: string): void {
  topic = slug;
  drawChips();
  // The empty slug is "All topics" and leads back to the documents, even with a keyword still in
  // the field.
  turnTo(slug ? 'search' : 'browse');
}

function turnTo(wanted: View): void {
  view = wanted;
  markTab(tabs.querySelector(`[data-view="${view}"]`) as Element);
  void draw();
}

/**
 * Undefined shelves are still loading, and an error offers load() again. An empty work type lets
 * every document through.
 */
function browseView() {
  if (!shelves) return loadingState();
  if ('error' in shelves)
    return failureView("Couldn't load the library. Try refreshing.", shelves.error, load);
  const type = workType.value;
  return documentsView(
    shelves.documents.filter(({ work_type }) => !type || work_type === type),
    reader.open,
  );
}

async function draw(): Promise<void> {
  // Browsing takes a number too, so it also outdates a pending search: if a search is drawing 4
  // and a switch to browse makes 5, the reply to 4 is dropped.
  const own = ++drawings;
  const q = field.value.trim();
  if (view === 'browse') render(browseView(), content);
  else if (!q && !topic) render(emptyState('Enter a keyword or pick a topic to see excerpts.'), content);
  else {
    render(loadingState('Searching…'), content);
    const found = await searchCorpus(q, topic).then(
      (hits) => hitsView(hits, reader.open),
      (error: unknown) => failureView('Search failed.', error, draw),
    );
    if (own === drawings) render(found, content);
  }
}

/**
 * Blanks count as empty. Emptying the field during a search falls back to the chosen topic's
 * excerpts, or to the documents if there is none. While browsing it changes nothing.
 */
function followTyping(): void {
  if (field.value.trim()) turnTo('search');
  else if (view === 'search') turnTo(topic ? 'search' : 'browse');
}

/** Opens what the address names: "#/slug/12" is a document's section. */
function followAddress(): void {
  const path = location.hash.replace(/^#\/?/, '');
  // "#/slug" leaves the section empty, which parses to NaN and so becomes 0, the beginning.
  const [slug, section = ''] = path.split('/');
  if (!path) reader.close();
  // The page says already that there are no books here.
  const isServed = !(shelves && 'error' in shelves && isRefused(shelves.error));
  // decodeURIComponent throws on a malformed escape such as "%E0%". Failures while loading a
  // document are handled inside reader.open.
  try {
    if (slug && isServed) void reader.open(decodeURIComponent(slug), Number.parseInt(section, 10) || 0);
  } catch {
    // What can't be decoded names no document.
  }
}

addResearchStyles();
field.addEventListener(
  'input',
  debounced(TYPING_PAUSE_MS, () => followTyping()),
);
workType.addEventListener('change', draw);
tabs.addEventListener('keydown', tabKeys);
tabs.addEventListener('click', ({ target }) => {
  const wanted = (target as Element).closest<HTMLElement>('[data-view]')?.dataset.view;
  if (wanted) turnTo(wanted as View);
});
window.addEventListener('hashchange', followAddress);
// The address waits for load(), since followAddress must know whether the shelves were refused. A
// failed fetch is turned into a value there, so it doesn't stop this step.
void load().then(() => location.hash && followAddress());
