/*
 * Runs the built overlay script in a real page and plays the shell's part over a debugging
 * session. Each test opens a window with its own page body, sends trusted keys and clicks, and
 * then looks at where the focus is, which items were chosen and which buttons were answered. State
 * goes to the overlay through show, and events come back through the binding. Since the focus is
 * reported with a delay, most checks on it poll.
 */
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { APPLICATION } from '../../../tools/testing/built';
import { openModule } from '../../../tools/testing/page';
import type { Menu } from '../../host/shell';
import { chooseItem, menuView } from '../menu';
import type { BoxView, OverlayEvent, OverlayState } from './protocol';

/**
 * The default and cancel buttons differ, so an answer of 0 or 1 tells which of them a key has hit.
 */
const box: BoxView = {
  id: 7,
  kind: 'info',
  title: 'Update ready',
  message: 'Quorvel <b>2</b> is ready',
  buttons: ['Restart', 'Later'],
  defaultButton: 0,
  cancelButton: 1,
};

/** A page under the overlay, with as much of the shell as the overlay speaks with. */
async function openWindow(body: string) {
  const page = await openModule([], { body });
  const shell = await page.context().newCDPSession(page);
  const chosen: string[] = [];
  const answers: number[] = [];
  const menus = menusFor((label) => chosen.push(label));
  // The platform is fixed, so the shortcuts are the Ctrl ones wherever the tests run.
  const state: OverlayState = { menus: menuView(menus, 'linux') };
  // Stays 0 until the overlay has reported ready, which the wait below relies on.
  let contextId = 0;

  // Evaluates in the overlay's own world, where quorvelShell is defined. The context id is read at
  // each call, because a reload replaces it.
  const show = () =>
    shell.send('Runtime.evaluate', { contextId, expression: `quorvelShell.show(${JSON.stringify(state)})` });

  shell.on('Runtime.bindingCalled', ({ payload, executionContextId }) => {
    const event: OverlayEvent = JSON.parse(payload);
    // Comes anew after each load of the page, so the current state, an open box included, is drawn
    // again after a reload.
    if (event.type === 'ready') {
      contextId = executionContextId;
      show();
    } else if (event.type === 'menuItem') {
      chooseItem(menus, event.id, {
        send: (method, params) => shell.send(method as 'Page.enable', params as undefined),
        // Quitting is only noted, in the same list as the clicked items, so that tests can check
        // the order of both.
        quit: () => chosen.push('Quit'),
      });
    } else {
      // The box stays in the state after its answer, unlike in the shell, so it can be answered
      // again until showBox takes it away.
      answers.push(event.button);
    }
  });
  await shell.send('Page.enable');
  await shell.send('Runtime.enable');
  const worldName = 'quorvel-shell';
  // The binding has to be there before the script runs, as the script reports ready through it at
  // once.
  await shell.send('Runtime.addBinding', { name: 'quorvelShellEvent', executionContextName: worldName });
  const source = readFileSync(`${APPLICATION}/overlay.js`, 'utf8');
  await shell.send('Page.addScriptToEvaluateOnNewDocument', { source, worldName });
  // The script is registered for new documents only, so the page that is already open must load
  // again to get it.
  await page.reload();
  await vi.waitFor(() => expect(contextId, 'the overlay has not started').toBeGreaterThan(0));
  // The call made on ready isn't awaited. Waiting for this one means that the menus have arrived
  // before a test presses its first key.
  await show();

  return {
    page,
    chosen,
    answers,
    async showBox(shown?: BoxView) {
      state.box = shown;
      await show();
    },
    /**
     * What a screen reader would say the focus is on, which sees into the overlay as the user does. It hears of a change
     * a moment later.
     */
    async focus(): Promise<string> {
      const { nodes } = await shell.send('Accessibility.getFullAXTree');
      // More than one node can be marked as focused, so the last one in the tree is taken below.
      const focused = nodes.filter(({ properties }) =>
        properties?.some(({ name, value }) => name === 'focused' && value.value === true),
      );
      return `${focused.at(-1)?.role?.value} ${focused.at(-1)?.name?.value}`;
    },
  };
}

/**
 * Items with a click record their label, while those with a role go through chooseItem to the
 * browser or to quit. An item's id is its two positions, so Delete is '1.4', with the separator
 * counted.
 */
function menusFor(choose: (label: string) => void): Menu[] {
  const item = (label: string, shortcut?: string) => ({ label, shortcut, click: () => choose(label) });
  return [
    { label: 'File', items: [item('Home', 'Ctrl+H'), 'separator', { role: 'quit' }] },
    {
      label: 'Edit',
      items: [{ role: 'undo' }, 'separator', { role: 'cut' }, { role: 'copy' }, { role: 'delete' }],
    },
    { label: 'View', items: [{ role: 'zoomIn' }, { role: 'resetZoom' }] },
    { label: 'Help', items: [item('Updates', 'Ctrl+Shift+U')] },
  ];
}

