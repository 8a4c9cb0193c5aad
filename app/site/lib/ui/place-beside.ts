export interface Distances {
  /** Between the element and its anchor. */
  gap: number;
  /** Between the element and the window's edges. */
  margin: number;
  /** Where the element begins if there is room; without it, where the anchor does. */
  left?: number;
}

/** Puts an element below its anchor, or above it where the window ends; always inside the window. */
export function placeBeside(
  element: HTMLElement,
  anchor: DOMRect,
  { gap, margin, left = anchor.left }: Distances,
): void {
  const { offsetWidth: width, offsetHeight: height } = element;
  const fitsBelow = anchor.bottom + gap + height <= innerHeight - margin;
  const top = fitsBelow ? anchor.bottom + gap : anchor.top - gap - height;
  const fittingLeft = Math.min(left, innerWidth - margin - width);
  element.style.top = `${Math.round(Math.max(top, margin))}px`;
  element.style.left = `${Math.round(Math.max(fittingLeft, margin))}px`;
}
