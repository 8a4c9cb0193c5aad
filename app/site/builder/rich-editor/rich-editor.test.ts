import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import {
  compose,
  copy,
  firstNotes,
  keys,
  notesSketch,
  openBuilder,
  paste,
  savedDocs,
  sketch,
  written,
} from '../../../../tools/testing/builder';
import { paragraph, verseParagraph, withBlocks } from '../core/rich-text/tree';

const open = () => openBuilder([{ sections: [{ kind: 'intro' }, { id: 'second', notes: 'other' }] }]);
const press = (page: Page, title: string) => page.getByTitle(title).first().click();
const addVerse = (page: Page) =>
  page.evaluate(() =>
    window.BX_RichEditor?.insertVerseChip(
      document.querySelector<HTMLElement>('.bx-notes-rich')?._editor,
      'V<1>',
      'text',
    ),
  );

/** A new editor with these notes, and the caret at their end. */
async function begin(page: Page, notes = ''): Promise<void> {
  await page.evaluate((value) => {
    const section = window.BX_App?.doc()?.sections[0];
    for (const next of ['…', value]) {
      if (section) section.notes = next;
      window.BX_App?.rerenderEditor();
    }
    getSelection()?.removeAllRanges();
    const end = Number.POSITIVE_INFINITY;
    document.querySelector<HTMLElement>('.bx-notes-rich')?._editor?.focus({ anchor: end, focus: end });
  }, notes);
}

/**
 * A step is keys, "@" and the title of a button, VERSE, or what is pasted: markup, with "¶" where its last line's end has come along, or a
 * text after a quotation mark.
 */
async function play(page: Page, steps: string[]): Promise<void> {
  for (const step of steps) {
    if (step === 'VERSE') await addVerse(page);
    else if (/^<.*¶$/.test(step)) await paste(page, step.slice(0, -1), 'text/html', '…\n');
    else if (step.startsWith('<')) await paste(page, step);
    else if (step.startsWith('"')) await paste(page, step.slice(1), 'text/plain');
    else if (step.startsWith('@')) await press(page, step.slice(1));
    else await keys(page, step);
  }
}

/** Each case is its steps and what is stored after them. All share a page, which is dear. */
async function check(cases: [steps: string[], stored: string][]): Promise<void> {
  const page = await open();
  for (const [steps, stored] of cases) {
    await begin(page);
    await play(page, steps);
    expect.soft(await notesSketch(page), steps.join(' ')).toBe(stored);
  }
}

test('formatting is stored, and after a reload one types on where one was', async () => {
  const page = await open();
  await firstNotes(page).click();
  await keys(page, 'Grace and truth{Home}{Shift+ArrowRight*5}{Control+b}');
  expect(await page.getByTitle('Bold').first().getAttribute('class')).toContain('is-active');
  expect(sketch((await savedDocs(page))[0]?.sections[0]?.notes)).toBe('p([bold:Grace] and truth)');
  await page.reload();
  expect(await firstNotes(page).locator('strong').textContent()).toBe('Grace');
  expect(await page.locator('.bx-outline-item small').first().textContent()).toBe('Intro · 3 words');
  await keys(page, ',');
  expect(await notesSketch(page)).toBe('p([bold:Grace,] and truth)');
});

test('the toolbar shows the list that a line has its sign from', async () => {
  const page = await open();
  await begin(page);
  const active = page.locator('.bx-rich-toolbar .is-active');
  for (const [step, sign] of [
    ['1. one{Enter}{Tab}two', '1.'],
    ['@Bullet list', '•'],
    ['{ArrowUp}', '1.'],
  ] as const) {
    await play(page, [step]);
    await expect.poll(() => active.allInnerTexts()).toEqual([sign]);
  }
});

test('marks, headings and lists', () =>
  check([
    [['a{Control+i}b{Control+u}c{Control+i}{Control+u}d'], 'p(a[italic:b][italic+underline:c]d)'],
    [['ab{Shift+Home}', '@Bold', '@Italic', '@Bold'], 'p([italic:ab])'],
    [['a', '@Heading 2', 'b{Enter}c'], 'h2(ab) p(c)'],
    [['a', '@Heading 2', '@Heading 3', '{Shift+Home}{Control+b}'], 'h3([bold:a])'],
    [['a', '@Heading 2', '@Heading 2'], 'p(a)'],
    [['a', '@Heading 2', '{Enter}b{Home}{Backspace}'], 'h2(ab)'],
    [
      ['1.', '{Tab}a{Enter}2.{Tab}b{Enter*2}-{Tab}c{Enter}{Tab}d'],
      'ol(li(p(a))li(p(b))) ul(li(p(c)ul(li(p(d)))))',
    ],
    [
      ['@Bullet list', 'a{Control+b}b{Control+b}c{Enter}d{Enter}{Enter}e'],
      'ul(li(p(a[bold:b]c))li(p(d))) p(e)',
    ],
    [['a', '@Bullet list', '{Enter}b', '@Ordered list', 'c'], 'ol(li(p(a))li(p(bc)))'],
    [['a{Enter}b', '@Ordered list', '{ArrowUp}', '@Ordered list'], 'ol(li(p(a))li(p(b)))'],
    [['a{Enter}b{Enter}c{Control+a}', '@Bullet list'], 'ul(li(p(a))li(p(b))li(p(c)))'],
    [['{Control+i}a{Control+i} {Control+b}b{Backspace*2}c'], 'p([italic:a]c)'],
    [['a {Control+b}x{Backspace}b{Control+b}, c'], 'p(a [bold:b], c)'],
    [['a {Control+i}xy{Control+Backspace}b{Control+i}c'], 'p(a [italic:b]c)'],
    [['a big dog{Control+ArrowLeft*2}{Control+Delete}'], 'p(a dog)'],
    [['a{Enter}b{Enter}{Control+a}{End}c'], 'p(a) p(b) p(c)'],
    [['a big dog{Control+ArrowLeft}{ArrowLeft}{Control+Backspace}old'], 'p(a old dog)'],
    [['in the dog{Control+ArrowLeft}{ArrowLeft}{Control+Backspace}{Control+Shift+ArrowLeft}by'], 'p(by dog)'],
    [['in the dog.{ArrowLeft}{Control+Backspace}{Delete}cat!'], 'p(in the cat!)'],
    [['in the dog.{ArrowLeft}{Control+Backspace}cat{Control+z}fox'], 'p(in the fox.)'],
    [['{Control+b}a{Control+b}x{Backspace}b'], 'p([bold:a]b)'],
    [['{Control+b}ax{Control+b}{Backspace}b'], 'p([bold:ab])'],
    [['<p>a</p><hr><ul><li>b</li></ul>', '{Home}{ArrowUp}c'], 'p(a) horizontalRule() p(c) ul(li(p(b)))'],
    [['a{Enter}b{Enter}c{Shift+ArrowUp}', '@Heading 2'], 'p(a) h2(b) h2(c)'],
    // where these keys move paragraphs elsewhere, they select none here that the next letter would replace
    [['a{Enter}b{Alt+Shift+ArrowUp}c'], 'p(a) p(bc)'],
    [['@Bullet list', 'a{Enter}b{Enter}c{ArrowUp}', '@Heading 2'], 'ul(li(p(a))) h2(b) ul(li(p(c)))'],
    [['a{Shift+Home}{Control+Shift+h}{End}{Enter}b'], 'p([#FFF176:a]) p(b)'],
    [['a{Shift+Enter}b{Shift+Enter}'], 'p(a/b/)'],
    [['a  b {Control+a}{Delete}'], 'p()'],
    [['<blockquote>q</blockquote>', '{Enter}{Enter}a'], 'quote(p(q)) p(a)'],
    [
      ['<blockquote><p>a</p><p>b</p><p>c</p></blockquote>', '{ArrowUp}', '@Ordered list', '!'],
      'quote(p(a)ol(li(p(b!)))p(c))',
    ],
    [['See ', '"https://quorvel.example/read/?ref=John%203%3A16', ' a'], 'p(See [link:John 3:16] a)'],
    [['<ul><li><p>a</p><p>b</p></li></ul>', '{ArrowUp}{Enter}c'], 'ul(li(p(a))li(p(c)p(b)))'],
    [['a{Shift+Enter}b{Home}', '<p>c</p><p>d</p>'], 'p(a/c) p(d) p(b)'],
  ]));

test('deleting the end of a line takes nothing else away', () =>
  check([
    [['a{Enter}b{ArrowUp}{End}{Shift+Enter}{Delete}!'], 'p(a/!b)'],
    [['a{Shift+Enter}{Enter}b{Home}{Backspace}!'], 'p(a/!b)'],
    [['a{Shift+Enter}b{Enter}cd{ArrowLeft}{Shift+ArrowUp}{Shift+Home}x'], 'p(a/xd)'],
    [['a{Shift+Enter}b{Enter}cd{ArrowLeft}{Shift+ArrowUp}{Shift+Home}x{Control+z}'], 'p(a/b) p(cd)'],
    [['{Enter}a', '@Heading 2', '{Home}{Backspace}'], 'h2(a)'],
    [
      ['<p>a</p><ul><li>b<ul><li>c</li></ul></li></ul>', '{ArrowUp}{Home}{Backspace}'],
      'p(a) p(b) ul(ul(li(p(c))))',
    ],
    [['<p>a</p><blockquote>b</blockquote>', '{Control+a}{Delete}c'], 'p(c)'],
    [['- a{Enter}b{Tab}{Control+Home}{Backspace}!'], 'p(!a) ul(ul(li(p(b))))'],
    [['a', '@Heading 2', '{Home}{Backspace*2}!{Control+z*2}'], 'h2(a)'],
    [['<pre>a</pre><hr>', '{Shift+ArrowUp}b'], 'codeBlock(a) horizontalRule() p(b)'],
    [['<p>a</p><hr><p>b</p>', '{Home}{ArrowUp}{Shift+ArrowUp}c'], 'p(c) horizontalRule() p(b)'],
    [['<p>a</p><hr><p>b</p>', '{Home}{ArrowUp}{Shift+ArrowDown}c'], 'p(a) p(c) p(b)'],
  ]));

