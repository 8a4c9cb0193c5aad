import { phrase } from '../../lib/page/translate';
import { addToDock } from '../../lib/ui/dock';
import { summaryOf } from './rules';
import type { SageStore } from './store';

/** Adds the button "Aa" that opens the popover, unless the page has one of its own. */
export function addTrigger(store: SageStore): HTMLButtonElement | undefined {
  if (document.querySelector('.zan-sage-btn, .zan-sage-fab')) return undefined;
  const trigger = document.createElement('button');
  trigger.type = 'button';
  trigger.className = 'zan-sage-btn';
  trigger.textContent = 'Aa';
  trigger.ariaLabel = phrase('Zove Vove display settings');
  trigger.ariaHasPopup = 'dialog';
  trigger.ariaExpanded = 'false';
  trigger.setAttribute('aria-controls', 'zanSagePop');
  place(trigger);

  const draw = () => {
    const { enabled, level } = store.get();
    trigger.title = `Zove Vove: ${enabled ? summaryOf(level) : phrase('off')}`;
    trigger.classList.toggle('on', enabled);
  };
  store.onChange(draw);
  draw();
  return trigger;
}

/** Puts the button into the top bar, before accent and theme; into the split page's controls; or else into the dock. */
function place(trigger: HTMLElement): void {
  const topBar = document.querySelector('.hub-topbar .hub-tb-r');
  const splitControls = location.pathname.startsWith('/split/') && document.querySelector('.split-controls');
  if (topBar) {
    topBar.insertBefore(trigger, topBar.querySelector(':scope > :is(.zan-accent-wrap, #btnTheme)'));
  } else if (splitControls) {
    trigger.classList.add('zan-sage-btn-split');
    splitControls.append(trigger);
  } else {
    trigger.classList.add('zan-sage-fab');
    addToDock('text-size', trigger);
  }
}
