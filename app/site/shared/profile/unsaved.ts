import { fill, part, textOf } from '../account/core/page-parts';

/** A field whose text is saved by a button. The button shows that there is something to save. */
export interface TrackedField {
  saved(): string;
  /** The service has this text now. What was typed since it was sent stays in the field. */
  settle(text: string, sent: string): void;
}

const fields = new Set<() => boolean>();

export function trackField(fieldId: string, buttonId: string): TrackedField {
  let saved = textOf(fieldId);
  const isDirty = () => textOf(fieldId) !== saved;
  const show = () => part(buttonId)?.classList.toggle('dirty', isDirty());
  part(fieldId)?.addEventListener('input', show);
  fields.add(isDirty);
  return {
    saved: () => saved,
    settle(text, sent) {
      saved = text;
      if (textOf(fieldId) === sent) fill(fieldId, text);
      show();
    },
  };
}

function askBeforeLeaving(event: BeforeUnloadEvent): void {
  if ([...fields].some((isDirty) => isDirty())) event.preventDefault();
}

export function guardUnsaved(): void {
  window.addEventListener('beforeunload', askBeforeLeaving);
}

const LEAVES_MS = 900;

/** Leaves the page once the user has read why. There is nobody left who could save anything. */
export function leaveSoon(beforehand = () => {}): void {
  window.removeEventListener('beforeunload', askBeforeLeaving);
  setTimeout(() => {
    beforehand();
    location.href = '/';
  }, LEAVES_MS);
}
