import { guard } from 'lit-html/directives/guard.js';
import type { Resource } from '../../lib/links/resource';
import { loadScript } from '../../lib/page/load-script';
import { repaint } from '../content';

/** The "⋯" of a card. It is made once, so the card must not be reused for anything else. */
export function actionMenu(resource: () => Resource) {
  return guard([window.QvActions], () => window.QvActions?.trigger(resource));
}

/**
 * Draws the cards' action menus once their script has come: the first cards may be painted before the deferred scripts
 * run.
 */
export function drawActionMenusWhenLoaded(): void {
  loadScript('/shared/actions.js').then(repaint);
}
