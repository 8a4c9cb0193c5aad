import { messageOf } from '../../lib/basics/errors';
import { inFull } from '../../lib/bible/references';
import { render } from '../../lib/page/page';
import { toast } from '../../lib/ui/overlays/notice';
import { withoutBegunItem } from '../../notebook/core/text/signs';
import type { QvCollab } from '../../shared/collab';
import { createDrafts } from '../core/drafts';
import type { CollabAnnotation } from '../core/rows';
import { threadView } from './thread-view';

interface Verses {
  keyOf(verse: number): string;
  elementOf(verse: number): HTMLElement | null;
  annotationsOn(verse: number): CollabAnnotation[];
  onAdded(annotation: CollabAnnotation): void;
}

/** What was written about verses, open below them. A thread stays the same element for as long as it is open. */
export function createThreads(collab: QvCollab, verses: Verses) {
  const open = new Map<number, HTMLElement>();
  /** The passages that begin with these verses, and about which the user writes. */
  const ranges = new Map<number, string>();
  const placeOf = (verse: number) => ranges.get(verse) ?? verses.keyOf(verse);
  const saving = new Set<HTMLElement>();
  const drafts = createDrafts(collab.session()?.id);
  /** What was added from each field, until it is known to have arrived. Its answer may get lost. */
  const added = new Map<HTMLTextAreaElement, { typed: string; body: string; key: string }>();

  function draw(verse: number, element: HTMLElement): void {
    // The reader draws its chapter anew now and then; what is being typed here outlasts that.
    const place = verses.elementOf(verse);
    if (place && place.nextElementSibling !== element) place.after(element);
    const thread = {
      verse,
      key: verses.keyOf(verse),
      place: inFull(placeOf(verse)),
      annotations: verses.annotationsOn(verse),
      authorOf: collab.personOf,
      isSaving: saving.has(element),
      keepDraft: (text: string) => drafts.keep(verses.keyOf(verse), text),
      add: () => void add(verse, element),
      close: () => toggle(verse),
    };
    render(threadView(thread), element);
  }

  async function add(verse: number, element: HTMLElement): Promise<void> {
    const [type, field] = [element.querySelector('select'), element.querySelector('textarea')];
    const body = withoutBegunItem(field?.value.trim() ?? '');
    if (!body || !field || !type || saving.has(element)) return;
    const [key, typed] = [verses.keyOf(verse), field.value];
    field.focus();
    saving.add(element);
    added.set(field, { typed, body, key });
    draw(verse, element);
    try {
      verses.onAdded(
        await collab.addAnnotation({
          contextType: 'verse',
          contextKey: placeOf(verse),
          annotationType: type.value,
          body,
        }),
      );
      // What was added has pushed the form down.
      reveal(element.querySelector('.qv-collab-ann-form'));
    } catch (error) {
      if (added.has(field)) toast(messageOf(error, 'The annotation could not be added.'));
    }
    saving.delete(element);
    if (open.get(verse) === element) draw(verse, element);
  }

  /** Empties the field of what all can read now. The writer may have gone on meanwhile. */
  function hear({ author_id, body }: CollabAnnotation): void {
    const own =
      author_id === collab.participant()?.user_id && [...added].find(([, one]) => one.body === body);
    if (!own) return;
    const [field, { typed, key }] = own;
    if (field.value.startsWith(typed)) field.value = field.value.slice(typed.length);
    drafts.keep(key, field.value);
    added.delete(field);
  }

  function toggle(verse: number): void {
    const element = open.get(verse);
    if (element) {
      open.delete(verse);
      ranges.delete(verse);
      element.remove();
      return;
    }
    const thread = document.createElement('div');
    Object.assign(thread, { id: `qv-collab-thread-${verse}`, className: 'qv-collab-ann-thread' });
    open.set(verse, thread);
    draw(verse, thread);
    const field = thread.querySelector('textarea');
    if (field) void drafts.show(verses.keyOf(verse), field);
    reveal(thread);
  }

  return {
    toggle,
    hear,
    /** Opens the verse's thread unless it is, and lets the user write about a passage: "LUK.15.11-13". */
    write(verse: number, passage: string): void {
      ranges.set(verse, passage);
      const element = open.get(verse);
      if (element) draw(verse, element);
      else toggle(verse);
      const form = open.get(verse)?.querySelector('.qv-collab-ann-form');
      form?.querySelector('textarea')?.focus({ preventScroll: true });
      reveal(form);
    },
    draw(): void {
      for (const [verse, element] of open) draw(verse, element);
    },
    closeAll(): void {
      for (const element of open.values()) element.remove();
      open.clear();
      ranges.clear();
    },
  };
}

/** In the frame after a thread has come, the reader still brings its text back to where it was. */
function reveal(element: Element | null | undefined): void {
  const scroll = () => element?.scrollIntoView({ block: 'nearest' });
  requestAnimationFrame(() => requestAnimationFrame(scroll));
}
