/*
 * Opens the dialogs that rename, move or delete a plan and edit or delete a collection. The form
 * dialogs write through `plans` in their `submit`, only for a value that has changed, and call
 * `close` themselves once that is done. Deletions ask with `confirm` first and stop unless the
 * answer is yes.
 */
import { html } from '../../lib/page/page';
import { asWritten, phrase } from '../../lib/page/translate';
import { type Option, optionsView } from '../../lib/ui/options';
import { confirm } from '../../lib/ui/overlays/questions';
import { preparedToChange } from '../../lib/ui/prepared';
import { MAX_COLLECTION_NAME, type PlanCollection, type StudyPlan, UNFILED } from '../core/plans/records';
import { field, openFormDialog } from '../core/views/form-dialog';
import { focusOn } from './parts';
import type { Planner } from './state';
import { collectionOf } from './view-model';

const MAX_TITLE = 200;

/**
 * Both name dialogs share the id `plDialogName`, by which `askForName` finds the field. Selecting
 * the text on focus lets typing replace the old name at once.
 */
const nameField = (label: string, value: string, maxLength: number) =>
  field(
    label,
    html`<input id="plDialogName" name="name" value=${value} maxlength=${maxLength} autofocus
    @focus=${({ target }: Event) => (target as HTMLInputElement).select()}>`,
  );

/**
 * Returns undefined so that a `submit` can end with it: the focus moves back to the field, and no
 * error text is handed over.
 */
function askForName(): undefined {
  focusOn('plDialogName');
}

export function showRenamePlan({ plans }: Planner, plan: StudyPlan): void {
  openFormDialog({
    id: 'plDialog',
    title: 'Rename plan',
    fields: nameField('Plan title', plan.title, MAX_TITLE),
    submitLabel: 'Save',
    // An empty title returns before `close`. An unchanged one skips the update but still closes.
    submit({ value, changed }, close) {
      if (!value('name')) return askForName();
      const title = changed('name');
      if (title) plans.update(plan.id, { title });
      close();
    },
  });
}

export function showMovePlan({ plans }: Planner, plan: StudyPlan): void {
  const collections = plans.collections();
  const choices: Option[] = [
    [UNFILED, 'Unfiled'],
    ...collections.map(({ id, name }) => [id, asWritten(name)] as const),
  ];
  // Where `collectionOf` finds nothing among the present collections, Unfiled is preselected.
  const present = collectionOf(plan, collections)?.id ?? UNFILED;
  const options = optionsView(choices, present);
  const hint =
    collections.length > 0
      ? 'Choose where this plan lives.'
      : 'Create a collection from the library first, or keep this plan unfiled.';
  openFormDialog({
    id: 'plDialog',
    title: 'Move to collection',
    fields: html`${field('Collection', html`<select name="collection" autofocus>${options}</select>`)}
      <p class="hub-hint">${phrase(hint)}</p>`,
    submitLabel: 'Move',
    submit({ changed }, close): undefined {
      const collection = changed('collection');
      // Compared with undefined and not tested for truth, so that a move to Unfiled counts as a
      // change whatever value `UNFILED` has.
      if (collection !== undefined) plans.moveToCollection(plan.id, collection);
      close();
    },
  });
}

export async function showDeletePlan(
  { plans, state, closeWorkspace }: Planner,
  plan: StudyPlan,
): Promise<void> {
  const message = `This permanently removes “${plan.title}” and its checkoffs.`;
  if (!(await confirm({ title: 'Delete plan?', message, ok: 'Delete', danger: true }))) return;
  // Taken after the question, which may stay open for a while, and before the removal, so that it
  // tells what was shown at that moment.
  const wasShown = state.activePlanId === plan.id;
  // A status message about this plan would otherwise outlive it and point to an id that is gone.
  if (state.formStatus?.planId === plan.id) state.formStatus = undefined;
  plans.remove(plan.id);
  if (wasShown) closeWorkspace();
}

export function showCollectionDialog(planner: Planner, collection: PlanCollection): void {
  // The form closes before the question opens, so the two do not overlap. The promise is not
  // awaited, as the button's action returns nothing.
  function onDelete(close: () => void): void {
    close();
    void confirmDeleteCollection(planner, collection);
  }
  openFormDialog({
    id: 'plDialog',
    title: 'Edit collection',
    fields: nameField('Collection name', collection.name, MAX_COLLECTION_NAME),
    extraButton: { label: 'Delete', danger: true, className: 'pl-dialog-extra', action: onDelete },
    submitLabel: 'Save',
    submit({ value, changed }, close) {
      if (!value('name')) return askForName();
      const name = changed('name');
      // An unchanged name leaves `result` falsy, and the dialog closes without a write. A refused
      // rename returns its error text before `close` is reached.
      const result = name && planner.plans.renameCollection(collection.id, name);
      if (result && !result.ok) return result.error;
      close();
    },
  });
}

async function confirmDeleteCollection({ plans }: Planner, { id, name }: PlanCollection): Promise<void> {
  const message = `“${name}” will be removed. Its plans move to Unfiled; no plans are deleted.`;
  if (!(await confirm({ title: 'Delete collection?', message, ok: 'Delete collection', danger: true })))
    return;
  // The dialog that held the focus is gone by now, so the focus gets a new place before the wait
  // below. If `preparedToChange` answers no, the collection stays although the user has agreed.
  focusOn('plCollectionFilter');
  if (await preparedToChange(plans.whole())) plans.removeCollection(id);
}
