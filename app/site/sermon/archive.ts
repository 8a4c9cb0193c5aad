import { repeat } from 'lit-html/directives/repeat.js';
import { openDocs, readOlder } from '../builder/core/store/docs';
import { DOCS_KEY } from '../builder/core/store/docs-form';
import { debounced } from '../lib/basics/timing';
import { countOf } from '../lib/basics/wording';
import { noteInAddress } from '../lib/links/parameters';
import { decoded, type Resource } from '../lib/links/resource';
import { elementById, html, nothing, render, scrollToMiddle, whenParsed } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { sameJson } from '../lib/store/json';
import { createReader } from '../lib/store/reader';
import { readJson } from '../lib/store/storage';
import { type Choice, choiceButtons } from '../lib/ui/choices';
import { onceWhole } from '../lib/ui/none-yet';
import { hintAbove, loadingState } from '../lib/ui/states';
import { loadIndex } from '../topics/core/files';
import { createMeaning } from '../topics/core/own-work';
import type { TopicIndexEntry } from '../topics/core/topic-files';
import {
  type ArchiveEntry,
  docsIn,
  entriesOf,
  type Filters,
  hintFor,
  shownOf,
  topicCounts,
} from './archive/entries';
import { builderLink, noMatchView, noSermonsView, resourceOf, rowView } from './archive/views';

declare global {
  interface Window {
    /** The list of all the builder's documents. It writes nothing. */
    SermonArchive?: {
      version: 1;
      /** Reads the documents again; the filters stay. */
      reload(): void;
    };
  }
}

const PAUSE_MS = 180;
const MAX_SUGGESTIONS = 5000;