test('a menu item chosen by keyboard acts where the user was, and the page notices nothing', async () => {
  const { page, focus } = await openWindow('<iframe srcdoc="<input aria-label=Note value=grace>"></iframe>');
  const note = page.frameLocator('iframe').getByLabel('Note');
  // Sets traps for the overlay: a blur would remove the field, and a keydown that reached the
  // frame's document would have its default prevented, so the deletion would not happen.
  await note.evaluate((field: HTMLInputElement) => {
    field.select();
    field.addEventListener('blur', () => field.remove());
    field.ownerDocument.addEventListener('keydown', (event) => event.preventDefault());
  });

  await page.keyboard.press('Alt');
  await expect.poll(focus).toBe('menuitem File');
  // One title starts with E, so its menu opens at the first item.
  await page.keyboard.press('e');
  await expect.poll(focus).toBe('menuitem Undo Ctrl+Z');
  // Delete is the one match in the open menu, so the letter chooses it at once. It has no shortcut
  // and is sent as a bare editing command, which empties the selected text.
  await page.keyboard.press('d');
  await vi.waitFor(async () => expect(await note.inputValue()).toBe(''));
  expect(await note.evaluate((field) => field.matches(':focus'))).toBe(true);
});

test('a click on the title whose menu the pointer has just opened leaves it open', async () => {
  const { page, focus } = await openWindow('<button data-opens-menu>Menu</button>');
  await page.getByRole('button', { name: 'Menu' }).click();
  await expect.poll(focus).toBe('menuitem Home Ctrl+H');
  // Moving onto the Edit title already opens its menu. The click that follows must not count as a
  // second press, which would close it.
  await page.mouse.click(73, 16);
  await expect.poll(focus).toBe('menuitem Undo Ctrl+Z');
  // The first click confirms what the pointer opened. The second has a detail of 2, which keeps it
  // from closing the menu.
  await page.mouse.dblclick(28, 16);
  await expect.poll(focus).toBe('menuitem Home Ctrl+H');
});

test('the page has a button for the menu, which leaves the focus where the user writes', async () => {
  const { page, focus, chosen } = await openWindow(
    '<button data-opens-menu>Menu</button><input aria-label=Note>',
  );
  await page.getByLabel('Note').focus();
  await page.getByRole('button', { name: 'Menu' }).click();
  await expect.poll(focus).toBe('menuitem Home Ctrl+H');
  await page.keyboard.press('Escape');
  await expect.poll(focus).toBe('textbox Note');
  // A click made by a script isn't trusted, so the menu must stay shut.
  await page.evaluate(() => document.querySelector('button')?.click());
  expect([await focus(), chosen]).toEqual(['textbox Note', []]);
});

test('arrow keys walk the menus, and Escape, Alt, F10 and a click elsewhere leave them', async () => {
  const { page, focus, chosen } = await openWindow('<button autofocus>Amen</button>');
  // The browser gives it the focus with the page's first frame, which a busy machine draws after the page has loaded.
  await expect.poll(focus).toBe('button Amen');
  // Left from File wraps round to Help, and Down from Home skips the separator to reach Quit. C
  // goes to Cut and then to Copy, as two labels start with it. Alt with another key is not Alt
  // alone, and AltGraph is a different key, so neither opens the bar.
  const steps = [
    ['F10', 'menuitem File'],
    ['ArrowLeft', 'menuitem Help'],
    ['ArrowRight', 'menuitem File'],
    ['ArrowDown', 'menuitem Home Ctrl+H'],
    ['ArrowDown', 'menuitem Quit Ctrl+Q'],
    ['ArrowRight', 'menuitem Undo Ctrl+Z'],
    ['c', 'menuitem Cut Ctrl+X'],
    ['c', 'menuitem Copy Ctrl+C'],
    ['End', 'menuitem Delete'],
    ['Escape', 'button Amen'],
    ['F10', 'menuitem File'],
    ['F10', 'button Amen'],
    ['Alt', 'menuitem File'],
    ['Alt', 'button Amen'],
    ['Alt+x', 'button Amen'],
    ['AltGraph', 'button Amen'],
  ] as const;
  for (const [key, place] of steps) {
    await page.keyboard.press(key);
    await expect.poll(focus, { message: key }).toBe(place);
  }
  await page.keyboard.press('F10');
  // Lands beside the menus, on the layer that closes them.
  await page.mouse.click(300, 300);
  await expect.poll(focus).toBe('button Amen');
  expect(chosen).toEqual([]);
});