test('a list is typed as in a word processor, and Tab moves its items', () =>
  check([
    [['- a{Enter}b'], 'ul(li(p(a))li(p(b)))'],
    [['1. a'], 'ol(li(p(a)))'],
    [['1. a{Enter}{Backspace}why{Enter*2}b'], 'ol(li(p(a)p(why))li(p(b)))'],
    [['a{Home}- '], 'ul(li(p(a)))'],
    [['1. a{Enter*2}why{Enter}2. b{Control+Home}{Backspace}1. '], 'ol(li(p(a))) p(why) ol2(li(p(b)))'],
    [['a - b{Enter}-c'], 'p(a - b) p(-c)'],
    [['- {Control+z}a'], 'p(- a)'],
    [['a{Enter}{Tab}{Shift+Tab*2}So b'], 'p(a) p(So b)'],
    [['- a{Enter}b{Tab}!{Enter}c'], 'ul(li(p(a)ul(li(p(b!))li(p(c)))))'],
    [['- a{Enter}b{Tab}{ArrowUp}{End}{Enter}c'], 'ul(li(p(a))li(p(c)ul(li(p(b)))))'],
    [['- a{Enter}b{Tab}{ArrowUp}{End}', '"c\nd'], 'ul(li(p(a c))li(p(d)ul(li(p(b)))))'],
    [['<ul><li>a<ul><li>b</li></ul><p>c</p></li></ul>', '{ArrowUp}{Shift+Tab}'], 'ul(li(p(a))li(p(b)p(c)))'],
    [['- a{Enter}b{Enter}c{ArrowUp}{Tab}{Shift+Tab}!'], 'ul(li(p(a))li(p(b!))li(p(c)))'],
    [['1. a{Enter*2}- b{Tab}{Shift+Tab}!'], 'ol(li(p(a))) ul(li(p(b!)))'],
    // whole lines are selected as such, however far in they are
    [['- a{Enter}b{Enter*2}So be it.{ArrowUp}{Home}{Shift+ArrowDown}{Delete}'], 'ul(li(p(a))) p(So be it.)'],
    [['a{Enter*2}So be it.{ArrowUp}{Home}{Shift+ArrowDown}{Delete}'], 'p(a) p(So be it.)'],
    [['- a{Enter}b{Enter*2}So be it.{ArrowUp*2}{Home}{Shift+ArrowDown*2}{Delete}'], 'p(So be it.)'],
    [['- a{Enter*3}So be it.{ArrowUp*2}{Home}{Shift+ArrowDown*2}{Delete}'], 'p(So be it.)'],
    [['ab{Enter*2}So be it.{ArrowUp*2}{Home}{ArrowRight}{Shift+ArrowDown*2}{Delete}'], 'p(ao be it.)'],
    [['So be it.{Enter}- a{Enter}b{Home}{Shift+ArrowUp*2}{Delete}'], 'ul(li(p(b)))'],
    [['So be it.{Enter}- a{Enter}b{Home}{Shift+ArrowDown}x'], 'p(So be it.) ul(li(p(a))li(p(x)))'],
    [['- a{Enter}b{Enter}c{ArrowUp}{Shift+ArrowDown}{Tab}{Control+z}'], 'ul(li(p(a))li(p(b))li(p(c)))'],
  ]));

test('a verse is a paragraph of its own, and takes no word away', () =>
  check([
    [['Hello', 'VERSE', 'a'], 'p(Hello) verse(V<1> — text) p(a)'],
    [['ab{ArrowLeft}', 'VERSE', 'c'], 'p(ab) verse(V<1> — text) p(c)'],
    [['ab{Shift+Home}', 'VERSE', 'c'], 'p(ab) verse(V<1> — text) p(c)'],
    [['ab{Shift+Home}', 'VERSE', '{Control+z}c'], 'p(c)'],
    [['VERSE', '{ArrowLeft*2}', 'VERSE'], 'verse(V<1> — text) verse(V<1> — text) p()'],
    [['a{Enter}b{ArrowUp}{Tab}', 'VERSE'], 'p(a\t) verse(V<1> — text) p(b)'],
    [['Hello', 'VERSE', '{Control+z}!'], 'p(Hello!)'],
    [['a{Enter}next one{ArrowUp}', 'VERSE', '{ArrowDown}!'], 'p(a) verse(V<1> — text) p(!next one)'],
    [['Hello', 'VERSE', '{ArrowUp}{Home}abc{Backspace*3}'], 'p(Hello) verse(V<1> — text) p()'],
    [['VERSE', '{ArrowUp}', '@Bullet list', 'a'], 'ul(li(p(a))) verse(V<1> — text) p()'],
    [['VERSE', '{ArrowUp}{ArrowRight}', '@Bullet list'], 'ul(li(p(V<1> — text))) p()'],
  ]));

test('the space that has gone with a word comes back with the next one, also behind an undo and where one has been elsewhere', () =>
  check(
    ['x{Control+z}', '{ArrowLeft}{ArrowRight}'].map((keys): [string[], string] => [
      [`a big dog{Home}{ArrowRight*2}{Shift+ArrowRight*3}{Delete}${keys}old`],
      'p(a old dog)',
    ]),
  ));

test('what is pasted is reduced to what the tree knows, with all its words', () =>
  check([
    [['ad{ArrowLeft}', '<div><p>b</p>\n  <p>c</p></div>', '!'], 'p(ab) p(c!) p(d)'],
    [
      [
        '<table><tr><td>a</td><td> <p><a href="x">b</a> <b>c</b></p></td></tr><tr><td></td><td>d</td></tr></table>',
      ],
      'p(a | b [bold:c]) p(d)',
    ],
    [['<table><tr><td>a</td><td><p>b</p><p>c</p></td></tr></table>'], 'p(a) p(b) p(c)'],
    // nobody goes on with a table's row
    [
      ['a{Enter}{Enter}b{ArrowUp}', '<h2>c</h2><table><tr><td><b>d</b></td><td>e</td></tr></table>', 'So.'],
      'p(a) h2(c) p([bold:d] | e) p(So.) p(b)',
    ],
    [['<p>John 3<sup>16</sup> the 2<sup>nd</sup></p>'], 'p(John 3¹⁶ the 2nd)'],
    [
      [
        '<span style="vertical-align:baseline">3</span><span style="font-size:0.6em;vertical-align:super">16</span>',
      ],
      'p(3¹⁶)',
    ],
    [
      ['<b style="font-weight:normal"><p><span style="font-weight:700">a</span>\n b</p></b>'],
      'p([bold:a] b)',
    ],
    [['<p><strike>a</strike><mark data-color="red;top:0">b</mark></p>'], 'p([strike:a][#FFF176:b])'],
    [
      ['<style>p{}</style><script>throw 1</script><img src=x onerror="throw 1"><p class="hub-toast">a</p>'],
      'p(a)',
    ],
    [['<ul><li>a <b>b</b> c</li><ul><li>d</li></ul></ul>'], 'ul(li(p(a [bold:b] c)ul(li(p(d)))))'],
    [['<ul><ul><li>a</li></ul></ul>'], 'ul(li(p(a)))'],
    [['<ul><li>x</li></ul>', '{Enter}', '<ul><ul><li>a</li></ul></ul>'], 'ul(li(p(x))li(p(a)))'],
    [['<pre>a\n b</pre><hr>', 'c'], 'codeBlock(a\n b) horizontalRule() p(c)'],
    [['@Bullet list', 'a', '"b\r\n<d>', '!'], 'ul(li(p(a b))li(p(<d>!)))'],
    [['"a\r\n\r\nb\n\nc', '!'], 'p(a) p(b) p(c!)'],
    [['"a\n\n- b\n- c\n\nd', '!'], 'p(a) ul(li(p(b))li(p(c))) p(d!)'],
    [['"- b\n- c\n', '!'], 'ul(li(p(b))li(p(c))) p(!)'],
    [['"a\n- b\n- c\n\nd\n', '!'], 'p(a) ul(li(p(b))li(p(c))) p(d) p(!)'],
    [['<div>a<br>* b<br>* c</div>', '!'], 'p(a) ul(li(p(b))li(p(c!)))'],
    // typed lines are paragraphs, as in their plain text
    [
      [
        '<span style="white-space: pre-wrap">a\nb <b>c</b>\n\nd\n</span><br class="Apple-interchange-newline">',
        '!',
      ],
      'p(a) p(b [bold:c]) p(d) p(!)',
    ],
    [['<p style="white-space: pre-line">a\n b</p>'], 'p(a) p(b)'],
    [['a{Enter}', '@Ordered list', '"1. b\n2. c', '!'], 'p(a) ol(li(p(b))li(p(c!)))'],
    [['"a\nb\n\nRefrain\n\nc\nd', '!'], 'p(a) p(b) p() p(Refrain) p() p(c) p(d!)'],
    [['abc{Shift+ArrowLeft*2}', '<i>x</i>', '{Control+z}!'], 'p(a!)'],
    [['ab{Control+a}', '<img src="x">'], 'p(ab)'],
    [['ab{Home}', '<h2>h</h2><p>x</p>'], 'h2(h) p(x) p(ab)'],
    [['ab{Home}', '<h1>h</h1><h2>i</h2><p>x</p>'], 'h2(h) h3(i) p(x) p(ab)'],
    [['ab{Home}', '<p>x</p><span>y</span>'], 'p(x) p(y ab)'],
    [
      ['1. a{Enter*2}why{Enter}2. b{ArrowUp}{End}', '<ol><li>x</li></ol><p>y</p>'],
      'ol(li(p(a))) p(why) ol2(li(p(x))) p(y) ol3(li(p(b)))',
    ],
    [
      ['{Control+b}a{Control+b}', '"b', '{Control+i}', '"c', '<u>d</u>'],
      'p([bold:a]b[italic:c][underline:d])',
    ],
    [['<p>a</p><br class="Apple-interchange-newline">', '!'], 'p(a!)'],
    // one line joins a sentence, whatever it was
    ...['<h2>b</h2>', '<ul><li>b</li></ul>¶', '<pre>b</pre>', '<blockquote>b</blockquote>', '"## b'].map(
      (line): [string[], string] => [['a c{ArrowLeft}', line, '!'], 'p(a b! c)'],
    ),
    [['a c{ArrowLeft}', '<h2>b<br>d</h2>'], 'p(a ) h2(b/d) p(c)'],
    [['<span style="text-decoration: underline dotted">John 3:16</span>'], 'p(John 3:16)'],
    [['<span style="text-decoration: underline; cursor: help">John 3:16</span>'], 'p(John 3:16)'],
    [
      [
        '<div><button class="bk">John 3:16</button><button>＋ Notebook</button></div><p>For <mark class="hub-found">God</mark></p>',
      ],
      'p(John 3:16) p(For God)',
    ],
    [
      [
        '<button class="hub-chip">Romans 1:6</button><span style="display: inline-flex"><a>2 Corinthians 4:15</a><button>⋯</button></span>',
      ],
      'p(Romans 1:6; 2 Corinthians 4:15)',
    ],
    [
      [
        '<p>Repent</p><div class="hub-chips"><span aria-hidden="true">⬥</span><span class="refchip">Repentance</span></div>',
      ],
      'p(Repent) p(Repentance)',
    ],
    [
      [
        '<blockquote><strong>John 11:35</strong> — Jesus wept.</blockquote><blockquote>John says — so</blockquote>',
      ],
      'verse([bold:John 11:35] — Jesus wept.) quote(p(John says — so))',
    ],
    [
      [
        '<h3>Psalms 23:1-2</h3><p><span data-passage="Psalms 23:1">The LORD</span> [2] <span data-passage="Psalms 23:2">He maketh me</span></p><p>So</p>',
      ],
      'verse(Psalms 23:1-2 — The LORD [2] He maketh me) p(So)',
    ],
    [
      [
        '<p style="display: flex"><span class="hub-chip">Joel 2:28</span><span class="hub-chip">Acts 2</span></p>',
      ],
      'p(Joel 2:28; Acts 2)',
    ],
    [['<i>from</i> <button style="font-weight: 600">G25</button> (agapao)'], 'p([italic:from] G25 (agapao))'],
    [
      [
        '<h2 style="display: flex"><span>agape</span><span>love</span></h2><a style="display: grid">Hope</a><a style="display: grid"><i aria-hidden="true">★</i><span>Faith</span></a>',
      ],
      'h2(agape love) p(Hope) p(Faith)',
    ],
  ]));

