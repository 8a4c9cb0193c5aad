/*
 * Builds the panel of one verse and redraws it whole from three variables: the section bodies, the
 * answer and the question awaited. A change to them shows only after draw(). The sections load
 * side by side, each filling its own slot as it settles, while questions go their own way through
 * ask() and may overtake one another.
 */
import { messageOf } from '../../lib/basics/errors';
import { html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import type { DR } from '../../shared/dr-client';
import { asAnswer } from '../core/deep/replies';
import { answerView, sourcesView } from '../core/deep/views';
import { note, SECTIONS } from './sections';

const EXCERPTS = 6;
const SUFFIX = '-reader';

/** The panel of one verse, "John.3.16". It begins to load at once. */
export function createPanel(client: DR, ref: string): HTMLElement {
  const panel = Object.assign(document.createElement('section'), { className: 'dr-panel' });
  const bodies: unknown[] = SECTIONS.map(() => note('Loading…'));
  let answer: unknown = nothing;
  /** The question whose answer is awaited. */
  let latest: { question: string } | undefined;

  async function ask(question: string): Promise<void> {
    // An object and not the bare string, so that the same question asked twice makes two runs that
    // can be told apart.
    const own = { question };
    latest = own;
    answer = note('Retrieving Apostolic corpus…');
    draw();
    // A rejected request becomes a view too, so the lines below run for it as well and the button
    // is enabled again.
    const outcome = await client.fetchAsk({ question, verseRef: ref, k: EXCERPTS }).then(answerBox, failure);
    // If a second question was asked while the first was under way, latest is the second's object:
    // the first outcome is dropped, and the button stays disabled until the second is there.
    if (latest !== own) return;
    latest = undefined;
    answer = outcome;
    draw();
  }

  // The field stands in no form, whose disabled button would keep Enter from asking something else.
  function submit(): void {
    const question = panel.querySelector('input')?.value.trim();
    if (question) void ask(question);
  }

  function draw(): void {
    render(
      html`<header class="dr-line">
          <h3>Deep Research · ${ref}</h3>
          <a href="/library/">Library →</a>
        </header>
        ${SECTIONS.map(({ title }, index) => html`<h4 class="hub-eyebrow">${title}</h4>${bodies[index]}`)}
        <h4 class="hub-eyebrow">Ask Deep Research</h4>
        <div class="hub-field-row wrap">
          <input type="text" placeholder="Ask about this verse (Apostolic corpus)" aria-label="Ask about this verse"
            autocomplete="off" @keydown=${({ key, isComposing, repeat }: KeyboardEvent) => key === 'Enter' && !isComposing && !repeat && submit()}>
          <button type="button" ?disabled=${latest !== undefined} @click=${submit}>${phrase(latest ? '…' : 'Ask')}</button>
        </div>
        <div class="dr-panel-answer" aria-live="polite">${answer}</div>`,
      panel,
    );
  }

  // The rail compares this key with the selected verse to tell whether the panel has to be
  // replaced.
  panel.dataset.ref = ref;
  draw();
  for (const [index, { load, unavailable }] of SECTIONS.entries()) {
    // The catch stands before the then, so a section that fails fills its slot with its notice and
    // doesn't hold up the others.
    void load(client, ref)
      .catch(() => note(unavailable))
      .then((body) => {
        bodies[index] = body;
        draw();
      });
  }
  return panel;
}

function answerBox(reply: unknown) {
  const { answer, sources } = asAnswer(reply);
  return html`<div class="hub-card">${answerView(answer, SUFFIX)}${sourcesView(sources, SUFFIX, '_blank')}</div>`;
}

const failure = (error: unknown) => html`<p class="hub-field-error">Failed: ${phrase(messageOf(error))}</p>`;
