/** Finds the words again that a note belongs to, in a document that `DocRender` has shown, and marks them. */

/** Makes one mark of a note; it gets as many as its words have pieces. */
export type MakeMark = () => HTMLElement;

export interface Span {
  start: number;
  end: number;
}

/**
 * Where the words stand first. A selection has breaks between lines and blocks that the joined text hasn't, so white
 * space is passed over where the words as they are aren't found.
 */
export function findWords(text: string, words: string): Span | undefined {
  const start = text.indexOf(words);
  if (start >= 0) return { start, end: start + words.length };
  const places = [...text.matchAll(/\S/g)].map(({ index }) => index);
  const letters = words.replace(/\s/g, '');
  const first = text.replace(/\s/g, '').indexOf(letters);
  const [from, to] = [places[first], places[first + letters.length - 1]];
  return letters && from !== undefined && to !== undefined ? { start: from, end: to + 1 } : undefined;
}

/** Marks the words in the text of a PDF's page. Its pieces are marked whole: each has its own place on the page. */
export function markInLayer(layer: Element, words: string, makeMark: MakeMark, given?: Span): void {
  const pieces = [...layer.querySelectorAll('span')];
  const found = findWords(pieces.map(({ textContent }) => textContent).join(''), words);
  if (!found) return;
  const { start, end } = given ?? found;
  let place = 0;
  for (const piece of pieces) {
    const from = place;
    place += piece.textContent.length;
    if (place <= start || from >= end) continue;
    const mark = makeMark();
    piece.replaceWith(mark);
    mark.append(piece);
  }
}

/** Marks exactly the words in any other text. */
export function markInText(container: Element, words: string, makeMark: MakeMark): void {
  const walker = document.createTreeWalker(container, NodeFilter.SHOW_TEXT);
  const nodes: Text[] = [];
  while (walker.nextNode()) nodes.push(walker.currentNode as Text);
  const found = findWords(nodes.map(({ data }) => data).join(''), words);
  if (!found) return;
  let place = 0;
  for (const node of nodes) {
    const [from, length] = [place, node.length];
    place += length;
    if (place <= found.start || from >= found.end) continue;
    const marked = node.splitText(Math.max(found.start - from, 0));
    const rest = Math.min(found.end, place) - Math.max(found.start, from);
    if (rest < marked.length) marked.splitText(rest);
    const mark = makeMark();
    marked.replaceWith(mark);
    mark.append(marked);
  }
}

/** Takes marks away and leaves their text as it was. */
export function removeMarks(marks: Iterable<Element>): void {
  for (const mark of [...marks]) {
    const { parentElement } = mark;
    mark.replaceWith(...mark.childNodes);
    parentElement?.normalize();
  }
}
