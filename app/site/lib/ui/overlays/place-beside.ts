export interface Placement {
  /** Between the element and its anchor. */
  gap?: number;
  /** Between the element and the window's edges. */
  margin?: number;
  /** The edge that it shares with its anchor, where there is room. */
  align?: 'start' | 'end';
}

/**
 * Finds the place below an anchor, or above it where the window ends; always inside the window. It is told to the
 * element's styles as `--top` and `--left`, so that they may choose another on a small screen.
 */
export function placeBeside(
  element: HTMLElement,
  anchor: DOMRect,
  { gap = 6, margin = 8, align }: Placement = {},
): void {
  const { offsetWidth: width, offsetHeight: height } = element;
  const fitsBelow = anchor.bottom + gap + height <= innerHeight - margin;
  const top = fitsBelow ? anchor.bottom + gap : anchor.top - gap - height;
  const left = Math.min(align === 'end' ? anchor.right - width : anchor.left, innerWidth - margin - width);
  element.style.setProperty('--top', `${Math.round(Math.max(top, margin))}px`);
  element.style.setProperty('--left', `${Math.round(Math.max(left, margin))}px`);
}
