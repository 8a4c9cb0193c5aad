import { asText, cut } from '../../../lib/basics/values';
import { askBeforeLeaving } from '../../../lib/page/leaving';
import { html, nothing, render } from '../../../lib/page/page';
import { createSharedDraft } from '../../../lib/store/shared-draft';
import { readJson, recordIn } from '../../../lib/store/storage';
import { isSaveKey, withCommandKey } from '../../../lib/ui/command-key';
import { stayInText } from '../../../lib/ui/stay-in-text';
import { withoutBegunItem } from '../../../notebook/core/text/signs';
import { backToText, noteHabits } from '../../../notebook/core/views/text-keys';
import { MAX_BODY } from '../messages';
import { openMbCompose } from './compose';
import type { MessageViewOptions } from './options';

const DRAFT_KEY = 'qv_quick_capture_v1';
const storedDraft = () => asText(recordIn(readJson(DRAFT_KEY)).text);

/** The box that saves a note in one step. Its field holds the text, so nothing that is drawn around it disturbs that. */
export function createQuickCapture(options: MessageViewOptions, open: (id: string) => void): HTMLElement {
  const box = Object.assign(document.createElement('div'), { className: 'mb-quick' });
  const field = () => box.querySelector('textarea') as HTMLTextAreaElement;
  /** What has gone on into the dialog with the details, which doesn't count as written there. */
  let passedOn = '';
  /** What is jotted outlasts the page. */
  const draft = () => field().value || passedOn;
  const keepDraft = () => shared.keep({ text: draft() });
  const shared = createSharedDraft(
    DRAFT_KEY,
    ({ text }) => ({ text: asText(text) }),
    () => {
      if (!passedOn) field().value = shared.read().text;
    },
  );

  function doQuickSave(): void {
    const body = withoutBegunItem(field().value.trim());
    field().focus();
    if (!body || !window.MessageBank) return;
    const [firstLine = ''] = body.split('\n');
    if (!window.MessageBank.compose({ title: cut(firstLine, 80), body, category: 'note' })) return;
    field().value = '';
    keepDraft();
    box.animate(
      { backgroundColor: 'var(--selected)', borderColor: 'var(--accent-ink)', offset: 0 },
      options.flashMs,
    );
  }

  function addDetails(): void {
    const body = field().value;
    // Whoever thinks better of the details still wants what they had jotted.
    const onCancel = () => {
      passedOn = '';
      field().value = body;
      keepDraft();
      field().focus();
    };
    const onSaved = (id: string) => {
      passedOn = '';
      keepDraft();
      open(id);
    };
    const onType = (typed: string) => {
      passedOn = typed;
      keepDraft();
    };
    openMbCompose({ body, onType, onSaved, onCancel });
    passedOn = body;
    field().value = '';
  }

  function onKey(event: KeyboardEvent): void {
    if (!isSaveKey(event)) return;
    event.preventDefault();
    doQuickSave();
  }

  render(
    html`<textarea ${noteHabits()} rows="2" maxlength=${MAX_BODY} placeholder="Jot a note or verse… (${withCommandKey('↵')} to save)"
          aria-label=${options.quickLabel} .value=${storedDraft()} @input=${keepDraft} @keydown=${onKey}></textarea>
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
  // Where storage has refused it, the page has the only copy.
  askBeforeLeaving(() => draft().trim() !== '' && draft() !== storedDraft());
  window.CloudAccount?.onAuthChange((user) => {
    if (user) return;
    shared.forget();
    field().value = '';
  });
  return box;
}