test('of a selection that ends within an open section nothing comes that follows on the page', async () => {
  const page = await open();
  const rest = '<p>is my shepherd.</p><div class="hub-card">Builder Tray</div>';
  for (const [plain, expected] of [
    ['Psalm 23\nMore\nThe LORD', 'p(Psalm 23) p(More) p(The LORD)'],
    ['', 'p(Psalm 23) p(More) p(The LORD) p(is my shepherd.) p(Builder Tray)'],
  ] as const) {
    await begin(page);
    const closed = '<details><summary>More</summary><p>Nobody has seen this.</p></details>';
    await paste(page, `<p>Psalm 23</p>${closed}<p>The LORD</p>${rest}`, 'text/html', plain);
    expect(await notesSketch(page)).toBe(expected);
  }
});

test('whoever pastes a picture amid words gets these, and is told that it stays out', async () => {
  const page = await open();
  const notices = () => page.locator('.hub-toast').allTextContents();
  await begin(page);
  await paste(page, '<p>a<img src="read.gif" width="1" height="1"></p>');
  expect(await notices(), 'one that nobody has seen').toEqual([]);
  await paste(page, '<p>b <img src="map.png" width="100"> c</p>');
  expect([await notesSketch(page), await notices()]).toEqual([
    'p(a b c)',
    ['A text takes no pictures or files'],
  ]);
});

test('whole lines that are cut or copied are lines again where they are pasted', async () => {
  const page = await open();
  for (const [select, move, expected] of [
    ['{ArrowUp*2}{Home}{Shift+ArrowDown}', '', 'p(a) p(b) p(c)'],
    ['{ArrowUp*2}{Home}{Shift+ArrowDown}', '{ArrowDown}', 'p(b) p(a) p(c)'],
    ['{ArrowUp*2}{End}{Shift+ArrowDown}', '{ArrowDown}{End}', 'p(a) p(c) p(b)'],
    ['{ArrowUp*2}{Home}{Shift+ArrowDown}', '{Control+End}{Enter}', 'p(b) p(c) p(a)'],
  ] as const) {
    await begin(page);
    await keys(page, `a{Enter}b{Enter}c${select}`);
    const lines = await copy(page, 'cut');
    await keys(page, move);
    await paste(page, lines);
    expect.soft(await notesSketch(page), select + move).toBe(expected);
  }
  await begin(page);
  await keys(page, 'a{Enter}b{Enter}c{Enter}d{ArrowUp*2}{Home}{Shift+ArrowDown}{Shift+End}');
  const lines = await copy(page, 'copy');
  await keys(page, '{Control+Home}');
  await paste(page, lines);
  expect(await notesSketch(page), 'without their last end').toBe('p(b) p(c) p(a) p(b) p(c) p(d)');
  await begin(page);
  await keys(page, '1. a{Enter}{Tab}x{Enter}{Shift+Tab}b{Enter}c{ArrowUp*2}{Home}{Shift+ArrowRight*2}');
  const inner = await copy(page, 'cut');
  await keys(page, '{End}');
  await paste(page, inner);
  expect(await notesSketch(page), 'a point within another').toBe('ol(li(p(a))li(p(b)ol(li(p(x))))li(p(c)))');
  await begin(page);
  await keys(page, '- x{Enter*2}1. a{Enter}b{Control+Home}{Shift+ArrowDown}');
  const bullet = await copy(page, 'cut');
  await keys(page, '{Control+End}{Home}');
  await paste(page, bullet);
  expect(await notesSketch(page), 'a bullet among numbers').toBe('ol(li(p(a))li(p(x))li(p(b)))');
  await begin(page);
  await paste(page, '<p>ab</p><hr><p>c</p>');
  await firstNotes(page).evaluate((el) =>
    getSelection()?.setBaseAndExtent(el.querySelector('p')?.firstChild as Text, 1, el, 2),
  );
  const rule = await copy(page, 'cut');
  await keys(page, '{Control+End}');
  await paste(page, rule);
  expect(await notesSketch(page), 'a rule behind words').toBe('p(a) p(cb) horizontalRule() p()');
});

test('a line that is cut by its words finishes another, or leaves no empty one where it goes to another section', async () => {
  const page = await open();
  await begin(page);
  await keys(page, 'We eat and{Enter}drink wine{Shift+Home}');
  const words = await copy(page, 'cut');
  await keys(page, '{Backspace}');
  await paste(page, words);
  expect(await notesSketch(page)).toBe('p(We eat and drink wine)');
  const notes = () =>
    page
      .evaluate(() => window.BX_App?.doc()?.sections.map((section) => section.notes))
      .then((all) => all?.map(sketch));
  for (const [typed, left] of [
    ['- one{Enter}two{Enter}three{ArrowUp}', 'ul(li(p(one))li(p(three)))'],
    ['- two', 'p()'],
  ]) {
    await begin(page);
    await keys(page, `${typed}{Home}{Shift+End}`);
    const point = await copy(page, 'cut');
    await page.locator('.bx-editor-content').nth(1).focus();
    await keys(page, '{Control+End}{Enter}');
    await paste(page, point);
    expect((await notes())?.[0]).toBe(left);
    expect((await notes())?.[1]).toContain('two');
    await keys(page, '{Control+z}');
    expect((await notes())?.[0]).toContain('li(p())');
  }
});

test('a numbered point that is moved with its explanation takes its number from its new place', async () => {
  const page = await open();
  const moved = 'ol(li(p(a))) p(why) ol2(li(p(c))) p(so) ol3(li(p(b))) p(why)';
  for (const place of ['{Control+Home}{ArrowDown}{End}{Enter}', '{Control+Home}{ArrowDown*2}{Home}']) {
    await begin(page);
    await keys(
      page,
      '1. a{Enter*2}why{Enter}2. b{Enter*2}why{Enter}3. c{Enter*2}so{Shift+ArrowUp}{Shift+Home}',
    );
    const point = await copy(page, 'cut');
    await keys(page, place);
    await paste(page, point);
    expect.soft(await notesSketch(page), place).toBe(moved);
  }
});

test('Control+Shift+V pastes a text as it is, with signs that mean a look elsewhere', async () => {
  const page = await open();
  await begin(page);
  await page
    .locator('.bx-editor-content')
    .first()
    .dispatchEvent('keydown', { key: 'V', ctrlKey: true, shiftKey: true });
  await paste(page, 'On *Sunday*', 'text/plain');
  expect(await notesSketch(page)).toBe('p(On *Sunday*)');
});

test('what is moved by these keys keeps its ends and its spaces, and only loses its looks', async () => {
  const page = await open();
  for (const [text, plain, place, moved] of [
    [
      '- one{Enter}two{Enter}{Control+b}three{Shift+Home}',
      'three',
      '',
      'ul(li(p(three))li(p(one))li(p(two)))',
    ],
    ['One.{Enter}He comes.{Home}{Shift+End}', 'He comes.', '', 'p(He comes.) p(One.)'],
    ['The story is told{Control+Shift+ArrowLeft}', 'told', '{ArrowRight*3}', 'p(The told story is)'],
  ] as const) {
    await begin(page);
    await keys(page, text);
    await copy(page, 'cut');
    await keys(page, `{Control+Home}${place}`);
    await firstNotes(page).dispatchEvent('keydown', { key: 'V', ctrlKey: true, shiftKey: true });
    await paste(page, plain, 'text/plain');
    expect.soft(await notesSketch(page), text).toBe(moved);
  }
});

test('whole lines that are moved by nothing but Up and Down stand between others, however far in those are', async () => {
  const page = await open();
  for (const [text, key, moved] of [
    [
      '- beta{Enter}{Tab}first{Enter}second{Enter}{Shift+Tab}gamma{ArrowUp*2}',
      'ArrowDown',
      'ul(li(p(beta)ul(li(p(second))li(p(first))))li(p(gamma)))',
    ],
    [
      'Thanks.{Enter}Bring:{Enter}1. bread{Enter}wine{ArrowUp*2}',
      'ArrowUp',
      'p(Bring:) p(Thanks.) ol(li(p(bread))li(p(wine)))',
    ],
  ] as const) {
    await begin(page);
    await keys(page, `${text}{Home}{Shift+ArrowDown}`);
    const line = await copy(page, 'cut');
    await keys(page, `{${key}}`);
    await paste(page, line);
    expect.soft(await notesSketch(page), text).toBe(moved);
  }
});

