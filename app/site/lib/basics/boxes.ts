/** Where something stands, by its edges. */
export type Box = Pick<DOMRect, 'left' | 'right' | 'top' | 'bottom'>;

export function areOverlapping(a: Box, b: Box): boolean {
  return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}
