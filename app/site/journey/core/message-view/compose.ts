import { asText } from '../../../lib/basics/values';
import { missingIn } from '../../../lib/bible/absent-books';
import { byChapter, readPassages, writePassages } from '../../../lib/bible/references';
import { html } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { joinListed } from '../../../lib/store/join/texts';
import { keepsNew } from '../../../lib/store/new-record';
import { keepJson, readJson, recordIn, removeKey, tellRefusedDraftDone } from '../../../lib/store/storage';
import { withOvertaking } from '../../../lib/store/typing';
import { joinTitles } from '../../../lib/store/versions';
import type { FormFields } from '../../../lib/ui/form-fields';
import { goOnBelowTitle, goOnByKey } from '../../../lib/ui/go-on-by-key';
import { partedWords } from '../../../lib/writing/moved-words';
import { showText } from '../../../lib/writing/written-field';
import { withoutBegunItem } from '../../../notebook/core/text/signs';
import { noteHabits } from '../../../notebook/core/views/text-keys';
import {
  MAX_BODY,
  MAX_MESSAGE_TITLE,
  type Message,
  type MessageFields,
  refsOf,
  type VerseAnchor,
} from '../messages';
import { field, openFormDialog } from '../views/form-dialog';
import { MB_CATEGORY_LABELS } from './filters';

interface Composition {
  /** The message that is edited. */
  message?: Message;
  /** What a new one begins with. Without it, that is what was begun here last, and has been neither saved nor let go. */
  begun?: Typed;
  /** Hears of whatever is typed or chosen. */
  onType?(typed: Typed): void;
  onSaved(id: string): void;
  onCancel?(): void;
}

const FIELDS = ['title', 'body', 'category', 'verseRefs', 'tags'] as const;
/** What stands in the form. */
export type Typed = Record<(typeof FIELDS)[number], string>;

const typedIn = (read: (name: keyof Typed) => string) =>
  Object.fromEntries(FIELDS.map((name) => [name, read(name)])) as Typed;

const DRAFT_KEY = 'qv_message_draft_v1';

export const asTyped = (stored: Record<string, unknown>) => typedIn((name) => asText(stored[name]));

/** The message that a form makes. */
export const fieldsOf = ({ title, body, category, verseRefs, tags }: Typed, before?: Message) => ({
  title,
  body: withoutBegunItem(body),
  category,
  verseRefs: anchorsOf(verseRefs, before),
  tags: entriesIn(tags),
});

/** Opens the dialog, and gives what puts another text into its body. */
export function openMbCompose({
  message,
  begun,
  onType,
  onSaved,
  onCancel,
}: Composition): (body: string) => void {
  const isDraft = !message && !begun;
  let typed = message ? typedOf(message) : (begun ?? asTyped(recordIn(readJson(DRAFT_KEY))));
  let isRefused = false;
  function letGo(): void {
    if (isDraft) removeKey(DRAFT_KEY);
    if (isRefused) tellRefusedDraftDone();
  }
  const form = openFormDialog({
    id: 'mbComposeDialog',
    title: message ? 'Edit Message' : 'New Message',
    fields: fieldsView(typed, message !== undefined),
    submitLabel: 'Save message',
    ...(isDraft && { holdsText: () => [typed.title, typed.body, typed.verseRefs, typed.tags].some(Boolean) }),
    isKept: () => !message && !isRefused,
    onInput({ value }) {
      typed = typedIn(value);
      isRefused = isDraft && !keepJson(DRAFT_KEY, typed);
      onType?.(typed);
    },
    onCancel() {
      letGo();
      onCancel?.();
    },
    async submit({ value, changed }, close) {
      const bank = window.MessageBank;
      const fields = fieldsOf(typedIn(value), message);
      if (!bank || (!fields.title && !fields.body)) return undefined;
      const today = message && bank.get(message.id);
      const save = () => {
        if (!message) return bank.compose(fields);
        if (today) return bank.update(today.id, changesOf(fields, changed, message, today));
        return bank.giveBack(message, fields);
      };
      const saved = save();
      if (!saved) return undefined;
      // The message may need the room of its draft.
      letGo();
      const isKept = today ? await bank.isKept() : await keepsNew(bank, saved.id);
      if (isKept) {
        close();
        onSaved(saved.id);
      } else isRefused = isDraft && !keepJson(DRAFT_KEY, typed);
      return undefined;
    },
  });
  return (text) => showText(form.elements.namedItem('body') as HTMLTextAreaElement, text);
}

