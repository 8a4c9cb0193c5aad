/*
 * Puts geometry, passage and tool id helpers on window.AtlasGeo, keeping whatever object already
 * stands there.
 */
import { centroid, haversine, pathLength, polygonArea } from './core/geometry';
import { parseRefTokens, placesForPassage } from './core/passages';
import { canonicalToolId, TOOL_ALIASES } from './geo/set-ids';

window.AtlasGeo ??= {
  version: 1,
  TOOL_ALIASES,
  canonicalToolId,
  parseRefTokens,
  placesForPassage,
  haversine,
  pathLength,
  polygonArea,
  centroid,
};
