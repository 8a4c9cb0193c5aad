/**
 * On each Tab press it gathers the visible, enabled stops afresh, lets the browser move the focus
 * while another stop lies ahead, and otherwise sends it round to the first stop or, with Shift,
 * the last.
 */
const STOPS = 'a[href], button, input, select, textarea, summary, iframe, [contenteditable], [tabindex]';

/** Makes the Tab key go round in an element. */
export function keepTabInside(event: KeyboardEvent, element = event.currentTarget as HTMLElement): void {
  if (event.key !== 'Tab') return;
  const stops = [...element.querySelectorAll<HTMLElement>(STOPS)].filter(isStop);
  const focused = document.activeElement;
  const ahead = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING;
  // With the focus outside the element nothing counts as ahead, so the press brings it in.
  const hasStopAhead =
    focused &&
    element.contains(focused) &&
    stops.some((stop) => focused.compareDocumentPosition(stop) & ahead && !isSameChoice(stop, focused));
  if (hasStopAhead) return;
  event.preventDefault();
  stops.at(event.shiftKey ? -1 : 0)?.focus();
}

function isStop(element: HTMLElement): boolean {
  return (
    !element.matches(':disabled, [tabindex="-1"], [contenteditable="false"], [inert], [inert] *') &&
    element.checkVisibility({ visibilityProperty: true })
  );
}

/** Radio buttons of one name are one stop. */
function isSameChoice(one: Element, other: Element): boolean {
  // Radio buttons without a name give null here and stay separate stops.
  const group = (radio: Element) => radio.matches('[type="radio"]') && radio.getAttribute('name');
  return !!group(one) && group(one) === group(other);
}
