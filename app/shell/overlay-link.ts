import type { MessageBox } from '../host/shell';
import type { Session } from './browser/pipe';
import type { BoxView, MenuView, OverlayEvent, OverlayState } from './overlay/protocol';

/** The shell's end of the script that draws the menu bar and message boxes over a window's pages. */
export interface Overlay {
  install(page: Session): Promise<unknown>;
  showMenus(menus: MenuView[]): void;
  /** Fulfils with the index of the chosen button. One box shows at a time, the next one after it. */
  ask(box: MessageBox): Promise<number>;
  /** Closing the window answers them all. */
  cancelBoxes(): void;
}

const BINDING = 'quorvelShellEvent';

export function createOverlay(script: string, chooseMenuItem: (id: string) => void): Overlay {
  let menus: MenuView[] = [];
  const boxes: { view: BoxView; answer(button: number): void }[] = [];
  let lastBox = 0;
  let draw = () => {};

  function receive(event: OverlayEvent): void {
    if (event.type === 'menuItem') chooseMenuItem(event.id);
    // A second click on the button may still be on its way when the box has gone.
    if (event.type === 'boxAnswer' && event.id === boxes[0]?.view.id) boxes.shift()?.answer(event.button);
    draw();
  }

  return {
    install(page) {
      page.on('Runtime.bindingCalled', ({ name, payload, executionContextId: contextId }) => {
        if (name !== BINDING) return;
        const event: OverlayEvent = JSON.parse(payload);
        if (event.type === 'ready') {
          draw = () => {
            const state: OverlayState = { menus, box: boxes[0]?.view };
            const expression = `quorvelShell.show(${JSON.stringify(state)})`;
            page.send('Runtime.evaluate', { contextId, expression });
          };
        }
        receive(event);
      });
      const world = 'quorvel-shell';
      return Promise.all([
        page.send('Runtime.addBinding', { name: BINDING, executionContextName: world }),
        page.send('Page.addScriptToEvaluateOnNewDocument', {
          source: script,
          worldName: world,
          runImmediately: true,
        }),
      ]);
    },
    showMenus(next) {
      menus = next;
      draw();
    },
    ask: ({ detail, buttons, defaultButton = 0, cancelButton = buttons.length - 1, ...rest }) =>
      new Promise((answer) => {
        const view = { ...rest, id: ++lastBox, detail, buttons, defaultButton, cancelButton };
        boxes.push({ view, answer });
        draw();
      }),
    cancelBoxes() {
      for (const { view, answer } of boxes.splice(0)) answer(view.cancelButton);
    },
  };
}
