/*
 * Makes two views that lead into the topic explorer's overlay. Each factory keeps its state in a
 * local variable and calls `redraw` after changing it, so the caller has to render the returned
 * view again to show the change. The overlay is a global that may be absent: the first view then
 * does nothing, and the second says so.
 */
import { html, nothing, submittedText } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';

export interface ExploreTabOptions {
  hint: string;
  topicOfTheDay?: boolean;
}

/** How long the explorer overlay needs to draw its tab. */
const OVERLAY_OPENS_MS = 300;

/** Makes the view that leads into the explorer overlay. */
export function createExploreTab({ hint, topicOfTheDay }: ExploreTabOptions, redraw: () => void) {
  let topic = '';

  async function askForTopic(): Promise<void> {
    // A missing explorer and a failed request both end as an empty name, which takes the topic
    // line away.
    const name = (await window.ZanTopicExplorer?.topicOfTheDay().catch(() => null))?.n ?? '';
    // Asking again on each showing redraws only if the topic has changed.
    if (name === topic) return;
    topic = name;
    redraw();
  }

  function search(event: SubmitEvent): void {
    const text = submittedText(event);
    if (text) window.ZanExplorerOverlay?.open({ topic: text });
  }

  const topicLine = () => html`<button type="button" class="hub-btn-text"
    @click=${() => window.ZanExplorerOverlay?.openTopic(topic)}>Topic of the day: <b>${topic}</b></button>`;

  return {
    onShow: () => topicOfTheDay && askForTopic(),
    view: () => html`<p class="hub-hint">${phrase(hint)}</p>
      <button type="button" class="hub-btn-primary" @click=${() => window.ZanExplorerOverlay?.open()}>✧ Open Explorer</button>
      <form @submit=${search}>
        <input type="text" autocomplete="off" placeholder="Or search a topic here…" aria-label="Topic">
      </form>
      ${topic ? topicLine() : nothing}`,
  };
}

/** Makes the view that hands a verse to the overlay's cross-references. */
export function createXrefTab(redraw: () => void): () => unknown {
  let output = '';

  function say(text: string): void {
    output = text;
    redraw();
  }

  function runXref(event: SubmitEvent): void {
    const ref = submittedText(event);
    if (!ref || !window.ZanExplorerOverlay) {
      // An empty entry passes its own empty text on, which clears an earlier message.
      say(ref && 'Explorer not loaded.');
      return;
    }
    say('Searching…');
    window.ZanExplorerOverlay.open({ tab: 'xref' });
    // The overlay's field is looked for only after this delay. If it isn't there by then, the
    // message replaces "Searching…"; otherwise the line is emptied.
    setTimeout(() => say(handToOverlay(ref) ? '' : 'Explorer not loaded.'), OVERLAY_OPENS_MS);
  }

  return () => html`<p class="hub-hint">Enter any verse to find related verses that appear in the same topical concordance entries.</p>
    <form class="hub-stack" @submit=${runXref}>
      <input type="text" autocomplete="off" placeholder="e.g. John 3:16" data-takes="references only" aria-label="Verse">
      <button class="hub-btn-primary">Find related verses</button>
    </form>
    <p class="hub-hint" role="status">${output}</p>`;
}

function handToOverlay(ref: string): boolean {
  const field = document.querySelector<HTMLInputElement>('.zan-eov-panel #eovXrIn');
  // False tells the caller that the overlay hasn't drawn its field.
  if (!field) return false;
  field.value = ref;
  // Setting `value` from a script raises no event, so listeners for typing are told by hand,
  // before the button is pressed.
  field.dispatchEvent(new Event('input', { bubbles: true }));
  document.getElementById('eovXrGo')?.click();
  return true;
}