const deepId =
  new URLSearchParams(location.search).get('sermon') ||
  decoded(/[#&]sermon=([^&]*)/.exec(location.hash)?.[1] ?? '');
let docs: ArchiveEntry[] = [];
let isLinkedShown = false;
/** Whether the older documents have arrived, a moment after the page. Before that nothing is said to be missing. */
let isWhole = false;
let topicIndex: TopicIndexEntry[] = [];
/** The topics that the filter's field suggests. */
let suggested: string[] = [];

// What was written on another device comes to this page too, or who opens it on Sunday lacks last night's sermon.
const builderDocs = openDocs(() => whenParsed(follow));
void builderDocs.whole().then(() => {
  isWhole = true;
  whenParsed(() => {
    drawList();
    showLinked();
  });
});
const meaningOf = createMeaning('#sa-q', () => drawList());
const storedDocs = createReader({ key: DOCS_KEY, parse: docsIn });

/** A filter's control. The controls themselves hold the filters. */
const control = (name: keyof Filters) => elementById(`sa-${name}`) as HTMLInputElement | HTMLSelectElement;

function filters(): Filters {
  const read = (name: keyof Filters) => control(name).value.trim();
  return { q: read('q'), topic: read('topic'), type: read('type'), sort: read('sort') };
}

/** The address keeps the filters: for a reload, another pane, and the way back from a sermon. */
function noteFilters({ sort, ...others }: Filters): void {
  noteInAddress({ ...others, sort: sort === 'newest' ? '' : sort });
}

function restoreFilters(): void {
  const asked = new URLSearchParams(location.search);
  for (const name of ['q', 'topic', 'type', 'sort'] as const) {
    const [field, value] = [control(name), asked.get(name)];
    const isOffered = !('options' in field) || [...field.options].some((option) => option.value === value);
    if (value && isOffered) field.value = value;
  }
}

function setTopic(topic: string): void {
  control('topic').value = topic;
  draw();
}

function clearFilters(): void {
  control('q').value = '';
  control('type').value = '';
  setTopic('');
  control('q').focus();
}

function reload(): void {
  const stored = storedDocs();
  // A list that lies in a record is none to the store.
  docs = entriesOf(stored.length > 0 ? stored : docsIn(readJson(DOCS_KEY)), readOlder(), docs);
  drawSuggestions();
  draw();
}

function follow(): void {
  reload();
  showLinked();
}

function draw(): void {
  drawChips();
  drawList();
}

function drawSuggestions(): void {
  const names = [
    ...topicCounts(docs).map(({ label }) => label),
    ...topicIndex.slice(0, MAX_SUGGESTIONS).map(({ n }) => n),
  ];
  if (sameJson(names, suggested)) return;
  suggested = names;
  elementById('sa-topic-list').replaceChildren(...names.map((name) => new Option('', name)));
}

function drawChips(): void {
  const chip = (topic: string, label: unknown): Choice<string> => [topic, label, { 'data-topic': topic }];
  const topics = topicCounts(docs).map(({ label, count }) =>
    chip(label, html`${label} <strong>${onceWhole(() => count, nothing)}</strong>`),
  );
  const chosen = filters().topic.toLowerCase();
  const isChosen = (topic: string) => topic.toLowerCase() === chosen;
  render(choiceButtons([chip('', 'All topics'), ...topics], isChosen, setTopic), elementById('sa-topics'));
}

function drawList(): void {
  const [list, set] = [elementById('sa-list'), filters()];
  noteFilters(set);
  const shown = shownOf(docs, set, meaningOf);
  const hint = hintFor(shown, set.q, meaningOf);
  const filtered = set.q || set.topic || set.type ? phrase(' (filtered)') : '';
  const count = phrase(countOf(shown.length, 'item')) + filtered;
  render(
    docs.length > 0 ? onceWhole(() => count, phrase('Fetching your work …')) : nothing,
    elementById('sa-count'),
  );
  list.ariaBusy = 'false';
  // The newest are there first. In any other order, what arrives would push the rows away under the mouse.
  if (!isWhole && (docs.length === 0 || set.sort !== 'newest')) {
    render(loadingState(), list);
  } else if (docs.length === 0) {
    render(noSermonsView(), list);
  } else if (shown.length === 0) {
    const text = set.topic || set.q;
    const topic = topicIndex.find(({ n, s }) => [n.toLowerCase(), s].includes(text.toLowerCase()));
    render(noMatchView(text, topic?.s, clearFilters), list);
  } else {
    const rows = repeat(
      shown,
      ({ id }) => id,
      (entry) => rowView(entry, entry.id === deepId, set.q, setTopic),
    );
    render(html`${hintAbove(hint)} ${rows}`, list);
    for (const more of list.querySelectorAll<HTMLElement>('.qva-trigger'))
      window.QvActions?.attach(more, resourceAt);
    if (deepId) drawBanner();
  }
}

/** A row stays while its document changes, so its button looks only when it is pressed what it is for. */
function resourceAt(_: Event, more: HTMLElement): Resource | undefined {
  const id = more.closest<HTMLElement>('.sa-row')?.dataset.id;
  const entry = docs.find((one) => one.id === id);
  return entry && resourceOf(entry);
}

function drawBanner(): void {
  const isHere = docs.some(({ id }) => id === deepId);
  if (!isHere && !isWhole) return;
  const [text, link] = isHere
    ? ['Showing the sermon from your link.', 'Open in Builder →']
    : ['That sermon isn’t saved in this browser yet.', 'Open it in Builder →'];
  const banner = elementById('sa-deeplink');
  banner.hidden = false;
  render(html`${text} <a href=${builderLink(deepId)}>${link}</a>`, banner);
}

/** Each time that the field is entered, until the topics are there. */
async function addTopicIndex(): Promise<void> {
  if (topicIndex.length > 0) return;
  topicIndex = await loadIndex().catch(() => []);
  drawSuggestions();
  drawList();
}

/** Only on arrival: later that would take the search field away from under the typing. */
function showLinked(): void {
  const linked = document.querySelector('.sa-row[aria-current]');
  if (linked && !isLinkedShown) scrollToMiddle(linked);
  isLinkedShown ||= linked !== null;
}

function start(): void {
  restoreFilters();
  follow();
  // The account may have what this device lacks.
  window.CloudAccount?.onAuthChange(() => drawList());

  const drawSoon = debounced(PAUSE_MS, () => draw());
  for (const name of ['q', 'topic'] as const) control(name).addEventListener('input', drawSoon);
  for (const name of ['type', 'sort'] as const) control(name).addEventListener('change', drawList);
  control('topic').addEventListener('focus', addTopicIndex);
}

if (!window.SermonArchive) {
  window.SermonArchive = { version: 1, reload };
  whenParsed(start);
}