test('where the caret is seen below a line, a selection begins with the next one', async () => {
  const page = await open();
  for (const [key, stored] of [
    ['{Home}{Shift+ArrowDown}', 'p(two) p(three) p(one) p(x)'],
    ['{Control+Shift+ArrowRight}', 'p(two) p(three) p(one) p(x five)'],
  ] as const) {
    await begin(page);
    await keys(page, 'one{Enter}two{Enter}three{Enter}four five{Control+Home}{Shift+ArrowDown}');
    const line = await copy(page, 'cut');
    await keys(page, '{ArrowDown}{End}{Enter}');
    await paste(page, line);
    await keys(page, `${key}x`);
    expect.soft(await notesSketch(page), key).toBe(stored);
  }
});

test('whoever pastes a point where a paragraph was begun goes on with that below it', async () => {
  const page = await open();
  await begin(page);
  await keys(page, '- he leads{Enter}x{ArrowUp}{Home}{Shift+ArrowDown}');
  const point = await copy(page);
  await begin(page);
  await keys(page, 'As he says:{Enter}');
  await paste(page, point);
  await paste(page, point);
  await keys(page, 'And we believe it.{Enter}Yes.');
  expect(await notesSketch(page)).toBe(
    'p(As he says:) ul(li(p(he leads))li(p(he leads))) p(And we believe it.) p(Yes.)',
  );
});

test('lists that a word processor writes as paragraphs are pasted as lists', () => {
  const item = (level: number, sign: string, text: string) =>
    `<p class=MsoListParagraph style='text-indent:-18.0pt;mso-list:l0 level${level} lfo1'><![if !supportLists]><span
style='font-family:Symbol'><span style='mso-list:Ignore'>${sign}<span>&nbsp;&nbsp;&nbsp;
</span></span></span><![endif]>${text}<o:p></o:p></p>\n`;
  /** Of a list of its own, which stands further in than others. */
  const own = (sign: string, text: string) =>
    item(1, sign, text).replace('l0', 'l1').replace('text-indent', 'margin-left:54pt;text-indent');
  const text = (words: string) => `<p class=MsoNormal>${words}<o:p></o:p></p>\n`;
  const setIn = (words: string, tabs = 1) =>
    `<p class=MsoNormal style='margin-left:${tabs * 36}.0pt'>${words}<o:p></o:p></p>\n`;
  const slide = (sign: string, words: string, margin = '.25in') =>
    `<div style='margin-left:${margin};text-indent:-.25in'><span style='mso-special-format:bullet;font-family:Arial'>${sign}</span><span>${words}</span></div>`;
  const long = 'For where two or three are gathered together in my name, there am I in the midst of them.';
  const online = (level: number, words: string) =>
    `<div><ul><li data-listid="1" data-aria-level="${level}"><p>${words}<span class="EOP">&nbsp;</span></p></li></ul></div>`;
  return check([
    [[slide('•', 'a') + slide('–', 'b', '.75in') + slide('•', 'c')], 'ul(li(p(a)ul(li(p(b))))li(p(c)))'],
    [
      [
        text(
          `Sin <span style='font-family:Wingdings'><span style='mso-char-type:symbol'>à</span></span> grace`,
        ),
      ],
      'p(Sin → grace)',
    ],
    // a PDF has the letters of such fonts by numbers of their own
    [['"\uf0b7 a\n\uf0b7 b \uf0e0 c'], 'ul(li(p(a))li(p(b → c)))'],
    [
      [item(1, '·', 'a') + item(2, 'o', 'b') + item(2, 'o', 'c') + item(1, '·', 'd')],
      'ul(li(p(a)ul(li(p(b))li(p(c))))li(p(d)))',
    ],
    [
      [
        `${item(1, '1.', 'a')}${item(2, 'a)', 'b')}<p class=MsoNormal><o:p>&nbsp;</o:p></p>${item(1, '·', 'c')}`,
      ],
      'ol(li(p(a)ol(li(p(b))))) p() ul(li(p(c)))',
    ],
    [
      [item(1, '1.', 'a') + text('b') + item(1, '2.', 'c') + text('d') + item(1, '3.', 'e')],
      'ol(li(p(a))) p(b) ol2(li(p(c))) p(d) ol3(li(p(e)))',
    ],
    [
      [item(1, '4.', 'a') + item(1, '5.', 'b') + text('-') + item(1, '(3)', 'd')],
      'ol4(li(p(a))li(p(b))) p(-) ol3(li(p(d)))',
    ],
    [
      [item(1, '1.', 'a') + item(1, '2.', 'b') + item(1, '1.', 'c').replace('l0', 'l1')],
      'ol(li(p(a))li(p(b))) ol1(li(p(c)))',
    ],
    // no list here has such signs
    [
      [
        item(1, 'IV.', 'a') +
          item(2, 'A.', 'b') +
          item(3, '1.', 'c') +
          item(3, '2.', 'd') +
          item(1, 'V.', 'e'),
      ],
      'p(IV.\u00a0a) p(\tA.\u00a0b) p(\t\t1.\u00a0c) p(\t\t2.\u00a0d) p(V.\u00a0e)',
    ],
    [
      ['<ol><li>a<ol style="list-style-type:upper-alpha"><li>b</li></ol></li></ol>'],
      'ol(li(p(a)p(A.\u00a0b)))',
    ],
    [
      [
        item(1, '1.', 'a') +
          text('b') +
          item(2, 'a.', 'c') +
          text('d') +
          item(2, 'b.', 'e') +
          item(1, '2.', 'f'),
      ],
      'ol(li(p(a)p(b)ol(li(p(c)))p(d)ol2(li(p(e))))li(p(f)))',
    ],
    [
      [item(1, '1.', 'a') + own('·', 'b') + own('·', 'c') + item(1, '2.', 'd')],
      'ol(li(p(a)ul(li(p(b))li(p(c))))li(p(d)))',
    ],
    [[online(1, 'a') + online(2, 'b') + online(1, 'c')], 'ul(li(p(a)ul(li(p(b))))li(p(c)))'],
    [
      [
        `<p>And <a style='mso-comment-reference:A_1'>more</a><span class=MsoCommentReference><a>[A1]</a></span>.</p>
<div style='mso-element:comment-list'><hr><div style='mso-element:comment'><p>check this!</p></div></div>`,
      ],
      'p(And more.)',
    ],
    // one goes on above the footnotes
    [
      [
        `<p>a<a name="_ftnref1">[1]</a></p>\n<div style='mso-element:footnote-list'><br clear=all>
<hr align=left size=1 width="33%"><div style='mso-element:footnote' id=ftn1><p>[1] b</p></div></div>`,
        ' c',
      ],
      'p(a[1] c) horizontalRule() p([1] b)',
    ],
    [[item(2, '1.1', 'a').replace('<p', '<h2').replace('</p', '</h2')], 'h2(1.1 a)'],
    [['<ul><li><p>a</p><p>b</p></li></ul>', '{ArrowUp}', '"c\nd'], 'ul(li(p(a c))li(p(d)p(b)))'],
    [['<ol><li>a</li></ol><ol start="2"><li>b</li></ol>'], 'ol(li(p(a))li(p(b)))'],
    [
      [`<p class=MsoQuote>a</p>\n<p class=MsoQuote>b</p>\n${text('c')}<p class=MsoIntenseQuote>d</p>`],
      'quote(p(a)p(b)) p(c) quote(p(d))',
    ],
    [['<p>a</p><p><br/>\n<br/>\n</p><p>b</p>'], 'p(a) p() p(b)'],
    [
      [
        `<p><b><span style='background:yellow;mso-highlight:yellow'>a</span></b><span style="background-color: white">b</span></p>`,
      ],
      'p([#ffff00+bold:a]b)',
    ],
    [
      [
        `<p>10:00<span style='mso-tab-count:1'>&nbsp;     </span><b>a</b></p>
<p style='margin-left:.5in'>b<br>\nc<i>d</i><br></p><p style='margin-left:72.0pt;text-indent:-36.0pt'>e</p><p style='margin:0cm'>f</p>`,
      ],
      'p(10:00\t[bold:a]) p(\tb/\tc[italic:d]) p(\te) p(f)',
    ],
    [['<p style="margin-left: 0.5in">\na<br>\nb</p>'], 'p(\ta/\tb)'],
    // God's name
    [
      [
        `<p>The <span style='font-variant:small-caps'>Lord<span style="font-variant: normal">’s</span></span> <b style="font-variant-caps: small-caps">Lord</b></p>`,
      ],
      'p(The LORD’s [bold:LORD])',
    ],
    // a quotation that is set in, by its style or by hand
    [[`<p class=MsoQuote style='margin-left:72.0pt'>a</p>`], 'quote(p(a))'],
    [[`${setIn('a')}${setIn(long)}${text('b')}${setIn('c')}`], `quote(p(a)p(${long})) p(b) p(\tc)`],
    // below a point it explains that
    [[`${item(1, '1.', 'a')}${setIn(long)}${item(1, '2.', 'b')}`], `ol(li(p(a)p(${long}))li(p(b)))`],
    [
      [`<ol><li>a<ul><li>b</li></ul></li></ol>${setIn('c', 2)}${setIn('d')}<ol start=2><li>e</li></ol>`],
      'ol(li(p(a)ul(li(p(b)p(c)))p(d))li(p(e)))',
    ],
    [[`${setIn(long)}${setIn('C. S. Lewis')}`], `quote(p(${long})p(C. S. Lewis))`],
    [[`${setIn(long)}${setIn('Matthew 18:20', 4)}${text('a')}`], `quote(p(${long})p(Matthew 18:20)) p(a)`],
    // and an outline that is
    [[`${text('I. a')}${setIn(`A. ${long}`)}${setIn('B. b')}`], `p(I. a) p(\tA. ${long}) p(\tB. b)`],
    [[`${text('a')}${setIn(long)}${setIn('b', 2)}`], `p(a) p(\t${long}) p(\t\tb)`],
    // a list that begins further in stands below the one above
    [
      [
        '<ol><li><p>a</p></li></ol>\n<ul>\n<ul>\n<li><p>b</p></li>\n<li><p>c</p></li></ul></ul>\n<ol start="2"><li><p>d</p></li></ol>',
      ],
      'ol(li(p(a)ul(li(p(b))li(p(c))))li(p(d)))',
    ],
    // and so does one that is written beside its item: whatever is set in below it stays there
    [
      [`<ol><li>a</li><ul><li>b</li><li>c</li></ul></ol>${setIn('d')}<ol start="2"><li>e</li></ol>`],
      'ol(li(p(a)ul(li(p(b))li(p(c)))p(d))li(p(e)))',
    ],
    [[`<ol><li>a</li><ul><li>b</li></ul></ol>${setIn('c', 2)}`], 'ol(li(p(a)ul(li(p(b)p(c)))))'],
    [[`<ol><li>a</li></ol>b${setIn('c')}`], 'ol(li(p(a))) p(b) p(\tc)'],
    // behind whole lines one goes on below them
    [['<p>a</p><p>b.</p>¶', 'So'], 'p(a) p(b.) p(So)'],
    // before another, a single one that has come with its end is a line of its own, too
    [['b{Home}', '<p>a.</p>¶'], 'p(a.) p(b)'],
    [['b{Home}', '<p>a.</p>'], 'p(a. b)'],
    [['<p>a</p><p>b.</p>', 'So'], 'p(a) p(b.So)'],
    // and outside a quotation that they end with
    [['<p>a</p><blockquote><p>b.</p></blockquote>¶', 'So'], 'p(a) quote(p(b.)) p(So)'],
  ]);
});

