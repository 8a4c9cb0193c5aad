/*
 * Drives the overlays in a browser page and checks what a user would notice: where the focus
 * lands, which keys get through, what stays open. The blocks are bundled once, and each test's
 * page runs that bundle twice, as `ui` and `otherUi`, so both copies have to agree through the one
 * stack on the window. Keys that reach the document are written into `seen`, where some tests also
 * put their own results, and `happened` reads it back.
 */
import { buildSync } from 'esbuild';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { asksBeforeLeaving, focusedText, openModule, press } from '../../../../../tools/testing/page';

/**
 * Names the same modules as `files` below. Types come from here and the bundle from there, so a
 * new module belongs in both.
 */
type Blocks = typeof import('./dialog') &
  typeof import('./drawer') &
  typeof import('./menu') &
  typeof import('./notice') &
  typeof import('./popover') &
  typeof import('./questions') &
  typeof import('../tabs') &
  typeof import('../../page/page');

/** Two copies, as two modules of one page carry them. */
declare const ui: Blocks;
declare const otherUi: Blocks;
/** What has happened on the page, in order. */
declare const seen: unknown[];

const files = [
  './dialog',
  './drawer',
  './menu',
  './notice',
  './popover',
  './questions',
  '../tabs',
  '../../page/page',
];
/**
 * The entry exists only as a string that re-exports each file, which puts all blocks under the one
 * global `blocks`. Style sheets come in as text, since `addStyle` is handed their content.
 */
const [bundle] = buildSync({
  stdin: {
    contents: files.map((file) => `export * from '${file}';`).join(''),
    resolveDir: import.meta.dirname,
  },
  bundle: true,
  write: false,
  globalName: 'blocks',
  loader: { '.css': 'text' },
}).outputFiles;

async function openBlocks(): Promise<Page> {
  // This listener sits on the document, one step above the root element where the layers listen,
  // so a key that a layer has stopped leaves no trace in `seen`.
  const page = await openModule([], {
    body: `<link rel="stylesheet" href="/shared/tokens.css">
      <button id="one">One</button> <button id="two">Two</button> <div id="box"></div>
      <script>seen = []; document.addEventListener('keydown', ({ key }) => seen.push('page: ' + key))</script>`,
  });
  // The second run makes its own module state and overwrites `blocks`; the assignment after each
  // run keeps that copy under its own name.
  for (const name of ['ui', 'otherUi'])
    await page.addScriptTag({ content: `${bundle?.text}; ${name} = blocks;` });
  return page;
}

const happened = (page: Page) => page.evaluate(() => seen);

test('Escape closes one thing at a time, whichever module opened it, and the focus walks back', async () => {
  const page = await openBlocks();
  // The drawer is opened without an opener and so takes the focused element for it: this is where
  // the last step back must end.
  await page.focus('#one');
  await page.evaluate(() => {
    const drawer = ui.createDrawer({ label: 'Notes' });
    const more = (event: Event) => ui.toggleMenu(event.target as Element, [{ label: 'Rename', run() {} }]);
    const file = () =>
      otherUi.openDialog({ title: 'Folders', body: ui.html`<button @click=${more}>More</button>` });
    ui.render(ui.html`<button @click=${file}>File</button>`, drawer.element);
    drawer.open();
  });
  await page.getByRole('button', { name: 'File' }).click();
  await page.getByRole('button', { name: 'More' }).click();
  expect(await focusedText(page)).toBe('Rename');
  // One Escape each for the menu, the dialog and the drawer, from the top down.
  for (const next of ['More', 'File', 'One']) {
    await page.keyboard.press('Escape');
    expect(await focusedText(page)).toBe(next);
  }
  expect(await happened(page)).toEqual([]);
  // With the stack empty, the fourth Escape is the first that the page hears.
  await page.keyboard.press('Escape');
  expect(await happened(page)).toEqual(['page: Escape']);
});

test('whoever was writing writes on after a dialog in which they have clicked, and after a menu beside the text', async () => {
  const page = await openBlocks();
  await page.evaluate(() => {
    const more = (event: Event) => {
      // As the reader does after a click.
      document.getElementById('two')?.focus();
      // By now the focus has left the field, so the way back rests on what had it at the
      // pointerdown, which the stack remembers.
      ui.toggleMenu(event.target as Element, [{ label: 'Rename', run() {} }]);
    };
    const fields = ui.html`<input><textarea></textarea><button @click=${more}>More</button>`;
    ui.render(fields, document.getElementById('box') as HTMLElement);
  });
  const fields = await page.locator('#box > :not(button)').all();
  for (const field of fields) {
    await field.focus();
    await page.keyboard.type('Grace');
    await page.evaluate(() => void ui.openDialog({ title: 'Ask', body: 'An answer' }));
    await page.getByText('An answer').last().click();
    await page.keyboard.press('Escape');
    // One "!" is typed after the dialog and one after the menu, so "Grace!!" shows that the caret
    // came back to the end both times.
    await page.keyboard.type('!');
    await press(page, 'More');
    await page.keyboard.press('Escape');
    await page.keyboard.type('!');
    expect(await field.inputValue()).toBe('Grace!!');
  }
});

