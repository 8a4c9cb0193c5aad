import type { Layer } from 'leaflet';
import type { AtlasCore, AtlasFunctions } from './page';
import type { MapSetEntry } from './records';

/** The engine's state, which stands on the page beside its functions. */
export interface AtlasState {
  TOOLS: MapSetEntry[];
  ATLAS_MAPS: Record<string, () => void>;
  _atlasToolId: string;
  currentLayers: Record<string, Layer>;
}

declare global {
  interface Window extends Partial<AtlasState> {}
}

/** Others replace the functions by wrappers, so the engine's own files too call them here: `atlas.loadTool(id)`. */
export const atlas = window as Window & AtlasFunctions & AtlasState & { AtlasCore: AtlasCore };

/** A table whose keys come from addresses and names: "constructor" finds nothing in it. */
export function emptyTable<Value>(): Record<string, Value> {
  return Object.create(null);
}
