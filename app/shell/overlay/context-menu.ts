/** Elements whose menu offers the browser's tabs and services, also within a text field or a selection. */
const LEADING_OUT = 'a[href], area, img, canvas, video, audio';

/**
 * Keeps the browser's own menu to where it copies, pastes and corrects spelling. The page still gets the click, for a
 * menu of its own.
 */
export function keepMenuToText(event: Event): void {
  const path = event.composedPath().filter((node) => 'matches' in node) as Element[];
  const [target] = path;
  const isText = target && (isTextField(target) || isSelected(target));
  if (!isText || path.some((element) => element.matches(LEADING_OUT))) event.preventDefault();
}

function isTextField(element: Element): boolean {
  return element.matches(':read-write, textarea[readonly], input[readonly]');
}

function isSelected(element: Element): boolean {
  const selection = element.ownerDocument.getSelection();
  return selection !== null && selection.toString() !== '' && selection.containsNode(element, true);
}
