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
import { keepSnapshot, markDirty } from '../documents/saving';
import { currentDoc, state, toast } from '../documents/state';
import { followReply, IDLE, type OutlineRecord, parseOutline, type Reply } from './ai-replies';
import { railSection, streamView } from './parts';
import { showTarget } from './placing';
import { getDocSections, type Target } from './targets';

/** What the tab shows, in one box and for one document. */
interface AiTab {
  box?: HTMLElement;
  docId: string;
  type: DocType;
  outline: Reply;
  suggestion: Reply;
  /** The place for which the suggestion was asked. */
  targetId: string;
}

let tab = begin();

function begin(box?: HTMLElement): AiTab {
  const type = currentDoc()?.type ?? 'sermon';
  return { box, docId: state.currentId, type, outline: IDLE, suggestion: IDLE, targetId: '' };
}

/** What was typed or has arrived stays as long as the box and the document. */
export function renderAI(box: HTMLElement): void {
  if (tab.box !== box || tab.docId !== state.currentId) tab = begin(box);

  function draw(): void {
    const parts = [
      railSection('Generate Outline', outlineView()),
      railSection('Writing Suggestions', suggestionView()),
    ];
    render(keyed(tab, parts), box);
  }

  function change(changes: Partial<AiTab>): void {
    Object.assign(tab, changes);
    draw();
  }

  /** Shows a reply as it comes. A late one goes to the document for which it was asked, and is seen no more. */
  function showReply(part: 'outline' | 'suggestion') {
    const asking = tab;
    return followReply((reply) => {
      asking[part] = reply;
      draw();
    });
  }

  function generate(event: SubmitEvent): void {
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
    const { phase, text } = tab.outline;
    const records = phase === 'done' ? parseOutline(text) : [];
    const typeButton = (type: DocType, label: string) =>
      html`<button type="button" aria-pressed=${tab.type === type} @click=${() => change({ type })}>${phrase(label)}</button>`;
    const preview =
      records.length > 0 ? records.map(previewRow) : `Could not parse the outline. Try again.\n\n${text}`;
    return html`<form class="bx-rail-stack" @submit=${generate}>
        <input placeholder="e.g. Acts 2:38, The New Birth, Holiness" aria-label="Topic or verse" autocomplete="off">
        <div class="segments" role="group" aria-label="Kind of outline">${typeButton('sermon', 'Sermon')}${typeButton('study', 'Study')}</div>
        <button ?disabled=${phase === 'streaming'}>${phrase(phase === 'streaming' ? 'Generating…' : 'Generate Outline')}</button>
      </form>
      ${streamView(tab.outline, phase === 'done' ? preview : text)}
      ${
        records.length > 0
          ? actions(
              'Insert outline',
              () => insertOutline(records, tab.type),
              () => change({ outline: IDLE }),
            )
          : nothing
      }`;
  }

  function suggest(): void {
    const target = activeTarget();
    if (!target) return;
    tab.targetId = target.id;
    window.BX_AI?.suggestForSection(target, tab.type, ...showReply('suggestion'));
  }

  function suggestionView() {
    const { phase, text } = tab.suggestion;
    const target = (phase !== 'idle' && findTarget(tab.targetId)) || activeTarget();
    const isBlank = phase === 'done' && !text.trim();
    const insert = () => insertSuggestion(tab.targetId, text);
    return html`<p class="hub-hint">${
      target
        ? html`Active section: <strong>${target.title || target.kind || phrase('Untitled')}</strong>`
        : phrase('Select a section to get suggestions.')
    }</p>
      <button type="button" ?disabled=${!target || phase === 'streaming'} @click=${suggest}>
        ${phrase(phase === 'streaming' ? 'Generating…' : 'Suggest next paragraph ✶')}
      </button>
      ${streamView(tab.suggestion, isBlank ? 'No suggestion returned. Try again.' : undefined)}
      ${phase === 'done' && !isBlank ? actions('Insert into section', insert, () => change({ suggestion: IDLE })) : nothing}`;
  }

  draw();
}

function previewRow({ title, kind, notes }: OutlineRecord, index: number) {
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
const activeTarget = () => findTarget(state.activeSectionId) ?? targets()[0];

function insertSuggestion(targetId: string, text: string): void {
  const target = findTarget(targetId);
  if (target) {
    target.add(blocksOfProse(text));
    markDirty();
    tab.suggestion = IDLE;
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
  const hasContent = !isDocEmpty(asked) || asked.sections.some(({ title }) => title);
  const question = {
    title: 'Replace current sections with the generated outline?',
    message: 'This cannot be undone (but you can restore a snapshot).',
  };
  if (hasContent && !(await confirm(question))) return;
  const doc = currentDoc();
  if (doc?.id !== asked.id || (hasContent && !keepSnapshot(doc, 'Before outline'))) return;
  doc.sections = records.map(({ title, kind, notes }) =>
    normSection({
      title: plainLines(title),
      kind: kind || (type === 'study' ? 'scripture' : 'point'),
      notes: notes && withBlocks('', blocksOfProse(notes)),
    }),
  );
  // The other styles don't show sections. What is written in them stays in the document.
  if (layoutOf(doc) !== 'sections') doc.writingStyle = defaultStyle(doc.type);
  markDirty();
  tab = begin(tab.box);
  window.BX_App?.rerenderEditor();
  toast(`Outline inserted — ${records.length} sections added`);
}
