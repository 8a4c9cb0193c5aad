/*
 * Drives the builder in a browser page along three ways to a verse: the field that adds verses to
 * the notes, the main text, and the offer in a plain text area. Each test opens its own page, but
 * the steps within one build on each other, so their order matters.
 */
import { expect, test } from 'vitest';
import { notesSketch, openBuilder, savedDocs } from '../../../../tools/testing/builder';

test('verses are added by their references', async () => {
  const page = await openBuilder([{ sections: [{ notes: 'Hello' }] }]);
  const field = page.locator('.bx-add-verse input');
  const chips = () => page.locator('.bx-verse-chip-ref').allInnerTexts();
  const add = async (ref: string) => {
    await field.fill(ref);
    await field.press('Enter');
  };
  await add('1 Cor. 13:4–7');
  await expect.poll(chips).toEqual(['1 Corinthians 13:4-7']);
  expect(await notesSketch(page)).toMatch(
    /^p\(Hello\) verse\(1 Corinthians 13:4-7 — Charity suffereth .* \[5\] Doth not .* endureth all things\.\)/,
  );
  // The first entry is refused only because the same passage was added above. Each refused entry
  // has to stay in the field as typed.
  for (const [ref, message] of Object.entries({
    '1 Cor. 13:4–7': 'Already added',
    'Hezekiah 3:16': 'Could not parse reference.',
    'John 3:35-40': 'John 3 has 36 verses.',
    'See Timothy 3:16': 'Do you mean 1 Timothy 3:16 or 2 Timothy 3:16?',
    'Acts 2:38; John 30:1': 'John has 21 chapters.',
  })) {
    await add(ref);
    await expect.poll(() => page.locator('#toast').textContent()).toBe(message);
    expect(await field.inputValue()).toBe(ref);
  }
  await add('EZE.37.1');
  await expect.poll(chips).toContain('Ezekiel 37:1');
  await add('John 3:16; Acts 2:38; jn 3:16');
  // The first two chips, 1 Corinthians and Ezekiel, stay in front. Of the three references typed,
  // “jn 3:16” repeats the first and so adds no chip.
  await expect.poll(chips).toEqual([...(await chips()).slice(0, 2), 'John 3:16', 'Acts 2:38']);
  expect(await notesSketch(page)).toMatch(/verse\(John 3:16 — .* verse\(Acts 2:38 — /);
  await add('Luke 15:1-2, 11');
  await expect.poll(chips).toContain('Luke 15:1-2, 11');
  expect(await notesSketch(page)).toMatch(
    /verse\(Luke 15:1-2, 11 — Then drew .* \[2\] And the .* \[11\] And he said/,
  );
  await add('Isaiah 52:15–53:2');
  // Where a passage runs into another chapter, the first number there carries the chapter, as in
  // [53:1], and the next is plain again, [2].
  await expect
    .poll(() => notesSketch(page))
    .toMatch(/Isaiah 52:15-53:2 — So shall he .* \[53:1\] Who hath believed .* \[2\] For he shall grow/);
  await add('Jude 3');
  await expect.poll(() => notesSketch(page)).toContain('Jude 1:3 — Beloved, when I gave');
  // Jude 3 is there already, so only Hebrews is added, and the message names the one left out.
  await add('Heb 1:1; Jude 3');
  await expect.poll(chips).toContain('Hebrews 1:1');
  expect(await page.locator('#toast').textContent()).toBe('Already added: Jude 1:3');
});

test('a main text that is a passage is named as everywhere, and any other words stay', async () => {
  const page = await openBuilder([{ title: 'Born again' }]);
  const field = page.locator('#docMainText');
  // An empty message means that the toast isn't looked at.
  for (const [typed, shown, message] of [
    ['Jhon 3 16', 'John 3:16', ''],
    ['The new birth (John 3)', 'The new birth (John 3)', ''],
    ['mark 17:2', 'mark 17:2', 'Mark has 16 chapters.'],
  ]) {
    await field.fill(typed ?? '');
    await field.press('Tab');
    expect(await field.inputValue()).toBe(shown);
    expect((await savedDocs(page))[0]?.mainText).toBe(shown);
    if (message) expect(await page.locator('#toast').textContent()).toBe(message);
  }
});

test('a text area offers the verse before its caret', async () => {
  const page = await openBuilder();
  await page.evaluate(() => {
    const area = document.createElement('textarea');
    document.getElementById('editor')?.append(area);
    // The callback only notes the text, so the unchanged value below shows that the offer itself
    // writes nothing into the area.
    window.BX_Autocomplete?.attach(area, ({ text }) => area.setAttribute('data-taken', text));
  });
  const area = page.locator('#editor > textarea');
  await area.fill('as in John 11:35');
  // The lookup starts only after a pause in typing. Without this wait, Enter could come before
  // there is a verse to take.
  await page.locator('.bx-ac').waitFor();
  await area.press('Enter');
  expect([await area.getAttribute('data-taken'), await area.inputValue()]).toEqual([
    'Jesus wept.',
    'as in John 11:35',
  ]);
  expect(await page.locator('.bx-ac').isVisible()).toBe(false);
});
