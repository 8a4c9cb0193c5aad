import { citeCopiedVerses } from '../lib/writing/copied-verses';
import { nameCopiedTexts } from '../lib/writing/named-texts';
import { nameCopiedLinks } from '../read/core/copied-links';
import { attach, attachAll, type Resolver, type TriggerOptions, trigger } from './actions/attach';
import { actionsFor } from './actions/catalogue';
import { closeMenu, openMenu } from './actions/menu';

/** One menu for anything that tools hand to each other: open it elsewhere, keep it, copy it, share it. */
export interface QvActions {
  version: 1;
  actionsFor: typeof actionsFor;
  menu: typeof openMenu;
  close: typeof closeMenu;
  /** Opens the menu on a click, a right click or Alt+Enter on the element. Its first binding stays. */
  attach<E extends HTMLElement>(element: E, resolver?: Resolver): E;
  /** Binds every element below the root that names its resource in `data-qv-resource`. */
  attachAll(root?: ParentNode | null): HTMLElement[];
  /** A new "⋯" button for a resource, to be placed by the caller. */
  trigger(resource?: Resolver, options?: TriggerOptions): HTMLButtonElement;
}

declare global {
  interface Window {
    QvActions?: QvActions;
  }
}

window.QvActions ??= { version: 1, actionsFor, menu: openMenu, close: closeMenu, attach, attachAll, trigger };
citeCopiedVerses();
nameCopiedTexts();
nameCopiedLinks();
