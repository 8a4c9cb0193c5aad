/**
 * The pieces of a page's text stand by themselves, and the browser takes a pointer on the ground between them for one at the
 * page's beginning: a selection would turn round and hold all from there. So the ground is an element that can't be
 * selected, and a selection that comes to it, or begins there, reaches to the piece that is nearest.
 */
export function addBareGround(layer: HTMLElement): void {
  const ground = document.createElement('div');
  ground.className = 'dv-bare-ground';
  layer.prepend(ground);
  let beganHere = false;
  let isExtended = false;
  layer.addEventListener('pointerdown', (event) => {
    isExtended = false;
    const place = event.target === ground && event.button === 0 ? nearestPlace(layer, event) : undefined;
    beganHere = place !== undefined;
    if (place && !event.shiftKey) getSelection()?.collapse(...place);
  });
  layer.addEventListener('pointermove', (event) => {
    const isOver = event.target === ground;
    if (event.buttons !== 1 || !(isOver || beganHere)) return;
    const place = isOver ? nearestPlace(layer, event) : placeInPiece(event);
    if (!place || !getSelection()?.rangeCount) return;
    getSelection()?.extend(...place);
    isExtended = true;
  });
  // Where the first movement leads here, the browser finds the pressed word selected already, and would drag it away.
  layer.addEventListener('dragstart', (event) => isExtended && event.preventDefault());
}

type Place = [node: Node, offset: number];

function placeInPiece({ clientX, clientY }: PointerEvent): Place | undefined {
  const caret = document.caretPositionFromPoint(clientX, clientY);
  return caret ? [caret.offsetNode, caret.offset] : undefined;
}

/** The end that is nearest, of the piece that is nearest in the nearest line. */
function nearestPlace(layer: HTMLElement, { clientX: x, clientY: y }: PointerEvent): Place | undefined {
  let nearest = { down: Number.POSITIVE_INFINITY, across: 0 };
  let place: Place | undefined;
  for (const piece of layer.querySelectorAll('span')) {
    const { left, right, top, bottom } = piece.getBoundingClientRect();
    const [down, across] = [Math.max(top - y, y - bottom, 0), Math.max(left - x, x - right, 0)];
    if (down > nearest.down || (down === nearest.down && across >= nearest.across)) continue;
    nearest = { down, across };
    const isBehind = y > bottom || (y >= top && x > right);
    place = [piece, isBehind ? piece.childNodes.length : 0];
  }
  return place;
}
