import { receiveNotes } from '../../builder/core/listed';
import { plainText } from '../../builder/core/rich-text/plain';
import type { RichText } from '../../builder/core/types';
import { messageOf } from '../../lib/basics/errors';
import { asText, asTime } from '../../lib/basics/values';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { parseList } from '../../lib/store/records';
import { listIn, readSession, recordIn, writeSession } from '../../lib/store/storage';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { toast } from '../../lib/ui/overlays/notice';
import type { QvCollab } from '../../shared/collab';
import { answerOf } from '../core/answer';
import { saysOther } from '../core/copy-words';
import { loadTexts } from '../core/load-texts';
import type { CollabResource, CollabSuggestion, RowChange } from '../core/rows';
import { differencesView } from './differences';
import { placeAt } from './place';
import type { SharedDocs } from './shared-docs';

/**
 * Whoever has a copy of somebody's document suggests what they have written there, section by section: the owner accepts or
 * rejects it. It is a copy that they get, and only when the writer says so.
 */
export function createSuggestions(collab: QvCollab, shared: SharedDocs, redraw: () => void) {
  let pending: CollabSuggestion[] = [];
  /** What others have taken over from the user, the latest first. */
  let accepted: CollabSuggestion[] = [];
  /** Joins a suggestion with what its section says by now. */
  let join: Join | undefined;
  /** What the user has answered, until the service is known to have it: also on the window's next page. */
  const answers = answersIn(collab.session()?.id);
  const onTheirWay = new Set<string>();
  const differences = new Map<string, { notes: string; view: unknown }>();
  const ownId = () => collab.participant()?.user_id;

  async function load(): Promise<void> {
    const [client, session] = [window.CloudAccount?.getSupabaseClient(), collab.session()];
    if (!client || !session) return;
    const suggestions = (wanted: object) =>
      client
        .from('gw_collab_suggestions')
        .select()
        .match({ session_id: session.id, ...wanted });
    try {
      [pending, accepted] = await Promise.all([
        answerOf<CollabSuggestion[]>(suggestions({ status: 'pending' })),
        answerOf<CollabSuggestion[]>(
          suggestions({ status: 'accepted', author_id: ownId() }).order('reviewed_at', { ascending: false }),
        ),
      ]);
    } catch {
      return;
    }
    redraw();
    // The service has heard an answer without the user knowing of it.
    for (const id of answers.keys()) if (!pending.some((other) => other.id === id)) void review(id, false);
    if (join || pending.length === 0) return;
    join = await loadJoin().catch(() => undefined);
    redraw();
  }

  function hear({ eventType, new: row }: RowChange<CollabSuggestion>): void {
    void load();
    if (eventType !== 'UPDATE' || row.author_id !== ownId() || row.status === 'pending') return;
    const { name } = collab.personOf(row.reviewed_by ?? '');
    toast(
      row.status === 'accepted'
        ? phrase`${name} has taken over what you suggested.`
        : phrase`${name} has not taken over what you suggested. It stays in your document.`,
    );
  }

  async function suggest(original: CollabResource, sectionId: string): Promise<void> {
    const notes = placeAt(sectionId)?.section.notes;
    if (notes === undefined) return;
    const bodyBefore = await notesBefore(sectionId).catch(() => null);
    try {
      const row = await collab.suggestEdit({
        docId: original.id,
        sectionId,
        proposedBody: notes,
        bodyBefore,
      });
      pending = [...pending, row];
      redraw();
    } catch (error) {
      toast(phrase`Your change wasn't suggested: ${messageOf(error, phrase('please try again.'))}`);
    }
  }

  /** The first answer counts, on whichever of the owner's devices they gave it: there alone the text is taken over. */
  async function review(id: string, accept: boolean): Promise<void> {
    const { docId = shared.own()?.resource_id, at = Date.now() } = answers.get(id) ?? {};
    if (!docId || onTheirWay.has(id)) return;
    onTheirWay.add(id);
    answers.set(id, { docId, at });
    keepAnswers(collab.session()?.id, answers);
    try {
      join ??= await loadJoin();
      const suggestion = await collab.reviewSuggestion(id, accept, at);
      answers.delete(id);
      keepAnswers(collab.session()?.id, answers);
      if (suggestion.status === 'accepted' && asTime(suggestion.reviewed_at) === at)
        takeOver(docId, suggestion, join);
      pending = pending.filter((other) => other.id !== id);
      redraw();
    } catch (error) {
      toast(messageOf(error, 'Please try again.'));
    } finally {
      onTheirWay.delete(id);
    }
  }

  /** Another document may be open by now. */
  function takeOver(docId: string, suggestion: CollabSuggestion, join: Join): void {
    const { BX_App, BX_Snapshots } = window;
    const doc = BX_App?.docs().find((one) => one.id === docId);
    const section = doc?.sections.find(({ id }) => id === suggestion.section_id);
    if (!BX_App || !doc || !section) return;
    BX_Snapshots?.push(docId, doc, 'Before a suggestion');
    receiveNotes(section, join(section.notes, suggestion));
    if (BX_App.doc()?.id === docId) {
      BX_App.markDirty();
      BX_App.rerenderEditor();
    } else BX_App.markDirty(docId);
    toast('Accepted. The text before it is under Snapshots.');
  }

  /** What the section would say otherwise, if the suggestion were taken over now. */
  function differencesOf(suggestion: CollabSuggestion): unknown {
    const notes = placeAt(suggestion.section_id)?.section.notes;
    if (!join || notes === undefined) return nothing;
    const known = differences.get(suggestion.id);
    if (known?.notes === notes) return known.view;
    const pieces = window.QvCollabDocuments?.compare(notes, join(notes, suggestion)) ?? [];
    const view = differencesView(pieces);
    differences.set(suggestion.id, { notes, view });
    return view;
  }

  function reviewView(suggestion: CollabSuggestion) {
    return html`<p @click=${ignoreSecondClick}>
        <span>${collab.personOf(suggestion.author_id).name} suggested changes</span>
        <button type="button" class="qv-collab-suggest-accept hub-btn-small" @click=${() => review(suggestion.id, true)}>Accept ✓</button>
        <button type="button" class="qv-collab-suggest-reject hub-btn-small" @click=${() => review(suggestion.id, false)}>Reject ✗</button>
      </p>
      ${differencesOf(suggestion)}`;
  }

  const isFor =
    (row: CollabResource | undefined, sectionId: string) =>
    ({ doc_id, section_id }: CollabSuggestion) =>
      doc_id === row?.id && section_id === sectionId;
  const suggestionsFor = (row: CollabResource | undefined, sectionId: string) =>
    pending.filter(isFor(row, sectionId));
  const ownFor = (row: CollabResource | undefined, sectionId: string) =>
    suggestionsFor(row, sectionId).filter(({ author_id }) => author_id === ownId());

  const stop = collab.on('db:suggestions', hear);
  return {
    load,
    /** For a section of the open document: what its owner decides on, or the way to suggest what a copy says. */
    viewOf(sectionId: string): unknown[] {
      const original = shared.original();
      if (!original) return suggestionsFor(shared.own(), sectionId).map(reviewView);
      const notes = placeAt(sectionId)?.section.notes ?? '';
      const shown = parseList(original.snapshot.sections, asNotes).find(({ id }) => id === sectionId);
      const theirs = accepted.find(isFor(original, sectionId))?.body_proposed ?? shown?.notes;
      const isNews = shown && !saysTheSame(notes, theirs ?? '') && hasWritten(sectionId, notes);
      if (!isNews || ownFor(original, sectionId).length > 0) return [];
      const { name } = collab.personOf(original.owner_id);
      return [
        html`<p @click=${ignoreSecondClick}>
          <button type="button" class="hub-btn-small" title="${name} gets a copy, and decides"
            @click=${() => suggest(original, sectionId)}>Suggest to ${name}</button>
        </p>`,
      ];
    },
    /** Says in the user's copy what hasn't been answered yet. */
    pendingOf: (sectionId: string): unknown[] =>
      ownFor(shared.original(), sectionId).length > 0 ? ['Suggestion pending'] : [],
    stop,
  };
}

