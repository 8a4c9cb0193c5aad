/*
 * Defines the guided tour of the journey page as a list of steps, each tied by a selector to the
 * part of the page it describes. The opening step points at the sign-in gate itself. The steps
 * after it, up to the closing one, carry a hook that first passes the gate as a guest, because
 * their targets lie in content that stays hidden while the gate shows.
 */
import { closing, overview, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

/** What the guide speaks of is behind the gate, where a guest may go in. */
function goIn(): boolean {
  // Matches while the gate is showing. For a member, or a guest who is already in, it finds
  // nothing, so calling this again for each step does no harm.
  const door = document.querySelector<HTMLElement>('#jnGate:not([hidden]) [data-guest]');
  door?.click();
  // True means that the gate was passed just now, false that there was nothing to press.
  return door !== null;
}

/**
 * `before` stands after the spread, so options given by a step can add a placement but can't
 * replace the hook.
 */
const inside: typeof step = (title, selector, body, more) =>
  step(title, selector, body, { ...more, before: goIn });

export const tutorial: TutorialTrack = {
  title: 'Study Journey',
  subtitle: 'Run every study from one dashboard',
  category: 'Grow',
  icon: '⌖',
  minutes: 5,
  page: 'journey',
  url: '/journey/',
  steps: [
    overview(
      'Sign in or continue as guest',
      '#jnGate',
      'Your journey brings together what you do in all the tools. Signed in, you have it on all your devices; as a guest, it stays on this one.',
    ),
    inside(
      'Your dashboard',
      '#jnApp',
      'Three cards show where to go on: your reading, your plan and the study on which you are working. Above them, you see how your weeks have gone.',
      { placement: 'top' },
    ),
    inside(
      'Start a study',
      '#jnNewStudy',
      'A study is a folder for one question, such as <i>How did Jesus pray?</i> Verses, notes, words and places can go into it from every tool.',
    ),
    inside(
      'Studies and goals',
      '[data-tab="studies"]',
      'Under <b>Studies</b> is what you are working on, and under <b>Goals</b>, by when you want it done. A goal grows along with the work, so you needn’t keep count.',
    ),
    inside(
      'Activity',
      '[data-tab="activity"]',
      'What was that verse on Tuesday? Here is all that you have read, looked up and written, day by day, and you can keep to one tool.',
    ),
    inside(
      'Saved and Message Bank',
      '[data-tab="messages"]',
      'Write a thought down before it is gone: a prayer, a word of comfort, the seed of a sermon. Under <b>Saved</b> is what you have marked in the other tools.',
    ),
    inside(
      'Planner',
      '[data-tab="plan"]',
      'Say what you want to study and how much time you have. If its service can be reached, the planner lays out the weeks for you, and you tick off what is done.',
    ),
    closing(
      'One study is enough to begin with. Choose a passage in the <a href="/read/?tour=reader#b=JHN&amp;c=3&amp;v=16">Reader</a>, think about it in the <a href="/notebook/?tour=notebook">Notebook</a>, and pass it on with the <a href="/builder/?tour=builder">Builder</a>.',
    ),
  ],
};
