/*
 * Builds the message shown over a plan with empty weeks, in one of three forms: weeks left empty,
 * a repair under way, or a first build under way. The pipeline's current work decides which, and
 * the presence of a progress bar then decides what the single button does.
 */
import { percentOf } from '../../../lib/basics/values';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { ignoreSecondClick } from '../../../lib/ui/double-click';
import type { StudyPlan } from '../../core/plans/records';
import { readyWeeks } from '../generation/filling';
import type { Pipeline } from '../generation/pipeline';

interface Banner {
  sign: string;
  tone: string;
  title: string;
  text: string;
  /** There while weeks are being fetched. */
  bar?: { label: string; value: number };
}

function bannerOf(pipeline: Pipeline, plan: StudyPlan, missing: number[]): Banner {
  // A repair goes before a generation when the pipeline reports both.
  const filling = pipeline.repair() ?? pipeline.gen()?.filling;
  // Also true when nothing is being filled, since undefined equals no id. Work on another plan
  // must not show here as this plan's progress.
  if (filling?.planId !== plan.id) {
    const text =
      missing.length === 1
        ? phrase`Week ${missing[0]} is still empty. Your saved weeks are safe.`
        : phrase`Weeks ${missing.join(', ')} are still empty. Your saved weeks are safe.`;
    return { sign: '⚠', tone: 'hub-warn', title: 'Some weeks didn’t finish', text };
  }
  // Both numbers come from the running job, not from the missing list, so in a repair they count
  // the weeks being rebuilt.
  const [ready, total] = [readyWeeks(filling), filling.weekStatus.size];
  const value = percentOf(ready, total);
  if (pipeline.repair()) {
    return {
      sign: '⚠',
      tone: 'hub-warn',
      title: 'Rebuilding missing weeks…',
      text: `${ready} of ${total} weeks rebuilt.`,
      bar: { label: 'Repair progress', value },
    };
  }
  return {
    sign: '✦',
    tone: 'hub-accent',
    title: 'Building this plan…',
    text: `${ready} of ${total} weeks are ready. The rest are arriving in the studio.`,
    bar: { label: 'Plan build progress', value },
  };
}

/** Over a plan that has empty weeks: what is being done about them, or what can be. */
export function partialBanner(pipeline: Pipeline, plan: StudyPlan, missing: number[]) {
  const { sign, tone, title, text, bar } = bannerOf(pipeline, plan, missing);
  // A bar exists just while weeks are being fetched, so it doubles as the sign that there is
  // something to cancel.
  const onClick = () => (bar ? pipeline.cancelGeneration() : pipeline.retryMissingWeeks(plan.id, missing));
  // Once a retry starts, the same button turns into Cancel, and the second click of a double click
  // would stop what the first began.
  return html`<div class="pl-banner hub-message ${tone}" role="status" @click=${ignoreSecondClick}>
    <span class="pl-banner-sign ${tone}" aria-hidden="true">${sign}</span>
    <div class="hub-row-main">
      <strong>${phrase(title)}</strong>
      <p>${phrase(text)}</p>
      ${bar ? html`<progress max="100" value=${bar.value} aria-label=${bar.label}></progress>` : nothing}
    </div>
    <button type="button" class=${bar ? 'hub-btn-secondary' : 'hub-btn-primary'}
      @click=${onClick}>${phrase(bar ? 'Cancel' : 'Retry missing weeks')}</button>
  </div>`;
}