test('each shortcut goes to the menu, the browser or the page, from a frame too', async () => {
  // Notes each single-character key and F1 in one list on the top window, which the frame shares.
  // The mark "kept" means that the overlay had prevented the default before the page saw the key.
  // The page then prevents it too, so that Ctrl+R, for one, doesn't reload the test.
  const log = `<script>
    addEventListener('keydown', (event) => {
      if (event.key.length > 1 && event.key !== 'F1') return;
      (top.seen ??= []).push(event.key + (event.defaultPrevented ? ' kept' : ''));
      event.preventDefault();
    });
  </script>`;
  const { page, chosen } = await openWindow(`${log}<iframe srcdoc="${log}<input>"></iframe>`);
  for (const place of [page.locator('body'), page.frameLocator('iframe').locator('input')]) {
    await place.focus();
    for (const keys of ['h', 'Shift+U', 'q', 'n', 't', 'Shift+N', 's', 'k', 'f', 'r']) {
      await page.keyboard.press(`Control+${keys}`);
    }
    await page.keyboard.press('F1');
    const seen = await page.evaluate(() => (globalThis as unknown as { seen: string[] }).seen.splice(0));
    // The first three shortcuts are missing because the menu took them. K, F and R arrive
    // unmarked, as the overlay leaves them to the page and the browser.
    expect(seen).toEqual(['n kept', 't kept', 'N kept', 's kept', 'k', 'f', 'r', 'F1 kept']);
    // Both lists are emptied as they are read, so the round in the frame starts afresh.
    expect(chosen.splice(0)).toEqual(['Home', 'Updates', 'Quit']);
  }
});

test('a message box stays until it is answered, whatever the page does', async () => {
  // The page is as hostile to the box as it can be by accident: its styles hide the elements a box
  // is made of, and its key listener stops all others that come after it.
  const { page, focus, answers, showBox } = await openWindow(`
    <style>div, dialog, button { display: none !important }</style>
    <input aria-label="Note">
    <dialog><input></dialog>
    <script>addEventListener('keydown', (event) => event.stopImmediatePropagation(), true)</script>`);
  await showBox(box);
  await page.reload();
  await expect.poll(focus).toBe('button Restart');

  // Removes whatever element is last under the root. The box must still take the next key.
  await page.evaluate(() => document.documentElement.lastElementChild?.remove());
  await page.keyboard.press('Tab');
  await expect.poll(focus).toBe('button Later');
  // A modal dialog makes the rest of the page inert, yet the focus has to stay on the box.
  await page.evaluate(() => document.querySelector('dialog')?.showModal());
  await expect.poll(focus).toBe('button Later');
  await page.keyboard.press('Enter');
  await page.keyboard.press('Escape');
  // Enter answers with the focused button, Later, and Escape with the cancel button, which is also
  // 1.
  await vi.waitFor(() => expect(answers).toEqual([1, 1]));
});

test('Enter answers a message box also where an input method has taken the key’s name', async () => {
  const { page, answers, showBox } = await openWindow('');
  await showBox(box);
  const keyboard = await page.context().newCDPSession(page);
  // Only the code still says Enter here, so the overlay cannot go by the key's name.
  const enter = { key: 'Process', code: 'Enter', windowsVirtualKeyCode: 229 };
  await keyboard.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...enter });
  await vi.waitFor(() => expect(answers).toEqual([0]));
});

test('whoever is typing when a message box comes up doesn’t answer it by that', async () => {
  const { page, focus, answers, showBox } = await openWindow('<input aria-label="Note">');
  await page.getByLabel('Note').focus();
  await page.keyboard.type('In the ');
  await showBox(box);
  // The space and the line break would each press the focused button. They come within a second of
  // the last key, and every key swallowed in that time starts the second again.
  await page.keyboard.type('beginning \n');
  await expect.poll(focus).toBe('button Restart');
  expect(answers).toEqual([]);

  await showBox(undefined);
  await page.keyboard.type('end');
  // What was typed while the box showed is lost to the field, and the caret is where it was.
  expect(await page.getByLabel('Note').inputValue()).toBe('In the end');
});

test("the browser's right-click menu opens on text fields and selections alone", async () => {
  const { page } = await openWindow(`
    <p id="plain">In the beginning</p>
    <p id="selected">God created <a id="link" href="/read/">the heaven</a></p>
    <p id="stopping" oncontextmenu="event.stopPropagation()">and the earth</p>
    <input id="field"> <input id="shown" readonly value="ABC123"> <input id="box" type="checkbox">
    <div contenteditable><b id="rich">Let there be light</b></div>
    <iframe srcdoc="<p id='framed'>And there was light</p><textarea id='framedField'></textarea>"></iframe>`);
  const opening = await page.evaluate(() => {
    // The selection covers the link as well, which shows that being a link outweighs being
    // selected.
    getSelection()?.selectAllChildren(document.getElementById('selected') as Element);
    // A query doesn't look into frames, so the frame's document is searched separately.
    const elements = [document, frames[0]?.document].flatMap((each) => [
      ...(each?.querySelectorAll('body [id]') ?? []),
    ]);
    const rightClick = () => new MouseEvent('contextmenu', { bubbles: true, cancelable: true });
    // dispatchEvent returns false once a listener has prevented the default, so the elements that
    // remain are those where the browser's menu would open.
    return elements.filter((element) => element.dispatchEvent(rightClick())).map(({ id }) => id);
  });
  // The paragraph that stops the event is missing all the same, since the overlay listens on the
  // window in the capture phase, before the event gets there. The checkbox is an input but holds
  // no text to edit.
  expect(opening).toEqual(['selected', 'field', 'shown', 'rich', 'framedField']);
});