test('undo goes back through typing and formatting alike', () =>
  check([
    [['one', '@Heading 2', '{Enter}two{Control+z}{Control+z}'], 'h2(one)'],
    [['one{Shift+Home}{Control+Shift+h}{End}', '@Bullet list', '{Control+z*2}'], 'p(one)'],
    [['one{Control+a}x{Control+z*5}{Control+y}'], 'p(one)'],
    [['one{Enter}two{Control+z*3}{Control+Shift+z*3}!'], 'p(one) p(two!)'],
    [['one{Enter}{Control+z}!{Control+y}'], 'p(one!)'],
    // the caret comes back behind a space that was typed over another
    [['Old.{Home}', '"He is good.', ' And {Control+z}{Control+y}so '], 'p(He is good. And so Old.)'],
    [['one two{Backspace*3}{Control+z}'], 'p(one two)'],
    [['one.{ArrowLeft}, not two{Control+z}'], 'p(one.)'],
    [['one{Enter}two{Backspace*5}{Control+z}!'], 'p(one) p(two!)'],
    [['one brwn{Backspace*2}own fox{Control+z}{Control+z}'], 'p(one brwn)'],
    [['one{Shift+Home}two three{Control+z}'], 'p(one)'],
    [['one two{Home}{Shift+ArrowRight*3}a b c{Control+z}'], 'p(one two)'],
    [['{Control+b}a b{Control+b} c{Home}{Shift+ArrowRight*3}de f gh'], 'p([bold:de f gh] c)'],
    [['one{Enter}{Control+b}two{Control+z}'], 'p(one) p()'],
    [['{Control+b}one{Enter}two{Control+z}'], 'p([bold:one]) p()'],
    [['{Control+b}one{Enter}two{Control+z}x'], 'p([bold:one]) p([bold:x])'],
    [['one {Control+b}two{Control+z}x'], 'p(one [bold:x])'],
    [['one {Control+b}t{Backspace}{Control+z*2}x'], 'p(one [bold:x])'],
    [['one {Control+b}two{Control+z}{Control+b}x'], 'p(one x)'],
    [['one{Shift+Home}{Control+Shift+h}{End}{Backspace}{Control+z} x'], 'p([#FFF176:one] x)'],
    // what waits at the caret still does where something was done from elsewhere, and undone, but not for what was found
    [['one {Control+b}{Control+f}o{Tab}u{Enter}{Escape}x'], 'p(une [bold:x])'],
    [['one {Control+b}{Control+f}o{Tab}u{Enter}{Escape}{Control+z}x'], 'p(one [bold:x])'],
    [['one {Control+b}{Control+f}o{Enter}{Escape}x'], 'p(xne )'],
  ]));

test('what is cut comes back as it was, and undo in another field leaves the notes alone', async () => {
  const page = await open();
  await begin(page);
  await play(page, ['a  b{Shift+Home}{Control+Shift+h}{End}{Enter}{Enter}', 'VERSE']);
  await play(page, ['<pre>code\n\n</pre>', 'VERSE', '{Control+a}']);
  const before = await notesSketch(page);
  const markup = await copy(page, 'cut');
  expect(await firstNotes(page).textContent()).toBe('');
  await paste(page, markup);
  expect(await notesSketch(page)).toBe(before);
  await page.locator('.bx-add-verse input').first().click();
  await keys(page, '{Control+z*3}');
  expect(await notesSketch(page)).toBe(before);
});

test('a document has one history: over its texts, their titles, moves and replacements', async () => {
  const page = await open();
  const written = () =>
    page.evaluate(() => window.BX_App?.doc()?.sections.map(({ title, notes }) => [title, notes]) ?? []);
  const sketches = async () =>
    (await written()).map(([title, notes]) => `${title}: ${notes?.startsWith('{') ? sketch(notes) : notes}`);
  await begin(page);
  await keys(page, 'Grace and truth, and more{Home}{Shift+ArrowRight*6}');
  const markup = await copy(page, 'cut');
  await page.locator('#rich_second .bx-editor-content').click();
  await keys(page, '{End} ');
  await paste(page, markup);
  await page.getByLabel('Section title').first().click();
  await keys(page, 'Title');
  await page.getByTitle('Move down').first().click();
  await page.getByTitle('Collapse section').last().click();
  const states = [
    [': p(other Grace)', 'Title: p(and truth, and more)'],
    ['Title: p(and truth, and more)', ': p(other Grace)'],
    [': p(and truth, and more)', ': p(other Grace)'],
    [': p(and truth, and more)', ': p(other )'],
    [': p(and truth, and more)', ': other'],
    [': p(Grace and truth, and more)', ': other'],
    [': p(Grace and truth, )', ': other'],
    [': ', ': other'],
  ];
  expect(await sketches()).toEqual(states[0]);
  for (const state of states.slice(1)) {
    await keys(page, '{Control+z}');
    expect.soft(await sketches()).toEqual(state);
  }
  await keys(page, `{Control+y*${states.length}}`);
  expect(await sketches()).toEqual(states[0]);
});

test('in a title, too, an undo takes back a cut without the typing around it, and stays there', async () => {
  const page = await open();
  await begin(page);
  await keys(page, '{Control+b}');
  const title = page.getByLabel('Section title').first();
  await title.click();
  await keys(page, 'Evening watch x{Shift+ArrowLeft*2}');
  await page.evaluate(() => document.execCommand('cut'));
  await keys(page, '.');
  const steps = [await title.inputValue()];
  for (let count = 0; count < 3; count++) {
    await keys(page, '{Control+z}');
    steps.push(await title.inputValue());
  }
  expect(steps).toEqual(['Evening watch.', 'Evening watch', 'Evening watch x', '']);
  expect(await title.evaluate((field) => field === document.activeElement)).toBe(true);
});

test('an undo leads to the title that it changes, and takes a phrase whole after a look at another field', async () => {
  const page = await open();
  await begin(
    page,
    withBlocks(
      '',
      Array.from({ length: 60 }, () => paragraph('one two')),
    ),
  );
  const title = page.getByLabel('Section title').first();
  await title.click();
  await keys(page, 'Grace{Enter}{Control+End} It is yours.');
  await page.locator('#rich_second .bx-editor-content').click();
  await keys(page, 'x');
  await firstNotes(page).focus();
  await keys(page, '{Control+End} Never.{Control+z}');
  expect(await firstNotes(page).locator('p').last().textContent()).toBe('one two It is yours.');
  await keys(page, '{Control+z*2}');
  expect(await firstNotes(page).locator('p').last().textContent()).toBe('one two');
  expect(await title.inputValue()).toBe('Grace');
  await keys(page, '{Control+z}');
  expect(await page.locator('.bx-sec-title:focus').inputValue()).toBe('');
  await expect.poll(async () => (await title.boundingBox())?.y).toBeGreaterThan(0);
});

test('words are dragged within a text, and into another', async () => {
  const page = await open();
  await begin(page);
  await keys(page, 'one two three{Home}{Shift+ArrowRight*4}');
  const [from, to] = await page.evaluate(() => {
    const words = document.querySelector('.bx-editor-content p')?.firstChild as Text;
    const boxOf = (start: number) => {
      const range = new Range();
      range.setStart(words, start);
      range.setEnd(words, start + 1);
      const { left, top, height } = range.getBoundingClientRect();
      return { x: left + 1, y: top + height / 2 };
    };
    // A letter beside the gap, which parts no word.
    return [boxOf(1), boxOf(9)] as const;
  });
  const drag = async (start: typeof from, end: typeof from) => {
    await page.mouse.move(start.x, start.y);
    await page.mouse.down();
    await page.mouse.move(end.x - 3, end.y, { steps: 4 });
    await page.mouse.move(end.x, end.y);
    await page.mouse.up();
  };
  await drag(from, to);
  expect(await notesSketch(page)).toBe('p(two one three)');
  // They stay selected through a look elsewhere.
  await keys(page, '{Control+k}word{Escape}');
  const other = await page.locator('#rich_second p').boundingBox();
  await drag({ x: to.x - 20, y: to.y }, { x: (other?.x ?? 0) + 1, y: (other?.y ?? 0) + 10 });
  expect([await notesSketch(page), await page.locator('#rich_second p').textContent()]).toEqual([
    'p(two three)',
    'one other',
  ]);
  await keys(page, '{Control+z}');
  expect([
    await notesSketch(page),
    await page.locator('#rich_second p').textContent(),
    await page.evaluate(() => String(getSelection())),
  ]).toEqual(['p(two one three)', 'other', 'one ']);
});

