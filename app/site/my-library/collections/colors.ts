import { html } from '../../lib/page/page';

/** The colours of collections by their names, which are what a collection stores. */
export const COLL_COLORS = new Map([
  ['burgundy', '#7a1f2b'],
  ['blue', '#3b82d4'],
  ['green', '#1e6b3a'],
  ['amber', '#96620a'],
  ['rose', '#9b2157'],
  ['slate', '#3b5268'],
]);

export const USUAL_COLOR = 'burgundy';

export function dotView(color: string) {
  const tone = COLL_COLORS.get(color) ?? COLL_COLORS.get(USUAL_COLOR);
  return html`<span class="hub-dot ml-dot" style="--color: ${tone}"></span>`;
}
