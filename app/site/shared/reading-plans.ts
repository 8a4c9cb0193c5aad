/*
 * Publishes the reading plans on the window: operations on plans and groups, the picker and the
 * editor, all over one synced store. A save writes to the store, then refreshes the picker and
 * tells the listeners; news from the store takes the same path without the write.
 */
import { tellAll } from '../lib/basics/listeners';
import { onNewHour } from '../lib/basics/timing';
import { addStyle } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { createStore } from '../lib/store/synced-store';
import { toastKept } from '../lib/ui/overlays/storage-full';
import { readingPlansStore } from '../reading-plans/core/form';
import type { MemberDraft } from '../reading-plans/core/groups';
import type { ReadingPlanState } from '../reading-plans/core/types';
import { createEditor } from '../reading-plans/picker/editor';
import { groupOperations, type Keeper, planOperations } from '../reading-plans/picker/operations';
import { createPicker } from '../reading-plans/picker/picker';
import css from '../reading-plans/picker/reading-plans.css';
import type { ZanPlans } from '../reading-plans/picker/types';

/**
 * An empty name falls through to the next, and at last to the email. Without an account both
 * fields are undefined.
 */
function currentUser(): MemberDraft {
  const user = window.CloudAccount?.getUser();
  return { id: user?.id, name: user?.user_metadata?.full_name || user?.user_metadata?.name || user?.email };
}

function createPlans(): ZanPlans {
  const listeners = new Set<(state: ReadingPlanState) => void>();
  const store = createStore({ ...readingPlansStore, onNews: showChange });
  const keeper: Keeper = {
    read: store.read,
    // Writing comes first, because the picker and the listeners are given what the store then
    // holds.
    save({ state, removed }) {
      store.write(state, removed);
      showChange();
    },
  };
  const plans = { ...planOperations(keeper), ...groupOperations(keeper, currentUser) };
  // Picker and editor need each other; this callback looks the editor up only when it runs, after
  // both exist.
  const picker = createPicker(plans, (planId) => editor.open(planId));
  const editor = createEditor(plans, picker.close, ({ id, name }) => {
    picker.goTo(id);
    void toastKept(store, phrase`“${name}” is saved.`);
  });

  function showChange(): void {
    picker.refresh();
    tellAll(listeners, store.read());
  }

  // It may stay open overnight, and would go on to mark yesterday's readings.
  onNewHour(picker.refresh);
  addStyle('zan-plans-style', css);
  return {
    ...plans,
    // The listener hears the current state at once, then every change.
    onChange(listener) {
      listeners.add(listener);
      tellAll([listener], store.read());
      return () => listeners.delete(listener);
    },
    openPicker: picker.open,
    closePicker: picker.close,
    openCustomEditor: editor.open,
    open: picker.open,
    close: picker.close,
  };
}

// A second run keeps the first instance and its listeners.
window.ZanPlans ??= createPlans();
