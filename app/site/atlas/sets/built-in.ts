import type { MapSet } from '../../lib/atlas/map-set';
import type { PlaceToIndex } from '../../lib/atlas/records';
import { ANE, ANE_RIVERS, ane } from './ane';
import { EXODUS, exodus } from './exodus';
import { J1, J2, J3, paul, ROME } from './paul';

/** The sets in the order of the list, by the names that their loaders have on the page. */
export const LOADERS: Record<string, MapSet> = { loadANE: ane, loadExodus: exodus, loadPaul: paul };

export const DATASETS = { ANE, ANE_RIVERS, EXODUS, J1, J2, J3, ROME };

export const BUILT_IN_PLACES: PlaceToIndex[] = [ane, exodus, paul].flatMap(({ id, places }) =>
  places.map((place) => ({ ...place, tool: id })),
);