/**
 * What was changed in the dialog. Another device may have changed the rest since it was opened, and where it has written in
 * the same text, both stay.
 */
function changesOf(
  fields: MessageFields,
  changed: FormFields['changed'],
  { title, body, verseRefs, tags }: Message,
  today: Message,
): MessageFields {
  const joined = {
    ...fields,
    ...(fields.title !== undefined && { title: joinTitles(title, fields.title, today.title) }),
    ...(fields.body !== undefined && {
      body: withOvertaking({ typed: fields.body, before: body.trim() }, today.body),
    }),
    verseRefs: fields.verseRefs && joinListed(verseRefs, fields.verseRefs, today.verseRefs),
    tags: fields.tags && joinListed(tags, fields.tags, today.tags),
  };
  return Object.fromEntries(Object.entries(joined).filter(([name]) => changed(name) !== undefined));
}

/** A title that was taken from a body may have several lines, which its field would run together. */
const titleInField = (title = '') => title.replace(/\s*\n\s*/g, ' ').trim();

/** Before the next entry. The verses of "Romans 8:28, 31" stay together. */
const COMMA = /,(?!\s*\d[\d:–-]*\s*(?:[,;]|$))/;

function entriesIn(text: string, comma: string | RegExp = ','): string[] {
  return text
    .split(comma)
    .map((entry) => entry.trim())
    .filter(Boolean);
}

const refsInField = (message: Message) =>
  refsOf(message)
    .map((ref) => phrase(ref))
    .join(', ');

/** Passages are named as everywhere, those of each chapter apart. What is none stays as it was typed. */
function namedAsEverywhere(typed: string): string[] {
  const passages = readPassages(typed);
  if (passages.length === 0 || missingIn(typed, passages)) return [typed];
  return byChapter(passages).map((together) => writePassages(together));
}

/** The verses that were typed. Those that the message had keep their stored words. */
function anchorsOf(typed: string, before: Message | undefined): VerseAnchor[] {
  // An untouched field changes nothing: a stored reference may have a comma of its own.
  if (before && typed === refsInField(before)) return before.verseRefs;
  return entriesIn(typed, COMMA)
    .flatMap(namedAsEverywhere)
    .map((ref) => before?.verseRefs.find((known) => known.ref === ref) ?? { ref, text: '' });
}

const typedOf = (message: Message): Typed => ({
  title: titleInField(message.title),
  body: message.body,
  category: message.category,
  verseRefs: refsInField(message),
  tags: message.tags.join(', '),
});

/** How long a text may get. One that another tool has sent or two devices have written is longer, and has room for changes. */
const limitOf = (text: string, usual: number) => (text.length < usual ? usual : text.length + usual / 10);

/** Whoever changes a message goes on in its text, and a new one begins with its title. What is written stands in the order of the Tab key. */
function fieldsView({ title, body, category, verseRefs, tags }: Typed, isChange: boolean) {
  const option = ([value, label]: [string, string]) =>
    html`<option value=${value} ?selected=${value === category}>${phrase(label)}</option>`;
  return html`${field(
    'Title',
    html`<input ${partedWords()} name="title" maxlength=${MAX_MESSAGE_TITLE} placeholder="Give this message a title…" value=${title} ?autofocus=${!isChange}
        @keydown=${goOnByKey((input) => input.closest('form')?.querySelector('textarea'), isChange ? goOnBelowTitle : undefined)}>`,
    '(optional)',
  )}
    ${field('Message', html`<textarea ${noteHabits()} name="body" rows="6" maxlength=${limitOf(body, MAX_BODY)} placeholder="Write your message here…" ?autofocus=${isChange} .value=${body}></textarea>`)}
    ${field(
      'Verse references',
      html`<input name="verseRefs" data-takes="references" maxlength=${limitOf(verseRefs, 500)} placeholder="John 3:16, Romans 8:28…" value=${verseRefs}>`,
      '(comma-separated, e.g. John 3:16, Romans 8:28)',
    )}
    <div class="mb-compose-foot">
      ${field(
        'Tags',
        html`<input name="tags" maxlength=${limitOf(tags, 300)} placeholder="faith, grace, healing…" value=${tags}>`,
        '(comma-separated)',
      )}
      ${field('Category', html`<select name="category">${[...MB_CATEGORY_LABELS].map(option)}</select>`)}
    </div>`;
}
