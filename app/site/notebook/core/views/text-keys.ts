import { type Command, lineAt } from '../../../lib/writing/written';
import { change } from '../../../lib/writing/written-field';
import { enter, erase, eraseSign, FORMATS, paste, tab } from '../text/commands';
import { isItem } from '../text/signs';

/** A key in a text that is written as a note is. */
export function noteKey(event: KeyboardEvent): void {
  const { dataset } = event.currentTarget as HTMLElement;
  const leavesByTab = dataset.lastKey === 'Escape';
  dataset.lastKey = event.key;
  if (event.key !== 'Tab' || !leavesByTab) run(event, commandOf(event));
}

/** What is pasted, cut or erased in a text that is written as a note is. */
export function noteInput(event: InputEvent): void {
  const { inputType = '', data } = event;
  if (inputType.startsWith('delete')) run(event, erase);
  if (inputType === 'insertFromPaste' && data) run(event, (written) => paste(written, data));
}

/** A key in a short text elsewhere, which has lists as a note has, but no other signs. */
export function listKey(event: KeyboardEvent): void {
  const command = event.ctrlKey || event.metaKey ? undefined : commandOf(event);
  run(event, (written) => (isItem(lineAt(written).line) ? command?.(written) : undefined));
}

/** A key in a message. A Tab after its first words would lead to the button that posts it, and the next space press that. */
export function messageKey(event: KeyboardEvent): void {
  listKey(event);
  const { key, shiftKey, ctrlKey, metaKey } = event;
  if (key === 'Tab' && !shiftKey && !ctrlKey && !metaKey)
    run(event, (written) => (written.text ? tab(written, false) : undefined));
}

/** Whoever has come by Tab, on their way through the page, goes on by it. */
export function passThrough({ key, currentTarget }: KeyboardEvent): void {
  const { dataset } = currentTarget as HTMLElement;
  if (key === 'Tab') dataset.lastKey ??= 'Escape';
}

function run(event: Event, command: Command | undefined): void {
  const field = event.currentTarget as HTMLTextAreaElement;
  if (!event.defaultPrevented && command && change(field, command)) event.preventDefault();
}

/** What a key means for a text. The rest is the browser's. */
function commandOf(event: KeyboardEvent): Command | undefined {
  const { key, shiftKey, ctrlKey, metaKey, altKey, isComposing } = event;
  if (altKey || isComposing) return undefined;
  if (ctrlKey || metaKey)
    return shiftKey ? undefined : { b: FORMATS.bold, i: FORMATS.italic }[key.toLowerCase()];
  if (key === 'Tab') return (written) => tab(written, shiftKey);
  return shiftKey ? undefined : { Enter: enter, Backspace: eraseSign }[key];
}
