/*
 * Shows an image that can be zoomed with buttons and dragged with the pointer. The zoom belongs to
 * the opening and the shift to this one display; apply joins both into a single CSS transform.
 * Zoom buttons go through setZoom, and the opening's viewer offers apply as its way to show a
 * changed zoom.
 */
import { html } from '../../../lib/page/page';
import { addressOr, showContent, showUnavailable } from '../content';
import type { Opening } from '../opening';
import { setZoom } from '../zoom';

const STEP = 0.25;

export async function showImage(opening: Opening): Promise<void> {
  const url = await addressOr(opening, 'this image', () => void showImage(opening));
  if (!url) return;
  const shift = { x: 0, y: 0 };
  // Uses image, which is assigned only after the view is drawn, so it must not run before the end
  // of showImage.
  const apply = () => {
    image.style.transform = `translate(${shift.x}px, ${shift.y}px) scale(${opening.zoom})`;
  };
  const reset = () => {
    // Cleared before the zoom is set, so a transform applied from then on has no leftover shift.
    Object.assign(shift, { x: 0, y: 0 });
    setZoom(opening, 1);
  };
  const fail = () =>
    !opening.signal.aborted && showUnavailable(opening, 'This image could not be displayed.');
  const grab = (event: PointerEvent) => {
    event.preventDefault();
    // With the pointer captured, moves keep arriving even when it leaves the stage.
    stage.setPointerCapture(event.pointerId);
    // The grab point less the present shift, so a second drag goes on from the first: grabbed at
    // 100 with a shift of 20, start is 80, and moving to 130 gives a shift of 50.
    const start = { x: event.clientX - shift.x, y: event.clientY - shift.y };
    const move = ({ clientX, clientY }: PointerEvent) => {
      Object.assign(shift, { x: clientX - start.x, y: clientY - start.y });
      apply();
    };
    stage.classList.add('grabbing');
    stage.addEventListener('pointermove', move);
    const drop = () => {
      stage.classList.remove('grabbing');
      stage.removeEventListener('pointermove', move);
    };
    // Capture is lost on release and on cancellation alike, so this one event ends every drag.
    stage.addEventListener('lostpointercapture', drop, { once: true });
  };

  const box = showContent(
    opening,
    html`<div class="jxlr-image">
      <div class="hub-actions" role="toolbar" aria-label="Image controls">
        <button type="button" id="jxlrZoomOut" aria-label="Zoom out" @click=${() => setZoom(opening, opening.zoom - STEP)}>−</button>
        <button type="button" id="jxlrZoomReset" aria-label="Reset zoom" @click=${reset}>Reset</button>
        <button type="button" id="jxlrZoomIn" aria-label="Zoom in" @click=${() => setZoom(opening, opening.zoom + STEP)}>+</button>
      </div>
      <div id="jxlrImageStage" @pointerdown=${grab}>
        <img id="jxlrImage" src=${url} alt=${opening.item.title || 'Image'} draggable="false" @error=${fail}>
      </div>
    </div>`,
  );
  const stage = box.querySelector('#jxlrImageStage') as HTMLElement;
  const image = box.querySelector('#jxlrImage') as HTMLElement;
  opening.viewer = { zoom: apply };
}
