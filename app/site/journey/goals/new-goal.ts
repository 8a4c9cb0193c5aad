/*
 * Asks for a new goal in a form dialog, creates it in window.JourneyGoals from what was typed, and
 * closes the dialog once keepsNew has said yes to the new goal's id.
 */
import { html } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { keepsNew } from '../../lib/store/new-record';
import { partedWords } from '../../lib/writing/moved-words';
import { noteHabits } from '../../notebook/core/views/text-keys';
import { MAX_GOAL_NOTE, MAX_GOAL_TITLE } from '../core/goals';
import { field, openFormDialog } from '../core/views/form-dialog';

export function openNewGoal(): void {
  openFormDialog({
    id: 'jnNewGoalDialog',
    title: t('journey.dialog.newGoal', 'New goal'),
    fields: [
      field(
        'Title',
        html`<input ${partedWords()} name="title" required maxlength=${MAX_GOAL_TITLE} placeholder="e.g. Read through all four Gospels" autofocus>`,
      ),
      field('Target date', html`<input name="targetDate" type="date" max="9999-12-31">`, '(optional)'),
      field(
        'Notes',
        html`<textarea ${noteHabits()} name="note" rows="2" maxlength=${MAX_GOAL_NOTE} placeholder="What do you want to accomplish?"></textarea>`,
        '(optional)',
      ),
    ],
    submitLabel: 'Create goal',
    async submit({ value }, close) {
      const draft = { title: value('title'), targetDate: value('targetDate'), note: value('note') };
      const goals = window.JourneyGoals;
      const goal = goals?.create(draft);
      // The order matters, as create gives the id that keepsNew asks about. Without a store,
      // without a created goal, or when keepsNew says no, close isn't called here, so what was
      // typed isn't dismissed by this step.
      if (goals && goal && (await keepsNew(goals, goal.id))) close();
      return undefined;
    },
  });
}
