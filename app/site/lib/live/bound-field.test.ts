import { expect, test } from 'vitest';
import { createBoundField, directionOf, type TextField } from './bound-field';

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

test('who writes in a paragraph that others cut and paste goes on in it', () => {
  const field = Object.assign(new EventTarget(), {
    value: 'One.\nRuth gleans.',
    selectionStart: 9,
    selectionEnd: 9,
    selectionDirection: null,
    setSelectionRange: (selectionStart: number, selectionEnd: number) =>
      void Object.assign(field, { selectionStart, selectionEnd }),
    matches: () => true,
  });
  let text = field.value;
  const bound = createBoundField(
    () => text,
    () => {},
  );
  bound.bind(field as unknown as TextField);
  for (text of ['One.', 'Ruth gleans.\nOne.']) bound.show();
  expect(field.selectionStart).toBe('Ruth'.length);
});
