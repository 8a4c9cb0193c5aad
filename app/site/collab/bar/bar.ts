/*
 * Puts the bar into the page and draws it again with the session's events. The listeners are set
 * once, in `createBar`, and stay on after `remove()`, so `unread` and `isCut` keep up while no bar
 * is shown and the next `show()` draws them as they stand.
 */
import { addStyle, render } from '../../lib/page/page';
import type { QvCollab } from '../../shared/collab';
import styles from './bar.css';
import { barView } from './bar-view';

const ID = 'qvCollabBar';

/** The bar below the page's top bar, for as long as there is a session. */
export function createBar(collab: QvCollab) {
  let unread = 0;
  let isCut = false;

  function draw(): void {
    const bar = document.getElementById(ID);
    // Events may come before `show()` or after `remove()`; then there is no element to draw into.
    if (bar) render(barView(collab, unread, isCut), bar);
  }
  for (const event of ['connected', 'disconnected'] as const) {
    collab.on(event, () => {
      isCut = event === 'disconnected';
      draw();
    });
  }
  for (const event of ['presence', 'code_regenerated'] as const) collab.on(event, draw);
  collab.on('panel_unread', (count) => {
    unread = count;
    draw();
  });

  return {
    show(): void {
      if (!document.getElementById(ID)) {
        addStyle('qv-collab-bar-style', styles);
        const bar = document.createElement('div');
        Object.assign(bar, {
          id: ID,
          className: 'qv-collab-bar',
          role: 'region',
          ariaLabel: 'Study session',
        });
        const topBar = document.querySelector('.hub-topbar');
        if (topBar) topBar.after(bar);
        else document.body.prepend(bar);
      }
      // Outside the condition, so that a repeated `show()` adds no second bar but still refreshes
      // the first.
      draw();
    },
    remove: () => document.getElementById(ID)?.remove(),
  };
}
