import { scrollBehavior } from '../../lib/page/page';
import { showRailAround } from '../../lib/ui/rails';
import type { TutorialStep } from '../core/tracks';
import { type Box, boxAround, hasMenuForBar, isSmall, ringLimit, type Size } from './place';

/** A target this near to the window's upper or lower edge is brought into sight. */
const NEAR = 60;
/** In a small window, a tall target begins at this part of its height. */
const HEAD = 0.15;

/** The part of the window that can be seen: a phone's keyboard or a zoom may leave less than the page believes. */
export function visibleSize(): Size {
  const { clientWidth, clientHeight } = document.documentElement;
  const widths = [window.visualViewport?.width, clientWidth, document.body.clientWidth, innerWidth];
  return {
    width: Math.min(...widths.filter((width): width is number => Boolean(width))),
    height: window.visualViewport?.height || clientHeight || innerHeight,
  };
}

/** A step's field, in the form that it has for narrow windows if this is one. */
export function fieldOf<Name extends 'title' | 'body' | 'selector' | 'placement' | 'highlight'>(
  step: TutorialStep,
  name: Name,
): TutorialStep[Name] {
  const mobile = `mobile${name.charAt(0).toUpperCase()}${name.slice(1)}` as keyof TutorialStep;
  const isMobile = hasMenuForBar(visibleSize()) && Object.hasOwn(step, mobile);
  return (isMobile ? step[mobile] : step[name]) as TutorialStep[Name];
}

/** What the step shows, where it stands now. Nothing while it is hidden or beyond the window, as a closed drawer is. */
export function findTarget(step: TutorialStep): Box | undefined {
  const view = visibleSize();
  const isInSight = ({ left, top, right, bottom, width, height }: DOMRect) =>
    width > 0 && height > 0 && right > 0 && left < view.width && bottom > 0 && top < view.height;
  return boxAround(
    matchesOf(step)
      .map((element) => element.getBoundingClientRect())
      .filter(isInSight),
  );
}

/** Opens the drawer in which the target is shut away. */
export function showItsRail(step: TutorialStep): void {
  // My Library, for one, has its rail only for those who are signed in.
  showRailAround(matchesOf(step).find((element) => element.closest('.hub-rail:not([hidden])')));
}

/** Scrolls to the step's target, with room for the card above what is itself too tall for the window. */
export function bringIntoSight(step: TutorialStep, card: Size): void {
  const element = matchOf(selectorsOf(step)[0] ?? '');
  if (!(element instanceof HTMLElement || element instanceof SVGElement)) return;
  const view = visibleSize();
  const { height } = element.getBoundingClientRect();
  if (height === 0 || isWellInSight(element, view)) return;
  if (!isSmall(view) && height <= view.height - 2 * NEAR) {
    element.scrollIntoView({ block: 'center', inline: 'center', behavior: scrollBehavior() });
    return;
  }
  const { scrollMarginTop } = element.style;
  element.style.scrollMarginTop = `${isSmall(view) ? HEAD * view.height : card.height + 2 * NEAR}px`;
  element.scrollIntoView({ block: 'start', inline: 'center', behavior: scrollBehavior() });
  element.style.scrollMarginTop = scrollMarginTop;
}

/** Whether the page has what the step shows, be it shut away or out of sight. */
export const isOnPage = (step: TutorialStep) => matchesOf(step).some(hasSize);

function matchesOf(step: TutorialStep): Element[] {
  return selectorsOf(step)
    .map(matchOf)
    .filter((element) => element !== null);
}

function hasSize(element: Element | null): boolean {
  const { width, height } = element?.getBoundingClientRect() ?? new DOMRect();
  return width > 0 && height > 0;
}

const ownSelectors = (step: TutorialStep) => (fieldOf(step, 'selector') ?? '').split(',');

/** A rail that is shut away has its size, and so has what lies in it. */
const isElsewhere = (step: TutorialStep) =>
  step.instead !== undefined && !ownSelectors(step).map(matchOf).some(hasSize);

/** The markup of a step's text, which also says where to look if that isn't the usual place. */
export function bodyOf(step: TutorialStep): string {
  return [fieldOf(step, 'body'), isElsewhere(step) && step.insteadBody].filter(Boolean).join(' ');
}

function selectorsOf(step: TutorialStep): string[] {
  if (fieldOf(step, 'highlight') === false) return [];
  return step.instead && isElsewhere(step) ? [step.instead] : ownSelectors(step);
}

/** Of many matches, as the verses of a chapter, one that can be seen: the page may have its reasons to stand there. */
function matchOf(selector: string): Element | null {
  try {
    const all = [...document.querySelectorAll(selector)];
    const view = visibleSize();
    return all.find((element) => isWellInSight(element, view)) ?? all[0] ?? null;
  } catch {
    // It is no selector, as the nothing beside a stray comma.
    return null;
  }
}

function isWellInSight(element: Element, view: Size): boolean {
  const { left, right, top, bottom, height } = element.getBoundingClientRect();
  const lowest = isSmall(view) ? ringLimit(view) : view.height - NEAR;
  return height > 0 && top >= NEAR && bottom <= lowest && left >= 0 && right <= view.width;
}
