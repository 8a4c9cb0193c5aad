import { asTime } from '../../lib/basics/values';
import { isRecord } from '../../lib/store/storage';
import { isOvertaken as isTextOvertaken, type Typing, withOvertaking } from '../../lib/store/typing';

/** Where what is typed waits, by verse ("JHN.3.16"). */
export const NOTE_DRAFTS_KEY = 'qv_note_drafts_v1';

/** A note as the editor's two fields hold it. */
export interface NoteFields {
  text: string;
  /** Parted by commas. */
  tags: string;
}

/** What has been typed for a verse's note and not saved yet. A field that wasn't changed follows the saved note. */
export interface NoteDraft {
  text?: Typing;
  tags?: Typing;
  /** Whether the editor comes back with the verse. A draft that was put aside waits until the note is opened again. */
  isOpen: boolean;
  /** When it was last typed into; 0 for a draft from before times were kept. */
  at: number;
}

export function asDraft(found: unknown): NoteDraft | undefined {
  if (!isRecord(found)) return undefined;
  const [text, tags] = [asTyping(found.text), asTyping(found.tags)];
  return text || tags ? { text, tags, isOpen: found.isOpen === true, at: asTime(found.at) } : undefined;
}

function asTyping(found: unknown): Typing | undefined {
  // The oldest drafts are plain texts.
  const { typed, before } = isRecord(found) ? found : { typed: found, before: '' };
  return typeof typed === 'string' ? { typed, before: String(before ?? '') } : undefined;
}

/** The draft after typing into a field; none when the fields say what is saved. */
export function withTyped(
  draft: NoteDraft | undefined,
  saved: NoteFields,
  field: keyof NoteFields,
  typed: string,
): NoteDraft | undefined {
  const change =
    typed === saved[field] ? undefined : { typed, before: draft?.[field]?.before ?? saved[field] };
  return asDraft({ ...draft, [field]: change, isOpen: true, at: Date.now() });
}

/** Whether the note has got a text, on another page or device, that the draft knows nothing of. */
export function isOvertaken({ text }: NoteDraft, saved: NoteFields): boolean {
  return text !== undefined && isTextOvertaken(text, saved.text);
}

/** What saving the draft makes of the note. Where that has changed meanwhile, both are kept. */
export function applyDraft(draft: NoteDraft, saved: NoteFields): NoteFields {
  const { text, tags } = draft;
  return {
    text: text ? withOvertaking(text, saved.text) : saved.text,
    tags: tags ? bothTags(tags, saved.tags) : saved.tags,
  };
}

function bothTags({ typed, before }: Typing, newer: string): string {
  const known = before.split(', ');
  return [typed, ...newer.split(', ').filter((tag) => tag && !known.includes(tag))].join(', ');
}