test('a text that was written goes only after a question, with its dialog or with the page', async () => {
  const page = await openBlocks();
  await page.evaluate(() => {
    ui.openDialog({ title: 'New message', body: ui.html`<textarea autofocus></textarea>` });
  });
  // An empty field is not yet a written text.
  expect(await asksBeforeLeaving(page)).toBe(false);
  await page.keyboard.type('Grace');
  expect(await asksBeforeLeaving(page)).toBe(true);
  // Escape only raises the question here. That the next words land behind "Grace" shows the field
  // got its focus and caret back.
  await page.keyboard.press('Escape');
  await press(page, 'Keep writing');
  await page.keyboard.type(' and truth');
  expect(await page.locator('textarea').inputValue()).toBe('Grace and truth');
  await press(page, 'Close');
  await press(page, 'Discard');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  expect(await asksBeforeLeaving(page)).toBe(false);
});

test('what "Cancel" discards comes back with its dialog, and can be discarded again', async () => {
  const page = await openBlocks();
  await page.evaluate(() => {
    const body = ui.html`<textarea id="message" autofocus></textarea>`;
    ui.openDialog({ title: 'New message', body, foot: [{ label: 'Cancel' }] });
  });
  await page.keyboard.type('Grace');
  // The second round shows that the dialog brought back can itself be cancelled and restored.
  for (const _ of ['once', 'again']) {
    await press(page, 'Cancel');
    await press(page, 'Undo');
    expect(await page.locator('#message').inputValue()).toBe('Grace');
  }
  expect(await asksBeforeLeaving(page)).toBe(true);
});

test('a dialog keeps the keys: from the page, past a disabled last field, and for a field that wants Escape', async () => {
  const page = await openBlocks();
  await page.evaluate(() => {
    const keepEscape = (event: KeyboardEvent) => event.key === 'Escape' && event.preventDefault();
    const body = ui.html`<input autofocus @keydown=${keepEscape}><input disabled>`;
    ui.openDialog({ title: 'Tags', body });
  });
  // Escape is used up by the field and leaves the dialog open, L is kept from the page, and Tab
  // finds only the disabled input ahead, which is no stop, so it goes round to the first.
  for (const key of ['Escape', 'L', 'Tab']) await page.keyboard.press(key);
  expect(await focusedText(page)).toBe('✕');
  expect(await happened(page)).toEqual([]);
});

test('a click beside a dialog closes only the menu that is open in it, and leaves the writer in a text', async () => {
  const page = await openBlocks();
  await page.evaluate(() => {
    const { element } = ui.openDialog({ title: 'Folders' });
    ui.toggleMenu(element.querySelector('h2') as Element, [{ label: 'Rename', run() {} }]);
  });
  // The pointerdown notes the menu as the top layer before closing it. At the click the dialog is
  // on top, the two differ, and so this counts as no click on the scrim. The next click finds the
  // dialog on top both times and closes it.
  await page.mouse.click(5, 5);
  expect([await page.getByRole('menu').count(), await page.getByRole('dialog').count()]).toEqual([0, 1]);
  await page.mouse.click(5, 5);
  expect(await page.getByRole('dialog').count()).toBe(0);

  await page.evaluate(
    () => void ui.openDialog({ title: 'Note', body: ui.html`<textarea autofocus></textarea>` }),
  );
  await page.keyboard.type('Grace');
  await page.mouse.click(5, 5);
  await page.keyboard.type('!');
  expect(await page.locator('textarea').inputValue()).toBe('Grace!');
});

test('one popover takes the place of another, and its own button closes it', async () => {
  const page = await openBlocks();
  await page.evaluate(() => {
    for (const [id, blocks] of Object.entries({ one: ui, two: otherUi })) {
      const popover = blocks.createPopover({ label: id });
      const button = document.getElementById(id);
      button?.addEventListener('click', () => popover.toggle(button));
    }
  });
  const shown = () => page.getByRole('dialog').evaluateAll((all) => all.map((one) => one.ariaLabel));
  await page.click('#one');
  // Enter brings no pointerdown, so it is opening the second popover that has to close the first,
  // though another copy made it.
  await page.locator('#two').press('Enter');
  expect(await shown()).toEqual(['two']);
  // The press must spare the popover whose button it hits; closed already, it would be opened
  // again by the click.
  await page.click('#two');
  expect(await shown()).toEqual([]);
});

