import { isForField } from '../../lib/ui/field-keys';

const STEPS: Record<string, 1 | -1> = { ArrowRight: 1, ArrowLeft: -1 };

/**
 * The arrow keys go from step to step, also while the focus is on the page, which would turn a chapter with them. On the
 * card itself, where each step begins, Enter goes on.
 */
export function watchKeys(overlay: HTMLElement, move: (by: 1 | -1) => void): void {
  const listener = (event: KeyboardEvent) => {
    const isOnTop = window.qvLayers?.layers.at(-1)?.element === overlay;
    if (!isOnTop || event.ctrlKey || event.metaKey || event.altKey || isForField(event)) return;
    const isOnCard = event.target === overlay.querySelector('#zanTourCard');
    const by = event.key === 'Enter' && isOnCard ? 1 : STEPS[event.key];
    if (!by) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    if (!event.repeat) move(by);
  };
  window.addEventListener('keydown', listener, { capture: true });
}
