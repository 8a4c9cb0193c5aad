/*
 * Checks which key presses and menu commands count as undo or redo, and how a bound field keeps
 * its caret and the user's sentence while others change the text. The field is a plain event
 * target that carries a value and a selection, so each test must move these by hand between
 * `beforeinput` and `input`, as a browser would. Others' changes are played by assigning the
 * variable that `read` returns and then calling `show`.
 */
import { expect, test, vi } from 'vitest';
import { createBoundField, directionOf, type TextField } from './bound-field';

/**
 * In the Greek and Russian cases `key` holds no Latin letter, so just these codes tell which key
 * was pressed.
 */
const [y, z] = [89, 90];

test.each([
  ['z', { key: 'z', keyCode: z, ctrlKey: true }, 'undo'],
  ['Z with Caps Lock', { key: 'Z', keyCode: z, ctrlKey: true }, 'undo'],
  ['Greek, where Y types υ', { key: 'υ', keyCode: y, ctrlKey: true }, 'redo'],
  ['Russian, where Z types я', { key: 'Я', keyCode: z, metaKey: true, shiftKey: true }, 'redo'],
  ['a German keyboard, where Z is elsewhere', { key: 'z', code: 'KeyY', keyCode: z, ctrlKey: true }, 'undo'],
  ['a letter', { key: 'z', keyCode: z }, undefined],
  ['a letter typed by AltGr', { key: 'ż', keyCode: z, ctrlKey: true, altKey: true }, undefined],
  ['the browser’s menu', { inputType: 'historyRedo' }, 'redo'],
])('%s', (_, event, direction) => {
  expect(directionOf(event as KeyboardEvent & InputEvent)).toBe(direction);
});

function fieldWith(value: string, caret: number) {
  const field = Object.assign(new EventTarget(), {
    value,
    selectionStart: caret,
    selectionEnd: caret,
    selectionDirection: null,
    setSelectionRange: (selectionStart: number, selectionEnd: number) =>
      void Object.assign(field, { selectionStart, selectionEnd }),
    matches: () => true,
  });
  return field;
}

test('an undo takes back a phrase, however fast one types, and whoever comes back begins another', () => {
  const field = fieldWith('', 0);
  const steps: string[] = [];
  const bound = createBoundField(
    () => field.value,
    () => steps.push(`${steps.pop() ?? ''}${field.value.at(-1)}`),
    () => ({
      undo: () => undefined,
      redo: () => undefined,
      stopCapturing: () => steps.push(''),
      write: (_before, _after, edit) => edit(),
    }),
  );
  bound.bind(field as unknown as TextField);
  function type(text: string): void {
    for (const data of text) {
      // Has to come before the value changes: the bound field notes the caret here as the place
      // where typing began.
      field.dispatchEvent(new Event('beforeinput'));
      field.value += data;
      field.setSelectionRange(field.value.length, field.value.length);
      field.dispatchEvent(Object.assign(new Event('input'), { inputType: 'insertText', data }));
    }
  }
  type('Ruth gleans. Boaz ');
  field.dispatchEvent(new Event('blur'));
  type('sees her');
  expect(steps).toEqual(['Ruth gleans. ', 'Boaz ', 'sees her']);
});

test('who writes in a paragraph that others cut and paste goes on in it', () => {
  const field = fieldWith('One.\nRuth gleans.', 9);
  let text = field.value;
  const bound = createBoundField(
    () => text,
    () => {},
  );
  bound.bind(field as unknown as TextField);
  // The loop assigns the outer `text`. The paragraph vanishes, then returns as the first line, so
  // the caret goes from 9, behind "Ruth" in line two, to 4.
  for (text of ['One.', 'Ruth gleans.\nOne.']) bound.show();
  expect(field.selectionStart).toBe('Ruth'.length);
});

function typeInto(field: ReturnType<typeof fieldWith>, text: string): void {
  field.dispatchEvent(new Event('beforeinput'));
  field.value += text;
  field.setSelectionRange(field.value.length, field.value.length);
  field.dispatchEvent(new Event('input'));
}

// The number is how many milliseconds pass between typing and the deletion: 5000 is beyond the
// 2000 within which someone counts as still writing.
test.each<[string, string, (field: EventTarget) => void, number?]>([
  ['is still writing it has it in a line of their own', 'One.\nWe go on', () => {}],
  ['had written it before writes where the caret stands', 'One. on', () => {}, 5000],
  ['clicks there writes there', 'One. on', (field) => field.dispatchEvent(new Event('pointerdown'))],
  [
    'goes there by a key writes there',
    'One. on',
    (field) => field.dispatchEvent(Object.assign(new Event('keydown'), { key: 'End' })),
  ],
  ['comes back later writes where the caret stands', 'One. on', () => vi.setSystemTime(Date.now() + 10_000)],
])('of those whose sentence others have deleted, who %s', (_, expected, meanwhile, before = 0) => {
  vi.useFakeTimers();
  const field = fieldWith('One. We', 7);
  let text = field.value;
  const bound = createBoundField(
    () => text,
    () => {},
  );
  bound.bind(field as unknown as TextField);
  typeInto(field, ' go');
  vi.setSystemTime(Date.now() + before);
  text = 'One.';
  bound.show();
  meanwhile(field);
  // With the sentence still remembered, " on" typed at 4 becomes a line break, "We go" and " on".
  typeInto(field, ' on');
  vi.useRealTimers();
  expect(field.value).toBe(expected);
});