test('a double click neither answers the question it raises nor runs an action twice', async () => {
  const page = await openBlocks();
  await page.evaluate(() => {
    document.getElementById('one')?.addEventListener('click', async () => {
      const answer = ui.confirm({ message: 'Delete this note?', ok: 'Delete', danger: true });
      // As if the dialog had opened with its button under the pointer.
      document
        .querySelector<HTMLElement>('.hub-btn-danger')
        ?.setAttribute('style', 'position: fixed; inset: 0');
      seen.push(await answer);
    });
  });
  // The first click raises the question, the second falls on "Delete" and is swallowed, because a
  // layer has come since the series began.
  await page.dblclick('#one');
  expect(await happened(page)).toEqual([]);
  await page.keyboard.press('Enter');
  // With `danger` set, a bare Enter comes back as false.
  expect(await happened(page)).toEqual([false]);

  await page.evaluate(() => {
    // This promise never settles, so the action is still running when the second click and Enter
    // arrive; running it again would add another "sent".
    const send = () => new Promise(() => seen.push('sent'));
    ui.openDialog({ title: 'Share', foot: [{ label: 'Send', action: send }] });
  });
  await page.getByRole('button', { name: 'Send' }).dblclick();
  await page.keyboard.press('Enter');
  expect(await happened(page)).toEqual([false, 'sent']);
});

test('a prompt stays until its answer will do', async () => {
  const page = await openBlocks();
  await page.evaluate(() => {
    const check = (answer: string) => (answer.trim() ? undefined : 'A folder needs a name.');
    ui.prompt({ title: 'Rename', value: 'Sermons', check }).then((answer) => seen.push(answer));
  });
  // One Backspace is enough to empty the field, as the old name starts out selected.
  await page.keyboard.press('Backspace');
  await page.keyboard.press('Enter');
  expect(await page.getByRole('alert').textContent()).toBe('A folder needs a name.');
  await page.keyboard.type('Advent');
  await page.keyboard.press('Enter');
  expect(await happened(page)).toEqual(['Advent']);
  await page.evaluate(() => {
    ui.prompt({ title: 'Rename', value: 'Sermons' }).then((answer) => seen.push(answer));
  });
  await page.keyboard.press('Enter');
  expect(await happened(page), 'what nobody has changed is no wish').toEqual(['Advent', null]);
});

test('a notice can be reached above a dialog, and outlasts it', async () => {
  const page = await openBlocks();
  await page.evaluate(() => {
    ui.openDialog({ title: 'Library' });
    // The notice comes from the other copy, yet has to find this dialog through the shared stack
    // and move into it, or the dialog would make its button inert.
    otherUi.showNotice('Item deleted.', 10_000, { label: 'Undo', run: () => seen.push('undone') });
  });
  await page.getByRole('button', { name: 'Undo' }).click();
  expect(await happened(page)).toEqual(['undone']);
  await page.evaluate(() => otherUi.showNotice('Saved'));
  await page.keyboard.press('Escape');
  // Half a second is well short of the 2400 ms that a plain notice lasts, so it must still stand
  // after its dialog has closed.
  await page.clock.runFor(500);
  expect(await page.getByRole('status').textContent()).toBe('Saved');
});

test('arrow keys choose tabs, and never reach the page', async () => {
  const page = await openBlocks();
  await page.evaluate(() => {
    const tabs = ['Navigate', 'Marks', 'Plans'].map((name) => ({ name, label: name }));
    // Passing itself as `onSelect`, it draws the list anew with the chosen tab.
    const draw = (selected: string) =>
      ui.render(ui.tabList({ tabs, selected, onSelect: draw, label: 'Sections' }), document.body);
    draw('Navigate');
  });
  // Left from the first tab goes round to the last, and Right from there back to the first.
  await page.getByRole('tab', { name: 'Navigate' }).press('ArrowLeft');
  expect(await page.getByRole('tab', { selected: true }).textContent()).toBe('Plans');
  await page.keyboard.press('ArrowRight');
  expect(await focusedText(page)).toBe('Navigate');
  // No layer is open here, so the tab list itself must keep the arrows from the document.
  expect(await happened(page)).toEqual([]);
});
