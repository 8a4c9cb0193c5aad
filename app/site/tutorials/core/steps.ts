import type { TutorialStep } from './tracks';

/** A step that points at something on the page. The place of the card is below it, if nothing else is said. */
export function step(
  title: string,
  selector: string,
  body: string,
  more: Partial<TutorialStep> = {},
): TutorialStep {
  return { title, selector, body, placement: 'bottom', ...more };
}

/** Tells about something as a whole, in the middle of the window. */
export function overview(title: string, selector: string | null, body: string): TutorialStep {
  return { title, selector, body, placement: 'center', highlight: false };
}

/** The last step of a tool's tutorial, which leads on to others. */
export function closing(body: string): TutorialStep {
  return { title: 'You are ready', body, selector: null, highlight: false };
}

/** What stands in a side rail, on whose free side the card has room. */
export const besideRail = { left: 'right', right: 'left' } as const;
