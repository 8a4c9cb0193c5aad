import { scrollBehavior } from '../../lib/page/page';

/**
 * Shows what a question has brought, from its beginning on. That is seen from the top of the column, together with what
 * can be chosen there, but for a low window or large letters. Whoever has gone on to another mode keeps their place.
 */
export function revealResult(result: Element): void {
  const column = result.closest('.hub-content');
  if (!column || !result.checkVisibility()) return;
  const top = result.getBoundingClientRect().top - column.getBoundingClientRect().top + column.scrollTop;
  const behavior = scrollBehavior();
  if (top < column.clientHeight / 2) column.scrollTo({ top: 0, behavior });
  else result.scrollIntoView({ block: 'start', behavior });
}