test('a paragraph is moved with what others write in it while it is dragged, and nothing else is', async () => {
  const page = await open();
  const lines = firstNotes(page).locator('p');
  const title = page.getByLabel('Section title').first();
  /** Somebody else puts words behind others. */
  const othersWrite = (behind: string, words: string) =>
    firstNotes(page).evaluate(
      (text, [behind, words]) => {
        const editor = text.closest<HTMLElement>('.bx-notes-rich')?._editor;
        const said = [...text.children].map((line) => line.textContent).join('\n');
        const at = said.indexOf(behind) + behind.length;
        const notes = JSON.stringify(editor?.getJSON()).replace(behind, behind + words);
        const move = (position: number) => (position > at ? position + words.length : position);
        editor?.receive(notes, ({ anchor, focus }) => ({ anchor: move(anchor), focus: move(focus) }));
      },
      [behind, words] as const,
    );
  for (const [target, isWrittenIn, stored] of [
    [lines.last(), true, 'p(Grace came.) p(Truth.) p(The holy law.)'],
    // A title has taken only what was there when the drag began.
    [title, true, 'p(Grace came.) p(The holy law.) p(Truth.)'],
    [title, false, 'p(Grace came.) p(Truth.)'],
  ] as const) {
    await begin(page, withBlocks('', ['Grace.', 'The law.', 'Truth.'].map(paragraph)));
    await lines.nth(1).click({ clickCount: 3, position: { x: 8, y: 8 } });
    await lines.nth(1).hover({ position: { x: 12, y: 8 } });
    await page.mouse.down();
    await target.hover({ position: { x: 20, y: 8 } });
    await othersWrite('Grace', ' came');
    if (isWrittenIn) await othersWrite('The', ' holy');
    const { x = 0, y = 0, width = 0 } = (await target.boundingBox()) ?? {};
    await page.mouse.move(x + width - 12, y + 8, { steps: 3 });
    await page.mouse.up();
    await expect.poll(() => notesSketch(page), { timeout: 3000 }).toBe(stored);
    await page.clock.runFor(1000);
  }
});

test('a verse that is added from elsewhere stands below the line that was left at its end, also where others go on with that', async () => {
  const page = await open();
  await begin(page, withBlocks('', ['Let us pray.', 'Amen.'].map(paragraph)));
  await firstNotes(page).locator('p').first().click();
  await page.keyboard.press('End');
  await page.getByLabel('Section title').first().click();
  await firstNotes(page).evaluate((text) => {
    const editor = text.closest<HTMLElement>('.bx-notes-rich')?._editor;
    const notes = JSON.stringify(editor?.getJSON()).replace('pray.', 'pray. Then we sing');
    editor?.receive(notes, (caret) => caret);
    window.BX_RichEditor?.insertVerseChip(editor, 'John 15:5', 'I am the vine');
  });
  expect(await notesSketch(page)).toMatch(/^p\(Let us pray\. Then we sing\) .*vine.* p\(Amen\.\)$/);
});

test('a text goes on upwards below the head that covers it, while something is dragged there', async () => {
  const page = await open();
  await begin(
    page,
    withBlocks(
      '',
      Array.from({ length: 60 }, () => paragraph('word')),
    ),
  );
  await keys(page, '{Shift+Home}');
  const last = await firstNotes(page).locator('p').last().boundingBox();
  const toolbar = await page.locator('.bx-rich-toolbar').first().boundingBox();
  const wayDown = () => page.locator('#editor').evaluate(({ scrollTop }) => scrollTop);
  const before = await wayDown();
  await page.mouse.move((last?.x ?? 0) + 5, (last?.y ?? 0) + 10);
  await page.mouse.down();
  const edge = (toolbar?.y ?? 0) + (toolbar?.height ?? 0) + 5;
  for (const way of [9, 10]) await page.mouse.move((last?.x ?? 0) + way, edge, { steps: 4 });
  expect(await wayDown()).toBeLessThan(before);
  await page.mouse.up();
});

test('who writes in a paragraph that somebody else moves in a shared text goes on in it', async () => {
  const page = await open();
  await begin(page, withBlocks('', ['One.', 'Ruth gleans.'].map(paragraph)));
  await keys(page, '{ArrowLeft}');
  await page.evaluate(
    (notes) => document.querySelector<HTMLElement>('.bx-notes-rich')?._editor?.receive(notes, (at) => at),
    withBlocks('', ['Ruth gleans.', 'One.'].map(paragraph)),
  );
  await keys(page, ' here');
  expect(await notesSketch(page)).toBe('p(Ruth gleans here.) p(One.)');
});

test('who has selected whole lines selects the words below anew', async () => {
  const page = await open();
  await begin(page, withBlocks('', [paragraph('Notice three things:'), paragraph('It begins with God.')]));
  const [first, second] = [firstNotes(page).locator('p').first(), firstNotes(page).locator('p').last()];
  const selectLines = [
    () => first.click({ clickCount: 3 }),
    () => keys(page, '{Control+Home}{Shift+ArrowDown}'),
  ];
  for (const select of selectLines) {
    await select();
    await second.hover({ position: { x: 1, y: 8 } });
    await page.mouse.down();
    await second.hover({ position: { x: 60, y: 8 } });
    await page.mouse.up();
    expect(await page.evaluate(() => String(getSelection()))).toMatch(/^It b/);
    expect(await notesSketch(page)).toBe('p(Notice three things:) p(It begins with God.)');
    await page.clock.runFor(1000);
  }
});

test('a triple click selects a whole paragraph, also one with a break in it', async () => {
  const page = await open();
  await begin(page);
  await keys(page, 'one{Shift+Enter}two{Enter}three{Shift+Enter}four');
  await firstNotes(page)
    .locator('p')
    .first()
    .click({ clickCount: 3, position: { x: 8, y: 8 } });
  await keys(page, '{Delete}');
  expect(await notesSketch(page)).toBe('p(three/four)');
  await firstNotes(page)
    .locator('p')
    .click({ clickCount: 3, position: { x: 8, y: 8 } });
  await keys(page, 'five');
  expect(await notesSketch(page)).toBe('p(five)');
});

test('a double click means a word without the space behind it, which Windows selects, too', async () => {
  const page = await open();
  await begin(page);
  await keys(page, 'One two three.{Home}{ArrowRight*4}{Shift+ArrowRight*4}');
  await firstNotes(page).dispatchEvent('click', { detail: 2 });
  await keys(page, 'TWO');
  expect(await notesSketch(page)).toBe('p(One TWO three.)');
});

test("whoever goes to a verse's last letter, or changes its words, closes it there, and after an undo too; one's own words begin below it", async () => {
  const page = await open();
  const verse = firstNotes(page).locator('.bx-verse-inline').first();
  const own = verseParagraph('V', 'ab');
  const clickEnd = async (below = 0) => {
    const { width, height } = (await verse.boundingBox()) ?? { width: 0, height: 0 };
    await verse.click({ position: { x: width - 2, y: below ? height + below : 8 }, force: true });
  };
  const hold = async () => {
    for (let count = 0; count < 5; count++) await page.keyboard.down('Backspace');
    await page.keyboard.up('Backspace');
  };
  const pause = () => page.waitForTimeout(500);
  for (const [notes, steps, stored] of [
    [[own, paragraph('d')], [clickEnd, '.', ' That'], 'verse(V — ab.) p(That) p(d)'],
    [[own, paragraph('d')], [clickEnd, 'c', '{Control+z}', '{ArrowLeft}”'], 'verse(V — ab”) p(d)'],
    [[own, paragraph('d')], [clickEnd, '{Backspace}c{Control+z}{Control+y}d'], 'verse(V — acd) p(d)'],
    [
      [verseParagraph('V', 'ab cd'), paragraph('d')],
      [clickEnd, '{Control+Backspace}{Control+z}{Control+y}e'],
      'verse(V — ab ) p(e) p(d)',
    ],
    [[own, paragraph('d')], [clickEnd, '{Enter}c'], 'verse(V — ab) p(c) p(d)'],
    [[own, paragraph('d')], ['{Home}{ArrowLeft},'], 'verse(V — ab,) p(d)'],
    [[own, paragraph('d')], ['{Home}{ArrowUp}{End},'], 'verse(V — ab,) p(d)'],
    [[own, paragraph('d')], ['{Home}{Backspace*3}c'], 'verse(V — ab) p(cd)'],
    [[own, paragraph('')], ['{Backspace}…'], 'verse(V — ab…)'],
    [[own, paragraph('')], ['x', hold, 'c'], 'verse(V — ab) p(c)'],
    [[own, paragraph('')], ['x{Backspace*5}c'], 'verse(V — ab) p(c)'],
    [[own, paragraph('')], [hold, pause, '{Backspace}c'], 'verse(V — ac)'],
    [[own, paragraph('')], [hold, clickEnd, '{Backspace}c'], 'verse(V — ac)'],
    [[own, paragraph('')], [hold, '{ArrowLeft}{Backspace}'], 'verse(V — b)'],
    [[own, paragraph('')], ['{ArrowLeft}…'], 'verse(V — ab…) p()'],
    [[own], [clickEnd, '{Backspace}xc{Shift+ArrowLeft*2}d{Backspace}ef'], 'verse(V — aef)'],
    [[own], [clickEnd, () => clickEnd(6), 'c'], 'verse(V — ab) p(c)'],
    [[own, paragraph('d')], [clickEnd, () => clickEnd(-3), 'c'], 'verse(V — ab) p(c) p(d)'],
    [[own], ['{Home}{Control+End}c'], 'verse(V — ab) p(c)'],
    [[paragraph('a'), paragraph('d')], ['{ArrowLeft*2}', 'VERSE', 'c'], 'p(a) verse(V<1> — text) p(c) p(d)'],
    [
      [paragraph('a'), paragraph('d')],
      ['{ArrowLeft*2}', 'VERSE', '{Home}c{Control+z}e'],
      'p(a) verse(V<1> — text) p(e) p(d)',
    ],
    [
      [paragraph('a'), paragraph('d')],
      ['{ArrowLeft*2}', 'VERSE', '{Control+z}{Control+y}c'],
      'p(a) verse(V<1> — text) p(c) p(d)',
    ],
    [
      [paragraph('a'), paragraph('d')],
      ['{ArrowLeft*2}', 'VERSE', '{ArrowLeft}c'],
      'p(a) verse(V<1> — text) p(c) p(d)',
    ],
    [
      [paragraph('a'), paragraph('d')],
      ['{ArrowLeft*2}', 'VERSE', clickEnd, '.'],
      'p(a) verse(V<1> — text.) p(d)',
    ],
  ] as const) {
    await begin(page, withBlocks('', [...notes]));
    for (const step of steps) await (typeof step === 'string' ? play(page, [step]) : step());
    expect.soft(await notesSketch(page), steps.join(' ')).toBe(stored);
  }
});

