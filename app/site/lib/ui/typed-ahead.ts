/** What has been typed into a field, by lines, while the answer to it is on its way. */
const nextLines = new WeakMap<HTMLInputElement, string[]>();

/**
 * Has `take` answer what was entered in a field; what it doesn't take is back there. Otherwise one goes on in a text, and what
 * has been typed meanwhile comes along: `goOn` gets its lines, and is false where one doesn't.
 */
export async function enterTyped(
  field: HTMLInputElement,
  take: (typed: string) => Promise<boolean>,
  goOn: (lines: string[]) => boolean,
): Promise<void> {
  const typed = field.value.trim();
  if (!typed) return;
  field.value = '';
  const waiting = nextLines.get(field);
  if (waiting) return void waiting.push(typed);
  const lines: string[] = [];
  nextLines.set(field, lines);
  field.ariaBusy = 'true';
  const isTaken = await take(typed);
  field.ariaBusy = null;
  nextLines.delete(field);
  lines.push(field.value);
  const hasGoneOn = isTaken && goOn(lines);
  field.value = hasGoneOn ? '' : lines.filter(Boolean).join(' ');
  if (!isTaken) giveBack(field, typed);
}

/** Puts back what wasn't taken, to be corrected. What is typed next takes its place, unless some of that is there already. */
export function giveBack(field: HTMLInputElement, typed: string): void {
  const next = field.value;
  field.value = [typed, next].filter(Boolean).join(' ');
  if (!next) field.setSelectionRange(0, typed.length);
  // Nobody is asked about it as they leave: they know the answer.
  field.dataset.answered = field.value;
}