/** The document that it would change, and when it was given. */
interface Answer {
  docId: string;
  at: number;
}
type Answers = Map<string, Answer>;

const ANSWERS_KEY = 'qv_collab_answers_v1';

const keepAnswers = (session: string | undefined, answers: Answers) =>
  writeSession(ANSWERS_KEY, { session, answers: [...answers] });

function answersIn(session: string | undefined): Answers {
  const kept = recordIn(readSession(ANSWERS_KEY));
  return new Map(kept.session === session ? (listIn(kept.answers) as [string, Answer][]) : []);
}

/** Whether the user has written in a section of their copy: its owner may have gone on alone. */
function hasWritten(id: string, notes: RichText): boolean {
  const words = window.BX_App?.doc()?.copyOf?.words;
  return !words || saysOther(words, { id, notes });
}

const saysTheSame = (one: RichText, other: RichText) => plainText(one).trim() === plainText(other).trim();

type Join = (notes: RichText, suggestion: CollabSuggestion) => RichText;

async function loadJoin(): Promise<Join> {
  const join = await (await loadTexts()).joining();
  return (notes, { body_before, body_proposed }) => join(body_before, body_proposed, notes);
}

/** What a section of the user's copy said when that was kept, as long as the service has the text of then. */
async function notesBefore(sectionId: string): Promise<RichText | null> {
  const { row, state } = window.BX_App?.doc()?.copyOf ?? {};
  const client = window.CloudAccount?.getSupabaseClient();
  if (!row || !state || !client) return null;
  const [resource] = await answerOf<CollabResource[]>(
    client.from('gw_collab_shared_resources').select().eq('id', row),
  );
  return resource ? (await loadTexts()).notesIn(resource, sectionId, state) : null;
}

/** What the owner writes in another style than sections has an empty type, and no place for a suggestion. */
const asNotes = ({ id, type, notes }: Record<string, unknown>) =>
  type === '' ? undefined : { id: asText(id), notes: asText(notes) };
