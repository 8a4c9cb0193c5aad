import { after } from '../../lib/basics/timing';
import { addStyle, railsAreDrawers, render } from '../../lib/page/page';
import {
  closeAllFleeting,
  createOverlay,
  focusInside,
  type Layer,
  takeKeysBack,
} from '../../lib/ui/overlays/layers';
import { showOnTop } from '../../lib/ui/overlays/on-top';
import { closeRails } from '../../lib/ui/rails';
import type { TutorialStep, TutorialTrack } from '../core/tracks';
import { cardView, type StepControls } from './card';
import { watchKeys } from './keys';
import { arrowAlong, type Box, cardBeside, isSmall, isUnderCard, ringAround, type Size } from './place';
import css from './step.css';
import { createStillness } from './stillness';
import { bringIntoSight, fieldOf, findTarget, isOnPage, showItsRail, visibleSize } from './target';
import { awaitAction, fieldInUse, leadFrom, whenLeft } from './waiting';

/** What a step has opened on the page takes this long to settle. */
const SETTLES_MS = 180;
/** The page may still be drawing what the step shows. */
const LOOK_EVERY_MS = 300;
const LOOKS_AGAIN = 5;
/** Ring and card also follow what tells nobody that it moves: a rail that slides in, a list that grows. */
const FOLLOW_MS = 300;

export interface StepView {
  /** Shows a step. One that is still on its way to the screen then never gets there. */
  show(track: TutorialTrack, index: number): void;
  close(): void;
}

/** The card of a step, with the ring around what it speaks of. */
export function createStepView(controls: StepControls): StepView {
  const element = document.createElement('div');
  element.className = 'zan-tour-overlay';
  element.dataset.zanTour = '';
  const stillness = createStillness(element);
  const layer = {
    kind: 'modal' as Layer['kind'],
    onScrim: controls.skip,
    show() {
      addStyle('zan-tour-style', css);
      showOnTop(element);
    },
    hide() {
      stillness.end();
      if (railsAreDrawers()) closeRails();
      element.remove();
    },
  };
  const overlay = createOverlay(element, { escape: controls.skip }, layer);
  watchKeys(element, controls.move);
  /** Ends all that belongs to the step before. */
  let turn = new AbortController();

  async function show(track: TutorialTrack, index: number): Promise<void> {
    turn.abort();
    turn = new AbortController();
    const { signal } = turn;
    const step = track.steps[index] as TutorialStep;
    const field = fieldInUse(element);
    if (step.before && !field) await prepare(step.before);
    if (signal.aborted) return;

    const isPageFree = Boolean(step.waitFor || field);
    const isNew = !overlay.isOpen();
    const draw = (isLate = false) =>
      render(cardView({ track, index, isNew, isPageFree, isLate }, controls), element);
    layer.kind = isPageFree ? 'beside' : 'modal';
    overlay.open();
    element.classList.toggle('zan-tour-overlay--interactive', isPageFree);
    stillness.begin(!isPageFree);
    draw();
    partOf(element, 'Ring').classList.remove('show');

    if (field) {
      // Whoever has begun a word finishes it, and nothing moves under their hands.
      follow(() => place(element, step, field), signal);
      whenLeft(field, signal, () => void show(track, index));
      return;
    }
    if (!isPageFree) closeAllFleeting();
    // What the step speaks of may have opened only now.
    takeKeysBack(element);
    focusInside(partOf(element, 'Card'));
    // Left where it was, the card would seem to speak of what the step before has shown.
    if (!isOnPage(step)) place(element, step);
    if (step.waitFor) {
      // Whoever knows the page may act before the ring is there.
      awaitAction(step.waitFor, signal, { done: () => controls.move(1), late: () => draw(true) });
      leadFrom(partOf(element, 'Card'), step.waitFor, signal);
    }
    await targetOf(step, partOf(element, 'Card').getBoundingClientRect(), signal);
    if (!signal.aborted) follow(() => place(element, step), signal);
  }

  return {
    show: (track, index) => void show(track, index),
    close() {
      turn.abort();
      overlay.close();
    },
  };
}

async function prepare(open: () => unknown): Promise<void> {
  try {
    if ((await open()) !== false) await after(SETTLES_MS);
  } catch (error) {
    console.error('A tutorial could not open what it shows:', error);
  }
}

/** Waits for what the step shows, if it shows anything, and brings it into sight. */
async function targetOf(step: TutorialStep, card: Size, signal: AbortSignal): Promise<void> {
  const hasTarget = fieldOf(step, 'highlight') !== false && fieldOf(step, 'selector');
  for (let left = hasTarget ? LOOKS_AGAIN : 0; !signal.aborted; left--) {
    showItsRail(step);
    bringIntoSight(step, card);
    if (left === 0 || findTarget(step)) return;
    await after(LOOK_EVERY_MS);
  }
}

function follow(place: () => void, signal: AbortSignal): void {
  let isDue = false;
  const inNextFrame = () => {
    if (!isDue)
      requestAnimationFrame(() => {
        isDue = false;
        if (!signal.aborted) place();
      });
    isDue = true;
  };
  place();
  window.addEventListener('resize', place, { signal });
  window.addEventListener('scroll', inNextFrame, { capture: true, signal });
  const timer = setInterval(place, FOLLOW_MS);
  signal.addEventListener('abort', () => clearInterval(timer));
}

function place(element: HTMLElement, step: TutorialStep, field?: HTMLElement): void {
  const [ring, card, view] = [partOf(element, 'Ring'), partOf(element, 'Card'), visibleSize()];
  const target = findTarget(step);
  ring.classList.toggle('show', target !== undefined);
  if (target) moveTo(ring, ringAround(target, view));

  const wanted = fieldOf(step, 'placement') ?? 'bottom';
  const size = card.getBoundingClientRect();
  const { placement, ...place } = cardBeside(target, wanted, size, view, field?.getBoundingClientRect());
  const { width, height } = size;
  const isAbove = target && isUnderCard(target, view);
  card.className = `zan-tour-card placement-${isSmall(view) ? wanted : placement} ${isAbove ? 'is-above' : ''}`;
  if (isSmall(view)) card.removeAttribute('style');
  else moveTo(card, place);
  if (target) {
    const arrow = arrowAlong(target, { ...place, width, height }, placement, view);
    card.style.setProperty('--arrow', `${arrow}px`);
  }
}

function moveTo(element: HTMLElement, box: Partial<Box>): void {
  for (const [side, size] of Object.entries(box)) element.style.setProperty(side, `${size}px`);
}

function partOf(element: HTMLElement, name: 'Ring' | 'Card'): HTMLElement {
  return element.querySelector(`#zanTour${name}`) as HTMLElement;
}
