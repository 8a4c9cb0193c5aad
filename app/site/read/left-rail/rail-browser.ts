/*
 * Fills the left rail's lists of books and chapters from the reader's state, and turns a choice in
 * either into a jump through reader.goToBook. wireRailBrowser draws the books once and again with
 * each change of the search field. updateRailBrowserActive redraws both lists after a move and
 * hands them to an observer, which scrolls each to its active entry when it comes into sight.
 */
import { bookName } from '../../lib/bible/shown-name';
import { render } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { loadedRows, maxChapter } from '../chapter/loaded-books';
import { element } from '../elements';
import { chapterLabel, numberChoice, showActive, showBooks } from '../navigation/place-choices';
import { reader } from '../page-names';

/** Lists scroll once they are seen: the rail may be closed, and measuring at once would hold up every chapter. */
const onceInSight = new IntersectionObserver((entries) => {
  for (const { target } of entries.filter(({ isIntersecting }) => isIntersecting)) {
    // One scroll for each update is enough: watched any longer, the list would jump back whenever
    // it came into sight again.
    onceInSight.unobserve(target);
    showActive(target as HTMLElement);
  }
});

export function wireRailBrowser(): void {
  element('railBookSearch').addEventListener('input', renderRailBookList);
  renderRailBookList();
}

/** Shows the current place in the left rail's books and chapters. */
export function updateRailBrowserActive(): void {
  renderRailBookList();
  renderRailChapGrid();
  for (const list of [element('railBookList'), element('railChapGrid')]) {
    // An element newly observed is reported even if it is in view already, so an open rail scrolls
    // too.
    onceInSight.observe(list);
  }
}

function renderRailBookList(): void {
  const { value: filter } = element('railBookSearch') as HTMLInputElement;
  const pick = (id: string) => reader.goToBook(id);
  showBooks(element('railBookList'), { filter, current: reader.state.bid, pick });
}

function renderRailChapGrid(): void {
  const { bid, c } = reader.state;
  const rows = loadedRows(bid);
  element('railChapWrap').hidden = !rows;
  element('railChapLabel').textContent = t('reader.nav.chaptersOf', 'Chapters of {book}', {
    book: bookName(bid),
  });
  const pick = (chapter: number) => reader.goToBook(bid, chapter);
  const choice = { last: maxChapter(rows), current: c, label: chapterLabel, pick };
  render(numberChoice(choice), element('railChapGrid'));
}
