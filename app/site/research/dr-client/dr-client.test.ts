/*
 * Runs the client in a real page and checks what a caller sees of it. The first test follows the
 * two choices from storage through the controls to the listeners and back to storage. The second
 * feeds chosen stream frames to the ask request and looks at the answer, the callbacks and the
 * error texts.
 */
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';
import { streamed } from '../../../../tools/testing/stream';

test('the two choices are stored, shown and told', async () => {
  // Neither value has the exact spelling that the client takes, so the page must start with off
  // and 'narrative'.
  const page = await openModule('shared/dr-client', {
    storage: { qv_dr_mode_v1: 'true', qv_dr_answer_mode_v1: 'Evidence' },
  });
  const seen = await page.evaluate(() => {
    const { DR } = window;
    const heard: unknown[] = [DR?.isOn(), DR?.getAnswerMode()];
    DR?.onChange((on) => heard.push(on));
    window.addEventListener('qv:dr-answer-mode-changed', (event) =>
      heard.push((event as CustomEvent).detail.mode),
    );
    const pill = DR?.pill(document.body);
    pill?.click();
    // The pill's click has already turned it on; the listener hears true again, as toggle tells
    // even when nothing changes.
    DR?.toggle(true);
    const control = DR?.answerModeControl(document.body);
    // Asking for the control again on the same host returns the first one, so its second button,
    // Evidence, also changes what control shows.
    DR?.answerModeControl(document.body)?.querySelectorAll('button')[1]?.click();
    const shown = [
      pill?.textContent,
      control?.querySelector('.active')?.textContent,
      document.documentElement.className,
    ];
    return { heard, shown, stored: { ...localStorage } };
  });
  expect(seen).toEqual({
    heard: [false, 'narrative', true, true, 'evidence'],
    shown: ['Deep Research: On', 'Evidence', 'dr-on'],
    stored: { qv_dr_mode_v1: '1', qv_dr_answer_mode_v1: 'evidence' },
  });
});

test('a stream gives its answer, or says why not', async () => {
  const page = await openModule('shared/dr-client');
  const outcomeOf = async (...frames: unknown[]) => {
    // Each route serves one call, so every outcome gets its own frames.
    await page.route('**/api/dr-ask', streamed(...frames), { times: 1 });
    return page.evaluate(async () => {
      const told: unknown[] = [];
      const onSources = (sources: unknown) => told.push(sources);
      // Throws at each piece of text, to show that a failing listener doesn't stop the answer.
      const onDelta = () => {
        throw new Error('A listener fails');
      };
      const asked = window.DR?.fetchAskStream({ question: 'Why?', onSources, onDelta });
      return asked?.then((whole) => ({ ...whole, told })).catch((error) => error.message);
    });
  };
  // The 'x' is lost because its frame has sources, which are looked at first. '[DONE]' and 'null'
  // add nothing and don't end the stream. The second list replaces the sources without being told,
  // and the mode stays 'hybrid' as that list brings none.
  expect(
    await outcomeOf(
      { sources: [1], mode: 'hybrid', delta: 'x' },
      { delta: 'a' },
      '[DONE]',
      'null',
      { sources: [2] },
      { delta: 'b' },
    ),
  ).toEqual({ answer: 'ab', mode: 'hybrid', sources: [2], told: [[1]] });
  expect(await outcomeOf({ delta: 'a' }, { error: 'Overloaded' })).toBe('Overloaded');
  expect(await outcomeOf('{half')).toBe('Malformed Deep Research stream frame');
  expect(await page.evaluate(() => window.DR?.fetchSearch('one God').catch((error) => error.message))).toBe(
    '/api/dr-search?q=one%20God&limit=20 → 404',
  );
});
