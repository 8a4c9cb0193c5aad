import { asText } from '../../../lib/basics/values';
import { html, nothing, render } from '../../../lib/page/page';
import { onSignOut } from '../../../lib/store/account';
import { keepsNew } from '../../../lib/store/new-record';
import { createSharedDraft } from '../../../lib/store/shared-draft';
import { withOvertaking } from '../../../lib/store/typing';
import { isSaveKey, withCommandKey } from '../../../lib/ui/command-key';
import { stayInText } from '../../../lib/ui/stay-in-text';
import { showText } from '../../../lib/writing/written-field';
import { withoutBegunItem } from '../../../notebook/core/text/signs';
import { backToText, noteHabits } from '../../../notebook/core/views/text-keys';
import { CATEGORIES, MAX_BODY, titleOfText } from '../messages';
import { asTyped, fieldsOf, openMbCompose, type Typed } from './compose';
import type { MessageViewOptions } from './options';

const DRAFT_KEY = 'qv_quick_capture_v1';

/** What is jotted, with the details that the dialog has for it. */
type Draft = Omit<Typed, 'body'> & { text: string };

function asDraft(found: Record<string, unknown>): Draft {
  const { title, category, verseRefs, tags } = asTyped(found);
  // Two windows may have chosen one each.
  const known = CATEGORIES.includes(category) ? category : '';
  return { text: asText(found.text), title, category: known, verseRefs, tags };
}

/** The box that saves a note in one step. Its field holds the text, so nothing that is drawn around it disturbs that. */
export function createQuickCapture(options: MessageViewOptions, open: (id: string) => void): HTMLElement {
  const box = Object.assign(document.createElement('div'), { className: 'mb-quick' });
  const field = () => box.querySelector('textarea') as HTMLTextAreaElement;
  /** What has gone on into the dialog with the details, which doesn't count as written there. */
  let passedOn = '';
  /** What is jotted outlasts the page. */
  function keepDraft(details?: Omit<Draft, 'text'>): void {
    const [text, before] = [field().value || passedOn, shared.read()];
    // Those of one note are none of the next.
    const isSame = text !== '' && before.text !== '';
    shared.keep(asDraft({ ...(details ?? (isSame && before)), text }));
  }
  const fillBox = (text: string) => showText(field(), text);
  /** Shows what another window has written, here or in the dialog. */
  let showNews = fillBox;
  const shared = createSharedDraft(DRAFT_KEY, asDraft, () => showNews(shared.read().text));

  async function doQuickSave(): Promise<void> {
    const typed = field().value;
    const body = withoutBegunItem(typed.trim());
    field().focus();
    const bank = window.MessageBank;
    const [firstLine = ''] = body.split('\n');
    const details = shared.read();
    const fields = fieldsOf({ ...details, body });
    const message = body && bank?.compose({ ...fields, title: fields.title || titleOfText(firstLine) });
    if (!bank || !message) return;
    // The message may need the room of its draft.
    field().value = '';
    keepDraft();
    if (await keepsNew(bank, message.id)) {
      box.animate(
        { backgroundColor: 'var(--selected)', borderColor: 'var(--accent-ink)', offset: 0 },
        options.flashMs,
      );
    } else {
      fillBox([typed, field().value].filter(Boolean).join('\n'));
      keepDraft(details);
    }
  }

  function addDetails(): void {
    let jotted = field().value;
    function comeBack(text: string): void {
      passedOn = '';
      showNews = fillBox;
      fillBox(text);
      keepDraft(asDraft({}));
    }
    // Whoever thinks better of the details still wants what they had jotted. Where they undo that, the box is in use already.
    const onCancel = () => {
      comeBack(field().value || jotted);
      field().focus();
    };
    const onSaved = (id: string) => {
      comeBack(field().value === jotted ? '' : field().value);
      open(id);
    };
    const onType = (typed: Typed) => {
      passedOn = typed.body;
      keepDraft(typed);
    };
    const begun = { ...shared.read(), body: jotted };
    const fillDialog = openMbCompose({ begun, onType, onSaved, onCancel });
    passedOn = jotted;
    fillBox('');
    showNews = (text) => {
      // A box that was emptied elsewhere takes nothing out of the dialog.
      if (!text) return;
      jotted = withOvertaking({ typed: jotted, before: passedOn }, text);
      passedOn = text;
      fillDialog(text);
    };
  }

  function onKey(event: KeyboardEvent): void {
    if (!isSaveKey(event)) return;
    event.preventDefault();
    void doQuickSave();
  }

  render(
    html`<textarea ${noteHabits()} rows="2" maxlength=${MAX_BODY} placeholder="Jot a note or verse… (${withCommandKey('↵')} to save)"
          aria-label=${options.quickLabel} .value=${shared.read().text} @input=${() => keepDraft()} @keydown=${onKey}></textarea>
        <div class="hub-actions">
          <small class="mb-quick-hint">${withCommandKey('↵')} save · Shift↵ new line</small>
          <button type="button" class="hub-btn-quiet" title=${options.hasTooltips ? 'Add title, category and tags' : nothing}
            @click=${addDetails}>⊕ Details</button>
          <button type="button" class="hub-btn-primary" @click=${doQuickSave}>Save</button>
        </div>`,
    box,
  );
  box.addEventListener('keydown', backToText);
  box.addEventListener('mousedown', stayInText);
  onSignOut(() => {
    shared.forget();
    fillBox('');
  });
  return box;
}
