import { nounFor } from '../../lib/basics/wording';
import { elementById, html } from '../../lib/page/page';
import { contentsOf } from '../core/contents';
import { countMatches, patternOf, type Query, replaceIn } from '../core/replace';
import { keepSnapshot, markDirty } from '../documents/saving';
import { layOutAllSections } from '../documents/scrolling';
import { currentDoc, toast } from '../documents/state';
import { showDialog } from './modal';

const NO_TEXT = 'Enter search text.';
const NO_MATCHES = 'No matches found.';
const result = (count: number, words: string) =>
  html`<span class="bx-found"><strong>${count}</strong> ${words}</span>`;

export function openFindReplace(): void {
  if (!currentDoc()) {
    toast('Open a document first');
    return;
  }
  const input = (name: string) => dialog.element.querySelector<HTMLInputElement>(`[name="${name}"]`);
  const query = () => ({ find: input('find')?.value ?? '', caseSensitive: input('case')?.checked });
  /** What the last search has found, unless it was replaced since. */
  let found: Query | undefined;
  const say = (status: unknown) => dialog.update({ body: body(status) });

  function find(): void {
    const [doc, asked] = [currentDoc(), query()];
    if (!doc || !asked.find) {
      say(NO_TEXT);
      return;
    }
    const count = contentsOf(doc).fields.reduce((sum, { value }) => sum + countMatches(value, asked), 0);
    found = count ? asked : undefined;
    say(
      count ? result(count, `${nounFor(count, 'match', 'matches')} found across all sections.`) : NO_MATCHES,
    );
  }

  function replaceAll(): void {
    const [doc, asked] = [currentDoc(), query()];
    if (!doc || !asked.find) {
      say(NO_TEXT);
      return;
    }
    const changes = contentsOf(doc)
      .fields.map((field) => ({ field, ...replaceIn(field.value, asked, input('replacement')?.value ?? '') }))
      .filter(({ field, value }) => value !== field.value);
    if (changes.length === 0) {
      say(NO_MATCHES);
      return;
    }
    if (!keepSnapshot(doc)) return;
    found = undefined;
    for (const { field, value } of changes) field.write(value);
    markDirty();
    window.BX_App?.rerenderEditor();
    const count = changes.reduce((sum, { matches }) => sum + matches, 0);
    const words = `${nounFor(count, 'replacement')} made`;
    say(result(count, `${words}.`));
    toast(`${count} ${words}`);
  }

  const onEnter = (run: () => void) => (event: KeyboardEvent) => {
    if (event.key === 'Enter' && !event.isComposing) run();
  };
  const body = (status: unknown) => html`<div class="hub-stack">
    <label class="hub-field">Find
      <input name="find" placeholder="Search text…" autocomplete="off" autofocus @keydown=${onEnter(find)}></label>
    <label class="hub-field">Replace with
      <input name="replacement" placeholder="Replacement text…" autocomplete="off" @keydown=${onEnter(replaceAll)}></label>
    <label class="hub-check"><input type="checkbox" name="case"> Case-sensitive</label>
    <p class="hub-hint bx-find-status" role="status">${status}</p>
  </div>`;
  const dialog = showDialog({
    title: '⌕ Find & Replace',
    body: body(''),
    foot: [
      { label: 'Find', action: find },
      { label: 'Replace all', primary: true, action: replaceAll },
      { label: 'Close' },
    ],
    onClose: () => found && selectNext(found),
  });
}

/** Selects the next such text after the caret, in view: whoever looked for it wants to see where it stands. */
function selectNext(query: Query): void {
  layOutAllSections();
  const surfaces = [...document.querySelectorAll<HTMLElement>('.bx-editor-content')];
  const places = surfaces.flatMap((surface) => placesIn(surface, query));
  const selection = getSelection();
  const caret = selection?.rangeCount ? selection.getRangeAt(0).cloneRange() : undefined;
  caret?.collapse();
  const isAhead = (place: Range) =>
    !!caret && caret.comparePoint(place.startContainer, place.startOffset) >= 0;
  const next = places.find(isAhead) ?? places[0];
  if (!next) return;
  const { startContainer, startOffset, endContainer, endOffset } = next;
  surfaces.find((surface) => surface.contains(startContainer))?.focus({ preventScroll: true });
  selection?.setBaseAndExtent(startContainer, startOffset, endContainer, endOffset);
  const centre = elementById('editor');
  const top = next.getBoundingClientRect().top - centre.getBoundingClientRect().top;
  centre.scrollTop += top - centre.clientHeight / 2;
}

function placesIn(surface: HTMLElement, query: Query): Range[] {
  const places: Range[] = [];
  const texts = document.createTreeWalker(surface, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const node = texts.currentNode as Text;
    for (const { index, 0: text } of node.data.matchAll(patternOf(query))) {
      const place = new Range();
      place.setStart(node, index);
      place.setEnd(node, index + text.length);
      places.push(place);
    }
  }
  return places;
}
