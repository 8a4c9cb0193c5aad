import { html, render } from '../../lib/page/page';
import { createDrawer } from '../../lib/ui/overlays/drawer';
import { mapPanelHead } from '../core/map-panel';
import type { AtlasTools } from '../core/page';
import { BUILT_IN_ROWS, toolRowView } from './tool-rows';

export function createToolSheet(): AtlasTools {
  const rows = [...BUILT_IN_ROWS];
  /** Which tools are active, by key; also tools whose row is yet to come. */
  const active = new Map<string, boolean>();
  const button = document.getElementById('btnAtlasToolSheet');
  const sheet = createDrawer({
    id: 'atlasToolSheet',
    className: 'atlas-tool-sheet',
    label: 'Atlas tools',
    side: 'bottom',
    scrim: { className: 'atlas-tools-scrim' },
    onClose: () => button?.setAttribute('aria-expanded', 'false'),
  });

  function draw(): void {
    render(
      html`${mapPanelHead('Tools', sheet.close, { id: 'atlasToolsClose', label: 'Close tools' })}
        <div class="atlas-tools-list atlas-panel-body" role="group" aria-label="Atlas tools list">
          ${rows.map((row) => toolRowView(row, active.get(row.key), press))}
        </div>`,
      sheet.element,
    );
  }

  function open(): void {
    sheet.open();
    button?.setAttribute('aria-expanded', 'true');
    sheet.element.querySelector('button')?.focus();
  }

  function close(returnFocus?: boolean): void {
    if (!sheet.isOpen()) return;
    sheet.close();
    // With the focus back on the Tools button, the Enter that ends a measurement would open the sheet again.
    if (!returnFocus) document.getElementById('map')?.focus({ preventScroll: true });
  }

  /** Closes the sheet first: behind it, a tool's panel couldn't take the focus. */
  function press(id: string): void {
    close();
    const target = document.getElementById(id);
    if (target) target.click();
    else window.Hub?.toast('Tool unavailable');
  }

  if (button) {
    Object.assign(button, { ariaHasPopup: 'dialog', ariaExpanded: 'false' });
    button.setAttribute('aria-controls', 'atlasToolSheet');
    button.addEventListener('click', () => (sheet.isOpen() ? close(true) : open()));
  }
  draw();

  return {
    version: 1,
    mountContainer,
    mount(id, options, onClick) {
      const target = document.getElementById(id) ?? addHiddenButton(id);
      if (onClick) target.addEventListener('click', onClick);
      const { key, icon, label, desc } = options ?? {};
      if (key && !rows.some((row) => row.key === key)) {
        rows.push({ key, id, icon: icon || '•', label: label || id, desc: desc ?? '' });
        draw();
      }
      return target;
    },
    open,
    close,
    setActive(key, on) {
      if (!key) return;
      active.set(key, Boolean(on));
      draw();
    },
  };
}

function mountContainer(): HTMLElement {
  const area = document.querySelector('.atlas-map-wrap') ?? document.body;
  return (
    document.getElementById('atlasToolMounts') ??
    area.appendChild(Object.assign(document.createElement('div'), { id: 'atlasToolMounts' }))
  );
}

/** Only scripts press this button, so neither the Tab key nor a screen reader stops there. */
function addHiddenButton(id: string): HTMLElement {
  const button = Object.assign(document.createElement('button'), {
    type: 'button',
    id,
    className: 'atlas-tool-mount visually-hidden',
    tabIndex: -1,
    ariaHidden: 'true',
  });
  return mountContainer().appendChild(button);
}
