import { fill, part, textOf } from '../account/core/page-parts';

/** A field whose text is saved by a button. The button shows that there is something to save. */
export interface TrackedField {
  saved(): string;
  /** The text is saved as it stands, or as the service has it now. */
  settle(text?: string): void;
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
    settle(text = textOf(fieldId)) {
      saved = text;
      fill(fieldId, text);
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
