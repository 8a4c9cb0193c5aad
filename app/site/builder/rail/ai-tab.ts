/*
 * Draws the rail's AI tab, which asks for an outline or a suggestion, shows the reply as it
 * streams and inserts it into the document. One `tab` object holds the chosen type and the
 * replies, and is replaced when the box or the document changes. The buttons pass callbacks from
 * `showReply` to the AI client; these write each step into the `tab` they began with and draw
 * again. Inserting changes the document as one step, marks it dirty and clears what was used.
 */
import { keyed } from 'lit-html/directives/keyed.js';
import { linesView, plainLines } from '../../lib/ask/prose';
import { html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { confirm } from '../../lib/ui/overlays/questions';
import { isDocEmpty, layoutOf } from '../core/contents';
import { defaultStyle, normSection } from '../core/normalise';
import { blocksOfProse } from '../core/rich-text/from-prose';
import { withBlocks } from '../core/rich-text/tree';
import type { DocType } from '../core/types';
import { asOneStep } from '../documents/history';
import { keepSnapshot, markDirty } from '../documents/saving';
import { currentDoc, state, toast } from '../documents/state';
import { followReply, IDLE, type OutlineRecord, parseOutline, type Reply } from './ai-replies';
import { railSection, streamView } from './parts';
import { showTarget } from './placing';
import { activeTarget, getDocSections, type Target } from './targets';

/** A reply, and the place for which it was asked. */
interface Asked extends Reply {
  /**
   * Set for suggestions only; an outline concerns the whole document.
   */
  targetId?: string;
}

/** Whether a whole reply can be inserted. */
const IS_GOOD = {
  outline: (text: string) => parseOutline(text).length > 0,
  suggestion: (text: string) => text.trim() !== '',
};
type Part = keyof typeof IS_GOOD;

/** What the tab shows, in one box and for one document. */
interface AiTab extends Record<Part, Asked> {
  /**
   * Missing until the first `renderAI`, which therefore always begins a new tab.
   */
  box?: HTMLElement;
  docId: string;
  type: DocType;
  /** The last replies that can be inserted. They give way only to better ones. */
  good: Partial<Record<Part, Asked>>;
}

let tab = begin();

function begin(box?: HTMLElement): AiTab {
  const type = currentDoc()?.type ?? 'sermon';
  return { box, docId: state.currentId, type, outline: IDLE, suggestion: IDLE, good: {} };
}

/** What was typed or has arrived stays as long as the box and the document. */
export function renderAI(box: HTMLElement): void {
  if (tab.box !== box || tab.docId !== state.currentId) tab = begin(box);

  function draw(): void {
    const parts = [
      railSection('Generate Outline', outlineView()),
      railSection('Writing Suggestions', suggestionView()),
    ];
    // A new `tab` object makes `keyed` build fresh elements, which empties the topic field. With
    // the same object lit updates in place, and typed words stay.
    render(keyed(tab, parts), box);
  }

  /** Shows a reply as it comes. A late one goes to the document for which it was asked, and is seen no more. */
  function showReply(part: Part, targetId?: string) {
    // Held because `tab` may be another object before the reply ends. Late steps then change the
    // old object, while `draw` shows the new one.
    const asking = tab;
    return followReply((reply) => {
      asking[part] = { ...reply, targetId };
      // Both places get the same object, for `replyView` tells by identity whether the latest
      // reply is the good one.
      if (reply.phase === 'done' && IS_GOOD[part](reply.text)) asking.good[part] = asking[part];
      draw();
    });
  }

  /** What has come of a part, and what can be inserted. */
  function replyView(
    part: Part,
    failure: string,
    label: string,
    view: (good: Asked) => unknown,
    insert: (good: Asked) => unknown,
  ) {
    const {
      [part]: latest,
      good: { [part]: good },
    } = tab;
    const discard = () => {
      drop(part);
      draw();
    };
    // A usable reply that is done equals `good`, so a done one in the first slot is unusable and
    // gets the failure text above its own words. After a good reply A, a failed B shows its error
    // with A still below, ready to insert; while B streams, A is hidden.
    return html`${latest === good ? nothing : streamView(latest, latest.phase === 'done' ? `${phrase(failure)}\n\n${latest.text}`.trim() : undefined)}
      ${good && latest.phase !== 'streaming' ? [streamView(good, view(good)), actions(label, () => insert(good), discard)] : nothing}`;
  }

  function generate(event: SubmitEvent): void {
    // Keeps the browser from submitting the form itself and leaving the page.
    event.preventDefault();
    const field = box.querySelector('input');
    const topic = field?.value.trim();
    if (topic) {
      window.BX_AI?.generateOutline(topic, tab.type, ...showReply('outline'));
    } else {
      toast('Enter a topic or verse first');
      field?.focus();
    }
  }

  function outlineView() {
    const { phase } = tab.outline;
    const choose = (type: DocType) => {
      // Also counts after the reply has come: inserting reads the type chosen by then, which
      // decides the kind of sections that name none.
      tab.type = type;
      draw();
    };
    const typeButton = (type: DocType, label: string) =>
      html`<button type="button" aria-pressed=${tab.type === type} @click=${() => choose(type)}>${phrase(label)}</button>`;
    return html`<form class="bx-rail-stack" @submit=${generate}>
        <input placeholder="e.g. Acts 2:38, The New Birth, Holiness" data-takes="references" aria-label="Topic or verse" autocomplete="off">
        <div class="segments" role="group" aria-label="Kind of outline">${typeButton('sermon', 'Sermon')}${typeButton('study', 'Study')}</div>
        <button ?disabled=${phase === 'streaming'}>${phrase(phase === 'streaming' ? 'Generating…' : 'Generate Outline')}</button>
      </form>
      ${replyView(
        'outline',
        'Could not parse the outline. Try again.',
        'Insert outline',
        ({ text }) => parseOutline(text).map(previewRow),
        ({ text }) => insertOutline(parseOutline(text), tab.type),
      )}`;
  }

  function suggest(): void {
    const target = activeTarget();
    if (target) window.BX_AI?.suggestForSection(target, tab.type, ...showReply('suggestion', target.id));
  }

  function suggestionView() {
    const { phase, targetId } = tab.suggestion;
    // While a reply streams, the hint names the section it was asked for; afterwards, the one the
    // insertable reply belongs to. Without such a section it names the active one.
    const asked = phase === 'streaming' ? targetId : tab.good.suggestion?.targetId;
    const target = (asked && findTarget(asked)) || activeTarget();
    return html`<p class="hub-hint">${
      target
        ? html`Active section: <strong>${target.title || target.kind || phrase('Untitled')}</strong>`
        : phrase('Select a section to get suggestions.')
    }</p>
      <button type="button" ?disabled=${!target || phase === 'streaming'} @click=${suggest}>
        ${phrase(phase === 'streaming' ? 'Generating…' : 'Suggest next paragraph ✶')}
      </button>
      ${replyView(
        'suggestion',
        'No suggestion returned. Try again.',
        'Insert into section',
        ({ text }) => linesView(text),
        insertSuggestion,
      )}`;
  }

  draw();
}

function previewRow({ title, kind, notes }: OutlineRecord, index: number) {
  // A record without a title is numbered from one: index 2 shows "Section 3".
  return html`<p><strong>${plainLines(title) || phrase`Section ${index + 1}`}</strong> · ${kind}${notes && '\n'}${linesView(notes)}</p>`;
}

function actions(label: string, insert: () => unknown, discard: () => void) {
  return html`<div class="hub-actions">
    <button type="button" class="hub-btn-primary" @click=${insert}>${label}</button>
    <button type="button" class="hub-btn-quiet" @click=${discard}>Discard</button>
  </div>`;
}

function targets(): Target[] {
  const doc = currentDoc();
  return doc ? getDocSections(doc) : [];
}

const findTarget = (id: string) => targets().find((target) => target.id === id);

function drop(part: Part): void {
  // Both go together, else the older good reply would still be offered for inserting.
  tab[part] = IDLE;
  delete tab.good[part];
}

function insertSuggestion({ targetId = '', text }: Asked): void {
  // Looked up again by id, since records may have been replaced since the request. If the section
  // is gone, nothing changes and the reply stays.
  const target = findTarget(targetId);
  if (target) {
    asOneStep(() => target.add(blocksOfProse(text)));
    markDirty();
    drop('suggestion');
    showTarget(target);
  }
  toast(target ? 'Suggestion inserted' : 'Select a section first');
}

async function insertOutline(records: OutlineRecord[], type: DocType): Promise<void> {
  const asked = currentDoc();
  if (!asked) {
    toast('Open a document first');
    return;
  }
  // A section title alone counts as content, even where `isDocEmpty` finds none. Without content,
  // neither the question nor the snapshot is needed.
  const hasContent = !isDocEmpty(asked) || asked.sections.some(({ title }) => title);
  const question = {
    title: 'Replace current sections with the generated outline?',
    message: 'This cannot be undone (but you can restore a snapshot).',
  };
  if (hasContent && !(await confirm(question))) return;
  // Read anew after the wait, as another document may be open or the record replaced. The snapshot
  // must be kept before the sections are overwritten; if that fails, the document stays as it was.
  const doc = currentDoc();
  if (doc?.id !== asked.id || (hasContent && !keepSnapshot(doc, 'Before outline'))) return;
  asOneStep(() => {
    // Replaces the whole list. A record without a kind becomes 'scripture' in a study and 'point'
    // otherwise; empty notes stay an empty string instead of becoming a tree.
    doc.sections = records.map(({ title, kind, notes }) =>
      normSection({
        title: plainLines(title),
        kind: kind || (type === 'study' ? 'scripture' : 'point'),
        notes: notes && withBlocks('', blocksOfProse(notes)),
      }),
    );
    // The other styles don't show sections. What is written in them stays in the document.
    if (layoutOf(doc) !== 'sections') doc.writingStyle = defaultStyle(doc.type);
  });
  markDirty();
  // Clears both replies and the typed topic, but keeps the box, so that the next `renderAI` there
  // goes on with this tab.
  tab = begin(tab.box);
  window.BX_App?.rerenderEditor();
  toast(`Outline inserted — ${records.length} sections added`);
}
