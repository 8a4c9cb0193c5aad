/*
 * Creates the stores of several tools in one go, merely by being loaded: nothing is exported, and
 * no store is kept in a variable here. Most descriptions go to `createStore` as they are; the
 * journal and memorize forms first get their key from `open`.
 */
import { measurementsStore, notesStore, placesStore } from '../atlas/core/study/stores';
import { openSnapshots } from '../builder/core/store/snapshots';
import { goalsStore } from '../journey/core/goals';
import { plansStore } from '../journey/core/plans/store';
import { createStore, type StoreForm } from '../lib/store/synced-store';
import { pinsStore } from '../read/core/kept-places';
import { workspacesStore } from '../split/core/workspaces';
import { journalForm } from '../topics/core/journal';
import { memorizeForm } from '../topics/core/memorize';
import { trayStore } from '../tray/core/items';

/**
 * `key` and `tool` follow the spread, so they win over any in the form.
 */
const open = <T>(key: string, form: StoreForm<T>) => createStore({ ...form, key, tool: key });

open('zan_eov_journal_v1', journalForm);
open('zan_eov_mem_v1', memorizeForm);
createStore(goalsStore);
createStore(plansStore);
createStore(placesStore);
createStore(measurementsStore);
createStore(notesStore);
createStore(trayStore);
createStore(pinsStore);
createStore(workspacesStore);
openSnapshots();
