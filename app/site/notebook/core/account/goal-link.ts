import { fieldValue, html, nothing } from '../../../lib/page/page';
import { asWritten, phrase } from '../../../lib/page/translate';
import { onceWhole } from '../../../lib/ui/none-yet';
import { type Option, optionsView } from '../../../lib/ui/options';
import { type FrontEnd, report } from '../front-end';
import type { NotebookNote } from '../types';

/** The titles of the goals that aren't reached yet, by their ids. */
function fetchJourneyGoals(): Map<string, string> {
  try {
    const open = (window.JourneyGoals?.list() ?? []).filter((goal) => !goal.doneAt);
    return new Map(open.map(({ id, title }) => [id, title || id]));
  } catch {
    return new Map();
  }
}

/** The choice of a goal for a note, "Journey Goal", for a user who is signed in. */
export function goalRow(front: FrontEnd, { id, studyGoalId, studyGoalTitle }: NotebookNote) {
  if (!window.CloudAccount?.isSignedIn()) return nothing;
  const goals = fetchJourneyGoals();
  const choices = [...goals].map(([goal, title]): Option => [goal, asWritten(title)]);
  const none = goals.size > 0 ? '— No goal linked —' : '— No active goals —';
  const choose = (event: Event) => linkGoal(front, id, fieldValue(event), goals.get(fieldValue(event)));
  const choice = () =>
    html`<select aria-label="Journey Goal" @change=${choose}>${optionsView([['', none], ...choices], studyGoalId)}</select>`;
  return html`<div class="nb-goal-row">
    <span class="hub-eyebrow">Journey Goal</span>
    ${studyGoalId ? html`<span class="hub-chip">📍 ${studyGoalTitle || studyGoalId}</span>` : nothing}
    ${goals.size > 0 ? choice() : onceWhole(choice)}
    ${
      studyGoalId
        ? html`<button type="button" class="hub-btn-text" data-nb="goalunlink" @click=${() => linkGoal(front, id, '')}>Unlink</button>`
        : nothing
    }
  </div>`;
}

/** Links a note to a goal. An empty goal id removes the link. */
function linkGoal(front: FrontEnd, noteId: string, goalId: string, goalTitle = ''): void {
  const saved = front.notebook.touch(noteId, { studyGoalId: goalId, studyGoalTitle: goalTitle });
  if (goalId && saved !== 'gone') void recordLink(noteId, goalId);
  report(front, saved, goalId ? phrase`Linked to goal: ${goalTitle || goalId}` : 'Goal link removed');
}

/** Records a link in the account. The one on the note stays, whatever becomes of this. */
async function recordLink(note_id: string, goal_id: string): Promise<void> {
  const client = window.CloudAccount?.getSupabaseClient();
  const user = window.CloudAccount?.getUser();
  if (!client || !user) return;
  try {
    const { error } = await client
      .from('notebook_goal_links')
      .upsert({ user_id: user.id, note_id, goal_id }, { onConflict: 'user_id,note_id,goal_id' });
    if (error) console.warn('Goal link upsert failed:', error.message);
  } catch (error) {
    console.warn('Goal link upsert error:', error);
  }
}
