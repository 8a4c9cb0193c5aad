import { elementById, render } from '../../lib/page/page';
import { CATEGORY_CHOICES } from '../../topics/core/categories';

export const select = (id: string) => elementById(id) as HTMLSelectElement;

/** The command bar, which holds the query of every mode. */
export const queryBox = () => elementById('qbox') as HTMLInputElement;

/**
 * The places into which both the explorer and Deep Research write: answer, status line and topic matches. Each has a
 * box of its own there.
 */
type SharedPlace = 'qanswer' | 'qstatus' | 'qresults' | 'qqatop';

const ownBoxes = new WeakSet<Element>();

export function showIn(id: SharedPlace, view: unknown): void {
  const place = elementById(id);
  if (!place.firstElementChild || !ownBoxes.has(place.firstElementChild)) {
    const box = document.createElement('div');
    ownBoxes.add(box);
    place.replaceChildren(box);
  }
  render(view, place.firstElementChild as HTMLElement);
}

export function empty(...ids: SharedPlace[]): void {
  for (const id of ids) elementById(id).replaceChildren();
}

/** The category to which topics are narrowed: "all", "doctrine". */
export const topicCategory = () => select('qCategory').value.replace(/^cat:/, '') || 'all';

/** Sets the topics' category. What is no category gives `otherwise`. */
export function setTopicCategory(named: string, otherwise = 'all'): void {
  const name = named.toLowerCase().replace(/^cat:/, '');
  const category = CATEGORY_CHOICES.find((choice) => choice === name) ?? otherwise;
  select('qCategory').value = `cat:${category}`;
}

/** Scrolls the content column, since the window itself doesn't scroll. */
export function scrollToTop(): void {
  elementById('main').scrollTo(0, 0);
}
