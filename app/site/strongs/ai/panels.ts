/*
 * Draws the two AI panels of an entry, and asks the service for an answer when the user presses a
 * panel's button. Each panel keeps its current request in `run`, which the answer stream updates
 * and the views read at the next repaint. Complete answers go into the `answers` map of their
 * study instead, which outlives the panel, so an entry that is opened again shows its earlier
 * answer without a new request. What differs between the two studies stands in `STUDIES`; the
 * panel code is the same for both.
 */
import { REDRAW_MS } from '../../lib/ask/answer';
import { linesView } from '../../lib/ask/prose';
import { throttled } from '../../lib/basics/timing';
import type { LexiconEntry, OccurrencePair } from '../../lib/bible/concordance';
import { mainMeanings, type StrongsId } from '../../lib/bible/lexicon';
import { wordName } from '../../lib/links/thing';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { repaint } from '../content';
import { createPanel } from '../panel';
import { state } from '../state';
import { chainView, exportWitnessChain, studyView } from './answer-views';
import { type Outcome, readAnswer, studyRequest } from './request';

/** One of the two things that the website's AI writes about an entry. */
interface Study {
  id: string;
  badge: string;
  title: string;
  address: string;
  /** What is sent to the service beside the entry. */
  extra?: object;
  /**
   * The entry's id is put after this text, as in "Generate Deep Word Study for G25".
   */
  generate: string;
  /** The notes beside the button: before there is an answer, with a new one, and with one from earlier. */
  notes: { none: string; fresh: string; earlier: string };
  view(answer: string): unknown;
  /**
   * A study without this gets no print button.
   */
  print?(id: string, name: string, answer: string): void;
  /** The last complete answer for each entry, for the life of the page. */
  answers: Map<string, string>;
}

const VERIFY = 'AI-generated · grounded in Apostolic doctrine · always verify with Scripture';

/**
 * These objects live as long as the module, and their maps with them. Anything kept here is shared
 * by all entries, so it must be keyed by the entry's id.
 */
const STUDIES: Study[] = [
  {
    id: 'deepStudyWrap',
    badge: 'AI',
    title: 'Deep Word Study',
    address: '/api/strongs-study',
    generate: 'Generate Deep Word Study for',
    notes: { none: 'Uses AI · grounded in Apostolic doctrine · ~15 seconds', fresh: VERIFY, earlier: VERIFY },
    view: studyView,
    answers: new Map(),
  },
  {
    id: 'witnessChainWrap',
    badge: '⛓ CHAIN',
    title: 'Witness Chain',
    address: '/api/strongs-witness',
    extra: { chainFocus: 'auto' },
    generate: '⛓ Generate Witness Chain for',
    notes: {
      none: 'Builds a verse-by-verse doctrinal argument · ~20 seconds',
      fresh: 'AI-generated · Apostolic doctrine · always verify with Scripture',
      earlier: 'AI-generated · Apostolic doctrine · KJV-grounded',
    },
    view: chainView,
    print: exportWitnessChain,
    answers: new Map(),
  },
];

/** Makes the view of an entry's two AI panels. */
export function createAiPanels(named: StrongsId, entry: LexiconEntry, occ: OccurrencePair[]): () => unknown {
  const { lemma, translit } = entry;
  const name = wordName({ strong: named.id, lemma, translit, gloss: mainMeanings(entry) });
  // The request is handed over as a function, so its sample verses are loaded only when the button
  // is pressed.
  const views = STUDIES.map((study) =>
    createStudyPanel(study, named.id, name, () => studyRequest(named, entry, occ)),
  );
  return () => views.map((view) => view());
}

function createStudyPanel(
  study: Study,
  id: string,
  name: string,
  makeRequest: () => Promise<object>,
): () => unknown {
  const { answers, notes } = study;
  const panel = createPanel(answers.has(id));
  /** The answer that has been asked for since the entry was opened. */
  let run: Outcome | { phase: 'running'; text: string } | undefined;

  function showProgress(text: string): void {
    // This replaces whatever `run` held, an outcome as well, so it must not be called once an
    // answer has ended.
    run = { phase: 'running', text };
    repaint();
  }

  // Goes from the connecting line through the streamed text to an outcome. The entry's verses are
  // awaited first, and only then is the service asked.
  async function start(): Promise<void> {
    const { lexCard } = state;
    showProgress('Connecting to AI…');
    const request = await makeRequest();
    // If the card in the state was replaced during the wait, the service isn't asked at all.
    if (state.lexCard !== lexCard) return;
    const showSoon = throttled(REDRAW_MS, showProgress);
    run = await readAnswer(study.address, { ...request, ...study.extra }, showSoon);
    // A redraw that is still waiting would set `run` back to running after the outcome, and leave
    // the button disabled.
    showSoon.cancel();
    // Only a complete answer is kept, so a failed new try leaves the earlier one in place.
    if (run.phase === 'done') answers.set(id, run.text);
    repaint();
  }

  function contentView() {
    const earlier = answers.has(id) ? study.view(answers.get(id) ?? '') : nothing;
    if (!run) return earlier;
    const { phase, text } = run;
    // Text that is still growing, or broke off, is shown as plain lines; `study.view` gets
    // complete answers only.
    const soFar = html`<p class="ai-stream hub-typed">${linesView(text)}</p>`;
    const failure = (reason: string) =>
      html`<p class="hub-message hub-danger" role="alert">${phrase(reason)}</p>`;
    if (phase === 'running') return soFar;
    // A broken-off answer stays readable, with the reason below it and then the earlier answer, if
    // there is one.
    if (phase === 'unfinished') return html`${soFar}${failure(run.reason)}${earlier}`;
    // What is left is refused or unreachable, where `text` is the message for the user and no part
    // of an answer.
    if (phase !== 'done') return html`${failure(text)}${earlier}`;
    const { print } = study;
    return html`${study.view(text)}${
      print && buttonRow('🖨 Export / Print Chain', 'Opens print view', () => print(id, name, text))
    }`;
  }

  function startRow() {
    const hasAnswer = answers.has(id);
    // An entry opened again with a kept answer has no `run` yet, so it gets the note for an
    // earlier answer. A failed new try gets the same note.
    const note = !hasAnswer ? notes.none : run?.phase === 'done' ? notes.fresh : notes.earlier;
    let label = hasAnswer ? '↺ Regenerate' : `${phrase(study.generate)} ${id}`;
    if (run?.phase === 'running') label = 'Generating…';
    // This comes last, so it also overrides the label for a new answer. A refusal keeps the label
    // chosen above.
    if (run?.phase === 'unreachable' || run?.phase === 'unfinished') label = 'Retry';
    // Disabling the button while an answer runs keeps two streams from writing to the same `run`.
    return buttonRow(label, note, start, { primary: !hasAnswer, disabled: run?.phase === 'running' });
  }

  return () => panel.view(study, () => html`<div class="ai-content">${contentView()}</div>${startRow()}`);
}

function buttonRow(
  label: string,
  note: string,
  press: () => void,
  { primary = false, disabled = false } = {},
) {
  return html`<div class="hub-actions ai-actions">
    <button type="button" class=${primary ? 'hub-btn-primary' : ''} ?disabled=${disabled} @click=${press}>${phrase(label)}</button>
    <small>${phrase(note)}</small>
  </div>`;
}
