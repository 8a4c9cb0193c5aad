import { whenParsed } from '../../lib/page/page';

/**
 * Has an add-on put its box into the reader's study rail: at once, and again whenever the rail has been filled, which
 * may take the box away. Its own changes count too, so an add-on that finds everything in place must leave it so.
 */
export function keepInStudyRail(put: (rail: HTMLElement) => void): void {
  whenParsed(() => {
    const rail = document.getElementById('studyPane');
    if (!rail) return;
    new MutationObserver(() => put(rail)).observe(rail, { childList: true });
    put(rail);
  });
}
