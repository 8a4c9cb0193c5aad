import { isRecord, readJson, removeKey, writeJson } from '../../lib/store/storage';

/** The facets that the catalog was last narrowed to, on this device and for each kelderhall. */
export interface FacetCache {
  read(kelderhallId: string): Record<string, unknown>;
  write(kelderhallId: string, facets: Record<string, unknown>): void;
  clear(kelderhallId: string): void;
}

const KEY_PREFIX = 'jx_lib_facets_v1_';

export const facetCache: FacetCache = {
  read(kelderhallId) {
    const stored = readJson(KEY_PREFIX + kelderhallId);
    return isRecord(stored) ? stored : {};
  },
  write: (kelderhallId, facets) => void writeJson(KEY_PREFIX + kelderhallId, facets),
  clear: (kelderhallId) => removeKey(KEY_PREFIX + kelderhallId),
};
