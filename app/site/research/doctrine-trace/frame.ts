/*
 * Builds the fixed part of the Doctrine Trace panel: its heading, a row of suggested doctrines,
 * and empty places for errors, progress, the trace and other finds. Clicks are passed on to the
 * actions given by the caller. The caller gets the empty places back as a Frame and fills them
 * itself, so the frame is drawn once.
 */
import { addStyle, html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { addResearchStyles, show } from '../core/deep/views';
import css from './doctrine-trace.css';

/**
 * The label is what the chip shows, in the page's language, while the query is what gets traced.
 * "Divine healing" thus asks for "divine healing through the name of Jesus".
 */
const CURATED: [label: string, query: string][] = [
  ['Baptism in Jesus’ name', 'water baptism in the name of Jesus Christ'],
  ['The oneness of God', 'the oneness of God (Jesus is Jehovah in the flesh)'],
  ['Holy Ghost baptism with tongues', 'the baptism of the Holy Ghost with tongues as initial evidence'],
  ['Repentance and remission of sins', 'repentance and the remission of sins (Acts 2:38)'],
  ['The new birth (John 3:5)', 'the new birth of water and Spirit'],
  ['Holiness and separation', 'holiness of life and separation from the world'],
  ['The name above every name', 'the name of Jesus as the one saving name'],
  ['Second coming of Christ', 'the second coming of Jesus Christ'],
  ['Divine healing', 'divine healing through the name of Jesus'],
  ['The Godhead in Christ', 'the fullness of the Godhead bodily in Christ (Col 2:9)'],
];

export interface Frame {
  error: HTMLElement;
  status: HTMLElement;
  result: HTMLElement;
  /** What is found for a doctrine that isn't traced. */
  found: HTMLElement;
}

/** What the panel shows before there is a trace. */
export function buildFrame(
  host: HTMLElement,
  actions: { run(doctrine: string): unknown; newTrace(): void },
): Frame {
  addResearchStyles();
  addStyle('qv-doctrine-trace-css', css);
  // The explorer is asked first to run the query in its current mode. Where it is absent or
  // doesn't take the query, the panel runs it directly.
  const choose = (query: string) => {
    if (!window.ExplorerModes?.runCurrent(query)) actions.run(query);
  };
  host.classList.add('exp-mode-panel');
  // The alert and status places exist from the start, though empty, because screen readers
  // announce changes to a live region that is already on the page.
  show(
    html`<div class="dr-panel-head">
        <hgroup>
          <h2 class="qvdt-head">Doctrine Trace</h2>
          <p class="hub-hint">Trace how a doctrine unfolds through Scripture and the Apostolic Pentecostal corpus.</p>
        </hgroup>
        <button type="button" class="qvdt-new hub-btn-small" title="Start a new trace" @click=${actions.newTrace}>New</button>
      </div>
      <div class="qvdt-chips hub-chips">
        ${CURATED.map(([label, query]) => html`<button type="button" class="hub-chip" @click=${() => choose(query)}>${phrase(label)}</button>`)}
      </div>
      <div class="qvdt-error hub-message hub-danger" role="alert"></div>
      <div class="qvdt-status" aria-live="polite"></div>
      <div class="qvdt-result hub-card"></div>
      <div class="qvdt-found"></div>`,
    host,
  );
  // The cast hides a null, so the names used here must match the classes in the markup above, and
  // the lookup has to come after show().
  const part = (name: string) => host.querySelector(`.qvdt-${name}`) as HTMLElement;
  return { error: part('error'), status: part('status'), result: part('result'), found: part('found') };
}
