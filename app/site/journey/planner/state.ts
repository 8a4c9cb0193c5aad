import type { MeaningOf } from '../../lib/bible/passage-search';
import type { StudyPlans } from '../../shared/study-plans';
import type { CollectionColor } from '../core/plans/records';
import { loadPrefs, type Selection } from './composer/prefs';
import type { Outcome, Pipeline } from './generation/pipeline';
import type { LibraryFilter } from './view-model';

export const NO_FILTER = { query: '', status: 'all', collectionId: 'all', tag: '' };

/** What the planner shows besides the plans. It lasts as long as the page; only the selection is stored. */
export interface PlannerState extends LibraryFilter {
  /** The plan in the workspace. Without one the library shows. */
  activePlanId?: string;
  /** For each plan that has been shown, the numbers of its unfolded weeks. */
  openWeeks: Map<string, Set<number>>;
  /** A plan is being printed, and has all its weeks there. */
  isOnPaper: boolean;
  tagError: string;

  newCollectionOpen: boolean;
  newCollectionColor: CollectionColor;
  newCollectionError: string;

  selection: Selection;
  /** The length as it is being typed, which may not be a length yet. */
  weeksText?: string;
  formStatus?: Outcome;
  /** The composer folds only in a narrow window. */
  composerOpen: boolean;
  composerTouched: boolean;
}

export function initialState(): PlannerState {
  return {
    ...NO_FILTER,
    sort: 'recent',
    openWeeks: new Map(),
    isOnPaper: false,
    tagError: '',
    newCollectionOpen: false,
    newCollectionColor: 'burgundy',
    newCollectionError: '',
    selection: loadPrefs(),
    composerOpen: true,
    composerTouched: false,
  };
}

/** What the views read, and what they can do. */
export interface Planner {
  plans: StudyPlans;
  pipeline: Pipeline;
  state: PlannerState;
  meaningOf: MeaningOf;
  /** Changes the state, and draws. */
  update(changes?: Partial<PlannerState>): void;
  /** Draws once after several changes of the store, instead of after each. */
  changePlans(change: () => void): void;
  openPlan(id: string): void;
  closeWorkspace(): void;
}