test('a triple click means a line, also where that is a single word', async () => {
  const page = await open();
  await begin(page, withBlocks('', [paragraph('Grace is free.'), paragraph('Amen')]));
  const lines = firstNotes(page).locator('p');
  await lines.nth(1).click({ clickCount: 3, position: { x: 8, y: 8 } });
  const cut = await copy(page, 'cut');
  await lines.nth(0).click();
  await keys(page, '{Home}');
  await paste(page, cut);
  expect(await notesSketch(page)).toMatch(/^p\(Amen\) p\(Grace is free\.\)/);
  await begin(page, withBlocks('', [paragraph('Amen')]));
  await lines.click({ clickCount: 3, position: { x: 8, y: 8 } });
  const copied = await copy(page);
  await keys(page, '{Control+End}{Enter}');
  await paste(page, copied);
  // The caret is seen where the next letter begins a line.
  const below = () =>
    firstNotes(page).evaluate((text) => {
      const { offsetTop = 0, clientHeight = 0 } = text.querySelector('p:last-child') as HTMLElement;
      return Number.parseFloat(getComputedStyle(text, '::after').top) - offsetTop - clientHeight;
    });
  expect(await below()).toBeGreaterThan(0);
  await keys(page, 'So');
  expect(await notesSketch(page)).toBe('p(Amen) p(Amen) p(So)');
  expect(await below()).toBeNaN();
});

test('a click beside a line leads to its nearer end, also where it stands further in, and one below it to its last word', async () => {
  const page = await open();
  const lines = 'One.|# Two|- Three. - Four. -- Five.|- אחת - שתים|Six.';
  await begin(page, written(lines));
  const shown = firstNotes(page).locator('p, h2');
  const paper = await firstNotes(page).boundingBox();
  for (const line of await shown.all()) {
    const { y = 0 } = (await line.boundingBox()) ?? {};
    const { x = 0, width = 0 } = paper ?? {};
    await page.mouse.click(x + width - 3, y + 15);
    await keys(page, '+');
    await page.mouse.click(x + 3, y + 15);
    await keys(page, '-');
  }
  expect(await shown.allTextContents()).toEqual([
    '-One.+',
    '-Two+',
    '-Three.+',
    '-Four.+',
    '-Five.+',
    '+אחת-',
    '+שתים-',
    '-Six.+',
  ]);
  await begin(page, written(lines));
  for (const line of (await shown.all()).slice(1)) {
    const { x = 0, y = 0 } = (await line.boundingBox()) ?? {};
    await page.mouse.click(x + 100, y - 3);
    await keys(page, '!');
  }
  expect((await shown.allTextContents()).join(' ')).toBe('One.! Two! Three.! Four.! Five.! אחת! שתים! Six.');
});

test('a click on a rule or close to it means the rule', async () => {
  const page = await open();
  const rule = firstNotes(page).locator('hr');
  for (const [below, key] of [
    [-8, '{Delete}'],
    [8, '{Delete}'],
    [8, '{Backspace}'],
  ] as const) {
    await begin(page, withBlocks('', [paragraph('one'), { type: 'horizontalRule' }, paragraph('two')]));
    const { height = 0 } = (await rule.boundingBox()) ?? {};
    await rule.click({ position: { x: 100, y: height / 2 + below } });
    await keys(page, key);
    expect(await notesSketch(page)).toBe('p(one) p(two)');
  }
});

test('a rule is dragged by its line, which no letter stands on', async () => {
  const page = await open();
  await begin(page, withBlocks('', [paragraph('one'), { type: 'horizontalRule' }, paragraph('two')]));
  await keys(page, '{Home}{ArrowLeft}{Shift+ArrowLeft*2}');
  await firstNotes(page).locator('hr').hover();
  await page.mouse.down();
  const { x = 0, y = 0, width = 0 } = (await firstNotes(page).locator('p').last().boundingBox()) ?? {};
  await page.mouse.move(x + width - 9, y + 9, { steps: 3 });
  await page.mouse.up();
  expect(await notesSketch(page)).toBe('p(one) p(two) horizontalRule() p()');
});

test("a paragraph that is dropped below its text comes last, on a section's title it moves there, and the document's takes none", async () => {
  const page = await open();
  await begin(page, withBlocks('', [paragraph('one'), paragraph('two'), paragraph('three')]));
  const lines = firstNotes(page).locator('p');
  const [text, title] = [await firstNotes(page).boundingBox(), page.getByLabel('Section title').first()];
  const dragSecond = async (x: number, y: number) => {
    await lines.nth(1).click({ clickCount: 3, position: { x: 8, y: 8 } });
    await lines.nth(1).hover({ position: { x: 12, y: 8 } });
    await page.mouse.down();
    await page.mouse.move(x - 3, y, { steps: 4 });
    await page.mouse.move(x, y);
    await page.mouse.up();
  };
  await dragSecond((text?.x ?? 0) + 12, (text?.y ?? 0) + (text?.height ?? 0) + 16);
  expect(await notesSketch(page)).toBe('p(one) p(three) p(two)');
  // The bubble goes along.
  const middles = [page.getByRole('menu', { name: 'Quick highlight' }), lines.last()].map((one) =>
    one.evaluate((el) => el.getBoundingClientRect().top + el.clientHeight / 2),
  );
  const [bubble = 0, line = 0] = await Promise.all(middles);
  expect(Math.abs(bubble - line)).toBeLessThan(5);
  await title.fill('Rest');
  await page.clock.runFor(2000);
  const box = await title.boundingBox();
  await dragSecond((box?.x ?? 0) + 1, (box?.y ?? 0) + 10);
  expect(await notesSketch(page)).toBe('p(one) p(two)');
  expect(await title.inputValue()).toBe('three Rest');
  await keys(page, '{Control+z}');
  expect(await notesSketch(page)).toBe('p(one) p(three) p(two)');
  expect(await title.inputValue()).toBe('Rest');
  const head = await page.getByLabel('Document title').boundingBox();
  await dragSecond((head?.x ?? 0) + 1, (head?.y ?? 0) + 10);
  expect(await notesSketch(page)).toBe('p(one) p(three) p(two)');
  expect(await page.getByLabel('Document title').inputValue()).toBe('');
});

test("a word that is dragged out of a section's title into its text leaves the title, and an undo brings it back", async () => {
  const page = await open();
  await begin(page, withBlocks('', [paragraph('one two')]));
  const title = page.getByLabel('Section title').first();
  await title.fill('Rest and peace');
  await title.dblclick({ position: { x: 12, y: 10 } });
  const [from, to] = [await title.boundingBox(), await firstNotes(page).locator('p').boundingBox()];
  await page.mouse.move((from?.x ?? 0) + 12, (from?.y ?? 0) + 10);
  await page.mouse.down();
  await page.mouse.move((to?.x ?? 0) + 6, (to?.y ?? 0) + 10, { steps: 4 });
  await page.mouse.move((to?.x ?? 0) + 1, (to?.y ?? 0) + 10);
  await page.mouse.up();
  expect([await title.inputValue(), await notesSketch(page)]).toEqual(['and peace', 'p(Rest one two)']);
  await keys(page, '{Control+z}');
  expect([await title.inputValue(), await notesSketch(page)]).toEqual(['Rest and peace', 'p(one two)']);
});

test('who comes back into a text has only a caret there, whatever was selected', async () => {
  const page = await open();
  const lines = firstNotes(page).locator('p');
  const [start, end] = [{ position: { x: 1, y: 8 } }, { position: { x: 200, y: 8 } }];
  const dragBack = async () => {
    await lines.last().hover(end);
    await page.mouse.down();
    await lines.last().hover(start);
    await page.mouse.up();
  };
  const tabBack = async () => {
    await page.getByLabel('Section title').first().click();
    await keys(page, '{Tab}');
  };
  for (const [comeBack, stored] of [
    [() => lines.last().click(start), 'p(one two) p(And three four)'],
    [dragBack, 'p(one two) p(And )'],
    [tabBack, 'p(one twoAnd ) p(three four)'],
  ] as const) {
    await begin(page, withBlocks('', [paragraph('one two'), paragraph('three four')]));
    await lines.first().click({ clickCount: 3 });
    await page.locator('#rich_second .bx-editor-content').click();
    await comeBack();
    await keys(page, 'And ');
    expect.soft(await notesSketch(page)).toBe(stored);
  }
});

test('each paragraph and each list runs in the direction of its words', async () => {
  const page = await open();
  await begin(page);
  await keys(page, 'Grace{Enter}חסד ואמת (Psalm 23){Enter}שלום means peace{Enter}- שלום{Enter}אמת');
  const sides = () =>
    firstNotes(page)
      .locator('p')
      .evaluateAll((lines) =>
        lines.map((line) => {
          const words = new Range();
          words.selectNodeContents(line);
          const [own, around] = [words.getBoundingClientRect(), line.getBoundingClientRect()];
          return own.right > around.right - 2 ? 'right' : 'left';
        }),
      );
  expect(await sides()).toEqual(['left', 'right', 'left', 'right', 'right']);
  expect(
    await firstNotes(page)
      .locator('ul')
      .evaluate((list) => getComputedStyle(list).direction),
  ).toBe('rtl');
  await keys(page, ' is truth{Enter}and grace is grace');
  const list = 'ul(li(p(שלום))li(p(אמת is truth))li(p(and grace is grace)))';
  expect(await notesSketch(page)).toContain(list);
  expect(await sides()).toEqual(['left', 'right', 'left', 'left', 'left', 'left']);
  await begin(page);
  await paste(page, '<blockquote><p>שלום</p><p>חסד ואמת</p><p>that is peace</p></blockquote>');
  expect(await sides()).toEqual(['right', 'right', 'left']);
  const quotation = firstNotes(page).locator('blockquote');
  expect(await quotation.evaluate((box) => getComputedStyle(box).direction)).toBe('rtl');
});

