/** Where something stands in a document that `DocRender` has shown. */

const elementOf = (node: Node | null | undefined) => (node instanceof Element ? node : node?.parentElement);

/** The nearest element of the class that holds the node. */
export function selectionAncestorWithClass(
  node: Node | null | undefined,
  className: string,
): HTMLElement | null {
  return elementOf(node)?.closest<HTMLElement>(`.${CSS.escape(className)}`) ?? null;
}

/** Which paragraph of the container holds the node, counted from 1; 1 where none does. */
export function findParagraphIndex(container: Element, node: Node | null | undefined): number {
  const paragraph = elementOf(node)?.closest('p, div');
  if (!paragraph || paragraph === container || !container.contains(paragraph)) return 1;
  return [...container.querySelectorAll('p, div')].indexOf(paragraph) + 1;
}
