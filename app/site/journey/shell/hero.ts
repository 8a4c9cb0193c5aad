/*
 * Draws the top of the journey page: a greeting, a row of counts, and cards for the last passage,
 * the reading plan and the active study. `renderHero` takes all its data from the dashboard at the
 * moment it is called. Two things arrive later and are kept in the module: whether the studies are
 * whole, and the user's chosen name. Each causes another drawing when it comes, unless `jnApp` is
 * hidden, and a change of account starts both afresh.
 */
import { asText } from '../../lib/basics/values';
import { countOf } from '../../lib/basics/wording';
import { elementById, html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { onceWhole } from '../../lib/ui/none-yet';
import { titleOf } from '../../my-library/core/title-and-address';
import { isAllRead, planDayIndex, planProgressLabel, standingOf } from '../../reading-plans/core/progress';
import { nameOf } from '../../shared/friends/core/presence';
import { fmtDate } from '../core/dates';
import type { Study } from '../core/studies';
import type { DashboardRollup } from '../data/types';
import { openNewStudy } from '../studies/new-study';
import { openStudy } from '../studies/study-dialog';

/** Whether the older studies are there. The active one may be among them, and no other takes its place till then. */
let isWhole = false;
void awaitStudies();

/**
 * Back to false first, so that after a change of account the card waits again instead of falling
 * back on the dashboard's study. Without a store there is nothing to wait for.
 */
async function awaitStudies(): Promise<void> {
  isWhole = false;
  await window.JourneyStudies?.whole();
  isWhole = true;
  if (!elementById('jnApp').hidden) renderHero();
}

/** The username, under which others know the user. */
let chosenName = '';
void window.CloudAccount?.ready.then(readChosenName);
// The name is emptied at once, before the new one is asked for, so that no drawing in between
// greets the next user by the last one's name.
window.CloudAccount?.onAuthChange(() => {
  chosenName = '';
  void readChosenName();
  void awaitStudies();
});

export function renderHero(): void {
  const rollup = window.JourneyData?.dashboard();
  if (!rollup) return;
  // Three outcomes matter to `studyCard`: a study, null for none, and undefined while older
  // studies may still bring the active one.
  const study = window.JourneyStudies?.getActive() ?? (isWhole ? rollup.activeStudy : undefined);
  elementById('jnGreeting').textContent = [phrase('Welcome back'), userName()].filter(Boolean).join(', ');
  render(
    html`${stats(rollup)}
      <div class="jn-cards">${passageCard(rollup)} ${planCard(rollup)} ${studyCard(study)}</div>`,
    elementById('jnHero'),
  );
}

const userName = () => chosenName || nameOf(window.CloudAccount?.getUser());

async function readChosenName(): Promise<void> {
  const account = window.CloudAccount;
  const user = account?.getUser();
  const answer = user && (await account?.getSupabaseClient()?.rpc('qv_get_my_profile'));
  // The account may have changed while the request was under way, and then the answer belongs to
  // someone else and is dropped. Signed out, no request is made and both ids are undefined, so the
  // name becomes that of an empty answer.
  if (account?.getUser()?.id !== user?.id) return;
  chosenName = asText(answer?.data?.[0]?.username);
  if (!elementById('jnApp').hidden) renderHero();
}

type Counted = 'studies' | 'chats' | 'verses' | 'notes' | 'lookups';

/** Where each count's things are listed: in a tab of this page, or in My Library. */
const LISTS: Record<Counted, string> = {
  studies: '#jnTabStudies',
  chats: '/my-library/?kind=chat,passage_guide',
  verses: '#jnTabActivity',
  notes: '/my-library/?kind=note,verse_note',
  lookups: '#jnTabActivity',
};

/**
 * The keys of `Counted` serve as the plural words themselves, so only the singular has to be
 * listed: a count of 1 reads "study", 0 or 2 "studies".
 */
const ONE: Record<Counted, string> = {
  studies: 'study',
  chats: 'chat',
  verses: 'verse',
  notes: 'note',
  lookups: 'lookup',
};

/**
 * `#jnTabStudies` has a hash, so the tab with that id is pressed and focused in place of following
 * the link. An address in My Library has none and is followed as usual.
 */
function openTab(event: Event): void {
  const { hash } = event.currentTarget as HTMLAnchorElement;
  if (!hash) return;
  event.preventDefault();
  const tab = elementById(hash.slice(1));
  tab.click();
  tab.focus();
}

/**
 * The notes are counted by `allNotes`, not by `counts`. The streak is translated as a whole and
 * then parted at its spaces: "5 day streak" gives "5" for the large figure and "day streak" for
 * the small line.
 */
function stats({ streakDays, counts, allNotes }: DashboardRollup) {
  const { studies, chats, verses, lookups } = counts;
  const tile = ([name, count]: [Counted, number]) =>
    html`<a class="jn-stat" href=${LISTS[name]} @click=${openTab}
      ><strong>${onceWhole(() => count)}</strong> <small>${phrase(count === 1 ? ONE[name] : name)}</small></a>`;
  // Other languages have words of their own for a "1 day streak".
  const [days, ...words] = phrase(`${streakDays} day streak`).split(' ');
  return html`<div class="hub-stats" id="jnStats">
    <div class="streak">
      <strong class="hub-accent">${streakDays > 0 ? html`<span class="jn-flame">🔥\u00a0</span>` : ''}${days}</strong>
      <small>${words.join(' ')}</small>
    </div>
    ${(Object.entries({ studies, chats, verses, notes: allNotes, lookups }) as [Counted, number][]).map(tile)}
  </div>`;
}

/**
 * Only the subtitle is translated here. The value is often the user's own title, so callers
 * translate it themselves where it is a fixed phrase.
 */
function cardLines(label: string, value: string, subtitle: string) {
  return html`<span class="hub-eyebrow">${label}</span> <span class="hub-title hub-excerpt">${value}</span> <small>${phrase(subtitle)}</small>`;
}

function passageCard({ lastPassage: last }: DashboardRollup) {
  const [value, subtitle] = last
    ? [last.title || last.ref || phrase('Continue reading'), fmtDate(last.ts)]
    : [phrase('Open Reader'), 'Pick up where you left off'];
  return html`<a class="jn-card hub-card" id="jnCardPassage" href=${last?.url ?? '../read/'}>
    ${cardLines('Continue reading', value, subtitle)}
  </a>`;
}

function planCard({ planStatus: plan }: DashboardRollup) {
  const [value, subtitle] = plan
    ? [plan._name || phrase('Reading plan'), planSubtitle(plan)]
    : [phrase('Start a plan'), 'Choose a plan to begin'];
  return html`<button type="button" class="jn-card hub-card" id="jnCardPlan" @click=${() => window.ZanPlans?.openPicker()}>
    ${cardLines('Reading plan', value, subtitle)}
  </button>`;
}

/** A plan past its length stays on its last day, as everywhere. */
const dayToRead = (plan: NonNullable<DashboardRollup['planStatus']>) =>
  plan._days > 0 ? standingOf(plan, plan._days).day : planDayIndex(plan);

/**
 * Names two readings at most: with Genesis 1, Genesis 2 and Psalm 1 it says "Today: Genesis 1,
 * Genesis 2…". Where the day has no readings, or the whole plan is read, the progress stands
 * instead.
 */
function planSubtitle(plan: NonNullable<DashboardRollup['planStatus']>): string {
  const readings = window.ZanPlans?.planDay(plan.id, dayToRead(plan)) ?? [];
  if (readings.length === 0 || isAllRead(plan, plan._days)) return planProgressLabel(plan, plan._days);
  return `${phrase('Today:')} ${readings.slice(0, 2).join(', ')}${readings.length > 2 ? '…' : ''}`;
}

function studyCard(study: Study | null | undefined) {
  // The link keeps a real address, but a plain click is handled here. Without a study it leads to
  // the picker or, where there is none, to the dialog for a new one.
  function open(event: Event): void {
    event.preventDefault();
    if (study) openStudy(study.id);
    else if (window.StudyPicker) window.StudyPicker.openSelector();
    else openNewStudy();
  }
  // Null and undefined must stay apart: null invites the user to create a study, undefined only
  // says that one is being opened.
  const [value, subtitle] = study
    ? [titleOf('study', study.title), `${countOf(study.items.length, 'item')} · ${fmtDate(study.updated)}`]
    : study === null
      ? [phrase('No study yet'), 'Create one to organize your work']
      : ['…', 'Opening your study'];
  return html`<div class="jn-card hub-card" id="jnCardStudy">
    <span class="hub-eyebrow">Active study</span>
    <a class="hub-title hub-excerpt hub-card-link" href="#${study ? `study=${study.id}` : ''}" @click=${open}>${value}</a>
    <small>${phrase(subtitle)}</small>
    <button type="button" class="jn-change hub-btn-text hub-accent" title="Change active study"
      @click=${() => window.StudyPicker?.openSelector()}>Change</button>
  </div>`;
}
