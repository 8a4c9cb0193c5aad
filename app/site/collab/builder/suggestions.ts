import { messageOf } from '../../lib/basics/errors';
import { html } from '../../lib/page/page';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { toast } from '../../lib/ui/overlays/notice';
import { confirm } from '../../lib/ui/overlays/questions';
import type { QvCollab } from '../../shared/collab';
import { answerOf } from '../core/answer';
import type { CollabSuggestion } from '../core/rows';
import { type Place, placeAt, placeOf } from './place';
import type { SharedDocs } from './shared-docs';

/**
 * Whoever writes in a copy of somebody's document, in a section in which that person is writing, suggests: the owner
 * accepts or rejects it.
 */
export function createSuggestions(
  collab: QvCollab,
  shared: SharedDocs,
  isOthers: (key: string) => boolean,
  redraw: () => void,
) {
  let pending: CollabSuggestion[] = [];
  let begun: { key: string; notes: string } | undefined;
  /** What each section said when its suggestion came. */
  const seen = new Map<string, string>();

  async function load(): Promise<void> {
    const [client, session] = [window.CloudAccount?.getSupabaseClient(), collab.session()];
    if (!client || !session) return;
    const wanted = { session_id: session.id, status: 'pending' };
    try {
      pending = await answerOf(client.from('gw_collab_suggestions').select().match(wanted));
    } catch {
      return;
    }
    const docs = new Map(window.BX_App?.docs().map((doc) => [doc.id, doc]));
    for (const { id, doc_id, section_id } of pending) {
      const section = docs.get(doc_id)?.sections.find((one) => one.id === section_id);
      if (!seen.has(id)) seen.set(id, section?.notes ?? '');
    }
    redraw();
  }

  const isOpenAndOwn = (docId: string) => window.BX_App?.doc()?.id === docId && shared.isOwn(docId);

  function write({ section }: Place, notes: string): void {
    section.notes = notes;
    window.BX_App?.markDirty();
    window.BX_App?.rerenderEditor();
  }

  const begin = ({ target }: FocusEvent) => {
    const place = placeOf(target);
    const key = place && `${place.docId}/${place.section.id}`;
    if (place && key && begun?.key !== key) begun = { key, notes: place.section.notes };
  };

  async function capture({ target, relatedTarget }: FocusEvent): Promise<void> {
    const place = placeOf(target);
    if (!place || !begun || place.block.contains(relatedTarget as Node | null)) return;
    const { key, notes: before } = begun;
    begun = undefined;
    const proposedBody = place.section.notes;
    const { docId, section } = place;
    const suggests = shared.has(docId) && !shared.isOwn(docId) && isOthers(key);
    if (!suggests || proposedBody === before) return;
    write(place, before);
    try {
      await collab.suggestEdit({ docId, sectionId: section.id, proposedBody });
      toast('Suggestion pending');
    } catch (error) {
      const now = placeAt(key);
      if (now?.section.notes === before) write(now, proposedBody);
      toast(`Your change wasn't suggested, and stays here: ${messageOf(error, 'please try again.')}`);
    }
  }

  async function review(suggestion: CollabSuggestion, accept: boolean): Promise<void> {
    const { id, doc_id, section_id, body_proposed } = suggestion;
    const place = placeAt(`${doc_id}/${section_id}`);
    if (accept) {
      if (!place) return;
      const hasChanged = seen.get(id) !== place.section.notes;
      const question = 'This section has changed since. Put the suggested text in its place?';
      if (hasChanged && !(await confirm({ message: question, ok: 'Replace' }))) return;
    }
    try {
      await collab.reviewSuggestion(id, accept);
    } catch (error) {
      toast(messageOf(error, 'Please try again.'));
      return;
    }
    pending = pending.filter((other) => other !== suggestion);
    const now = placeAt(`${doc_id}/${section_id}`);
    const doc = window.BX_App?.doc();
    if (accept && now && doc) {
      // The suggestion began from the writer's copy, which may lack what was written here before.
      window.BX_Snapshots?.push(doc.id, doc, 'Before a suggestion');
      write(now, body_proposed);
      toast('Accepted. The text before it is under Snapshots.');
    }
    redraw();
  }

  document.addEventListener('focusin', begin);
  document.addEventListener('focusout', capture);
  const endings = [
    collab.on('db:suggestions', () => void load()),
    () => document.removeEventListener('focusin', begin),
    () => document.removeEventListener('focusout', capture),
  ];
  return {
    load,
    /** The suggestions for a section of the open document, which its owner alone decides on. */
    viewOf: (sectionId: string) =>
      pending
        .filter(({ doc_id, section_id }) => section_id === sectionId && isOpenAndOwn(doc_id))
        .map((suggestion) => {
          const { name } = collab.personOf(suggestion.author_id);
          return html`<p @click=${ignoreSecondClick}>
            <span>${name} suggested changes</span>
            <button type="button" class="qv-collab-suggest-accept hub-btn-small" @click=${() => review(suggestion, true)}>Accept ✓</button>
            <button type="button" class="qv-collab-suggest-reject hub-btn-small" @click=${() => review(suggestion, false)}>Reject ✗</button>
          </p>`;
        }),
    stop(): void {
      for (const end of endings) end();
    },
  };
}