test('a number stays behind the Hebrew word that it follows, and what is typed between them too', async () => {
  const page = await open();
  await begin(page);
  await keys(page, 'The word חסד, 26 times');
  /** The words by where they stand from the left. */
  const seen = () =>
    firstNotes(page).evaluate((surface) => {
      const walker = document.createTreeWalker(surface, NodeFilter.SHOW_TEXT);
      const words: { left: number; text: string }[] = [];
      for (let node = walker.nextNode(); node; node = walker.nextNode())
        for (const { 0: text, index } of (node.textContent ?? '').matchAll(/[\p{L}\d]+/gu)) {
          const range = new Range();
          range.setStart(node, index);
          range.setEnd(node, index + text.length);
          words.push({ left: range.getBoundingClientRect().left, text });
        }
      return words
        .sort((one, other) => one.left - other.left)
        .map(({ text }) => text)
        .join(' ');
    });
  expect(await seen()).toBe('The word חסד 26 times');
  await keys(page, `{ArrowLeft*${', 26 times'.length}} or grace`);
  expect(await seen()).toBe('The word חסד or grace 26 times');
  expect(await notesSketch(page)).toBe('p(The word חסד or grace, 26 times)');
  await begin(page);
  await keys(page, '- שלום 237 times{Enter}רעה (1){Enter}the flock');
  const lines = firstNotes(page).locator('li');
  expect(
    await lines.nth(1).evaluate((line) => getComputedStyle(line.firstElementChild ?? line).direction),
  ).toBe('ltr');
  expect(await lines.nth(1).locator('bdi').textContent()).toBe('רעה');
});

test('a letter that is composed is stored once, and an undo takes no other words back with it', async () => {
  const page = await open();
  await begin(page, 'caf');
  const session = await page.context().newCDPSession(page);
  await session.send('Input.imeSetComposition', { text: '´', selectionStart: 1, selectionEnd: 1 });
  await page.clock.runFor(1000);
  await session.send('Input.insertText', { text: 'é' });
  expect(await notesSketch(page)).toBe('p(café)');
  await keys(page, '{Enter}two{ArrowUp}{Home}');
  await compose(page, '´', 'É');
  expect(await notesSketch(page)).toBe('p(Écafé) p(two)');
  await keys(page, '{Control+z}');
  expect(await notesSketch(page)).toBe('p(café) p(two)');
});

test('who dictates a new line goes on in that, however the words come', async () => {
  const page = await open();
  await begin(page);
  await keys(page, 'a{Enter}b{Enter}c{Control+Home}{End}');
  await page.keyboard.insertText(' one.\nTwo.');
  await compose(page, ' thr', ' Three.\nFour.');
  for (const words of [' Five.', '\n', 'Six.']) await page.keyboard.insertText(words);
  expect(await notesSketch(page)).toBe('p(a one.) p(Two. Three.) p(Four. Five.) p(Six.) p(b) p(c)');
});

test('what other writers have stored is shown whole, and stored whole after the next key', async () => {
  const page = await open();
  const run = (text: string) => ({ type: 'text', text });
  const content = [
    { type: 'heading', attrs: { level: 1 }, content: [run('a')] },
    run('b'),
    { type: 'paragraph', content: [paragraph('c'), paragraph('d')] },
    { type: 'table', content: [paragraph('e')] },
  ];
  for (const [notes, stored] of [
    [JSON.stringify({ type: 'doc', content }), 'h1(a) p(b) p(c) p(d) p(e!)'],
    ['S:\n\nO:', 'p(S://O:!)'],
    ['{"broken', 'p({"broken!)'],
  ]) {
    await begin(page, notes);
    await keys(page, '!');
    expect(await notesSketch(page)).toBe(stored);
  }
});

test('a highlight inside a highlight', async () => {
  const page = await open();
  const choose = async (name: string) => {
    await press(page, 'Highlight text');
    await page.locator('.bx-hl-palette').getByRole('menuitem', { name, exact: true }).click();
  };
  await begin(page, 'abcdef');
  await keys(page, '{Control+a}');
  await choose('Yellow');
  await keys(page, '{Home}{ArrowRight*2}{Shift+ArrowRight*2}');
  await choose('Green');
  expect(await notesSketch(page)).toBe('p([#FFF176:ab][#CCFF90:cd][#FFF176:ef])');
  await choose('No highlight');
  expect(await notesSketch(page)).toBe('p([#FFF176:ab]cd[#FFF176:ef])');
  expect(await page.evaluate(() => localStorage.getItem('bx_hl_last_color'))).toBe('#CCFF90');

  await keys(page, '{Home}{ArrowRight}{Control+Shift+h}');
  expect(await notesSketch(page), 'a caret means the whole highlight').toBe('p([#CCFF90:ab]cd[#FFF176:ef])');
  await keys(page, '{Control+End}{Enter}g{Control+a}{Control+Shift+h}');
  expect(await notesSketch(page)).toBe('p([#CCFF90:abcdef]) p([#CCFF90:g])');
  expect(await firstNotes(page).locator('mark').count()).toBe(2);

  await page.locator('#rich_second').getByTitle('Highlight text').click();
  await page.getByRole('menuitem', { name: 'Blue' }).click();
  expect(await page.locator('#rich_second mark').count(), 'a palette colours only its own selection').toBe(0);
  expect(await notesSketch(page)).toBe('p([#CCFF90:abcdef]) p([#CCFF90:g])');

  await firstNotes(page).focus();
  await keys(page, '{Control+End}');
  await choose('No highlight');
  await keys(page, ' h ');
  await choose('Pink');
  await keys(page, 'i j{Backspace}k{Control+Shift+h}l');
  expect(await notesSketch(page), 'a caret behind one means the next letters').toBe(
    'p([#CCFF90:abcdef]) p([#CCFF90:g] h [#F48FB1:i k]l)',
  );
});

test('the bubble over a selection, and the palette by keyboard', async () => {
  const page = await open();
  const bubble = page.getByRole('menu', { name: 'Quick highlight' });
  await begin(page, 'one two');
  await keys(page, '{Shift+ArrowLeft*3}');
  await bubble.getByRole('menuitem', { name: 'Highlight #81D4FA' }).click();
  expect([await notesSketch(page), await bubble.count()]).toEqual(['p(one [#81D4FA:two])', 0]);

  await page.clock.runFor(250);
  await keys(page, '{Home}{Shift+ArrowRight*3}');
  await bubble.waitFor();
  const offered = bubble.getByRole('menuitem', { name: /#/ });
  // It is drawn anew after each of the keys.
  await expect
    .poll(() => offered.evaluateAll((colours) => colours.map((colour) => colour.getAttribute('title'))))
    .toEqual(['#81D4FA', '#FFF176', '#CCFF90', '#F48FB1', '#FF8A80']);
  await keys(page, '{Escape}');
  await page.clock.runFor(50);
  expect(await bubble.count()).toBe(0);

  await keys(page, '{Escape}{Shift+Tab}{ArrowRight*3}{Enter}{ArrowRight*2}{Enter}');
  expect(await notesSketch(page)).toBe('p([#CCFF90:one] [#81D4FA:two])');
  await press(page, 'Highlight text');
  await page.getByLabel('Custom highlight color').fill('#123456');
  expect(await page.locator('.bx-hl-recent button').first().getAttribute('title')).toBe('#123456');
  await keys(page, '{Escape}{End}!');
  expect(await notesSketch(page)).toBe('p([#123456:one] [#81D4FA:two]!)');

  await keys(page, '{Enter}{Shift+ArrowLeft}');
  await page.clock.runFor(50);
  expect(await bubble.count(), 'over the end of a line').toBe(0);
});

test('whoever types beside an open palette, or in it, writes on in the text', async () => {
  const page = await open();
  await begin(page, 'one');
  for (const script of [' two', '{ArrowRight}, three']) {
    await press(page, 'Highlight text');
    await keys(page, script);
    expect(await page.locator('.bx-hl-palette').count()).toBe(0);
  }
  expect(await notesSketch(page)).toBe('p(one two, three)');
});

test('the bubble leaves the lines beside the selection free, however wide the window is', async () => {
  const page = await open();
  await begin(page, withBlocks('', ['one', 'two', 'three', 'four', 'five'].map(paragraph)));
  for (const width of [420, 700, 850, 1180, 1600]) {
    await page.setViewportSize({ width, height: 800 });
    const lines = firstNotes(page).locator('p');
    await lines.nth(2).click({ clickCount: 3, position: { x: 8, y: 8 } });
    await page.getByRole('menu', { name: 'Quick highlight' }).waitFor();
    for (const index of [1, 3])
      await lines.nth(index).click({ trial: true, position: { x: 8, y: 8 }, timeout: 5000 });
  }
});

test('the line that is being written keeps clear of the toolbar', async () => {
  const page = await open();
  await begin(
    page,
    withBlocks(
      '',
      Array.from({ length: 60 }, (_, index) => paragraph(`Line ${index}`)),
    ),
  );
  await keys(page, '{Control+End}{ArrowUp*40}');
  const covered = () =>
    page.evaluate(() => {
      const toolbar = document.querySelector('.bx-notes-rich > .bx-rich-toolbar')?.getBoundingClientRect();
      const line = getSelection()?.getRangeAt(0).getBoundingClientRect();
      return toolbar && line && toolbar.bottom - line.top;
    });
  expect(await covered()).toBeLessThanOrEqual(0);
  // So does a line that an undo brings back.
  await firstNotes(page).locator('p').nth(20).click({ clickCount: 3 });
  await keys(page, '{Control+x}{Control+End}{Control+z}');
  expect(await covered()).toBeLessThanOrEqual(0);
  // From the text to the toolbar over it, the place in the text stays.
  const scrolled = () => page.locator('#editor').evaluate(({ scrollTop }) => scrollTop);
  const before = await scrolled();
  await keys(page, '{Escape}{Shift+Tab}');
  await page.locator('.bx-rich-toolbar :focus').waitFor();
  expect(await scrolled()).toBe(before);
});
