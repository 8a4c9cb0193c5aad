/*
 * Exports four results from one page, one after the other: a passage guide, a doctrine trace, an
 * evidence answer and a narrative answer. Each is checked for its headings, texts and citations.
 * The first three texts are kept, because the last checks look in them for what belongs to another
 * mode.
 */
import { expect, test } from 'vitest';
import { exported, submit } from '../../../../tools/testing/explorer';
import { openPage } from '../../../../tools/testing/page';
import { EVIDENCE, GUIDE, libraryInUse, researchReplies, TRACE } from '../../../../tools/testing/research';
import { stored } from '../../research/core/test-library';

test('each mode exports its own result with its citations, and none that is hidden', async () => {
  // The address opens a chat of the stored library, whose passage guide is the first result.
  const page = await openPage('/explorer/#chat=c1', {
    storage: stored(libraryInUse()),
    replies: researchReplies,
  });
  const text = async () => (await exported(page, 'txt'))[1];
  /** What a word processor takes for the headings below the title. */
  const headings = async () =>
    [...(await exported(page, 'docx'))[1].matchAll(/\\keepn\\b(\\fs30|\\fs26)\S* ([^}]*?)\\par/g)].map(
      ([, size, words]) => (size === '\\fs30' ? words : `  ${words}`),
    );
  await page.locator('.pg-card').waitFor();
  const guide = await text();
  expect(await headings()).toEqual(expect.arrayContaining(['Context', '  Book overview', 'Keywords (2)']));
  // Its section is folded away.
  expect(guide).toContain(GUIDE.context.book_overview);
  expect(guide).toMatch(/^Keywords/m);
  expect(guide).toContain('1999), Acts 2:38.');
  // References are gathered from the mode's whole place, so a verse is cited even if its words are
  // not quoted.
  expect(guide, 'a verse that is only a chip').toContain('1999), Ephesians 2:13.');

  // Takes the trace from the stored chat “c2” and opens it by the page's own events, so no
  // question has to be typed.
  await page.evaluate(() => {
    const detail = { session: window.ChatHistory?.getById('c2') };
    window.dispatchEvent(new CustomEvent('qv:chat-history-open', { detail }));
    window.dispatchEvent(
      new CustomEvent('qv:doctrine-trace-open', {
        detail: { doctrine: 'baptism', trace: detail.session?.turns[0]?.trace },
      }),
    );
  });
  await page.locator('.qvdt-summary').waitFor();
  const trace = await text();
  expect(await headings()).toContain(TRACE.stages[0]?.title);
  expect(trace).toContain(TRACE.summary);
  expect(trace).toContain(TRACE.stages[0]?.title);
  expect(trace).toContain('1999), Exodus 14:22.');

  await page.click('#expTabDeep');
  await page.locator('#dr-answer-mode-wrap').getByText('Evidence').click();
  await submit(page, 'What is grace?');
  await page.locator('.dr-evidence').waitFor();
  const evidence = await text();
  expect(await headings()).toContain(EVIDENCE.claims[1]?.claim);
  expect(evidence).toContain(EVIDENCE.objections[0]?.response);
  expect(evidence).toContain('1999), Romans 3:24.');
  // The card says only that the text is missing. resultWithVerses looks the verse up and puts its
  // words in place of that remark.
  expect(evidence, 'a verse that came without its text').toContain('Being justified freely by his grace');

  await page.locator('#dr-answer-mode-wrap').getByText('Narrative').click();
  await submit(page, 'Is grace free?');
  // An answer that is still streaming isn't gathered, so the export waits until the sources are
  // there.
  await page.locator('.dr-turn .dr-sources').waitFor();
  // Whoever reads "[2]" finds it there, and not among the Bible's verses.
  expect(await text()).toMatch(
    /wages \[1\].*\nSources\n+\[1\] The Riches of His Grace · E\. M\. Harlan.*\n\[2\] The Latter/s,
  );
  expect(await headings()).toContain('Sources');

  // The earlier results may still stand in their hidden places; gather must keep to the place of
  // the present mode.
  expect(trace + evidence).not.toContain(GUIDE.context.book_overview);
  expect(evidence).not.toContain(TRACE.summary);
  // These are labels of buttons, which withoutRemarks takes out of the copy unless they are
  // references.
  expect(guide + trace + evidence).not.toMatch(/\+ Tray|Open in reader|Add to Builder/);
});
