/*
 * Reads one layer of a TopoJSON file and brings its geometries, which GeoJSON nests to different
 * depths, to one form: shapes made of lines made of points.
 */
import { readFileSync } from 'node:fs';
import type { Geometry, Position } from 'geojson';
import type { GeometryCollection, Topology } from 'topojson-specification';
import type { Point } from '../../app/site/lib/map/ground';

/** The shapes of a layer in a TopoJSON file, each as its lines: a river's course, or an outline and its holes. */
export async function readShapes(file: string, layer: string): Promise<Point[][][]> {
  const { feature } = await import('topojson-client');
  const topology: Topology<Record<string, GeometryCollection>> = JSON.parse(readFileSync(file, 'utf8'));
  const collection = topology.objects[layer];
  if (!collection) throw new Error(`${file} has no ${layer}.`);
  // GeoJSON puts longitude first, the atlas latitude: [35.5, 32.8] becomes [32.8, 35.5].
  return feature(topology, collection)
    .features.flatMap(({ geometry }) => shapesOf(geometry))
    .map((shape) => shape.map((line) => line.map(([lng = 0, lat = 0]) => [lat, lng])));
}

function shapesOf(geometry: Geometry | null): Position[][][] {
  switch (geometry?.type) {
    case 'LineString':
      return [[geometry.coordinates]];
    case 'MultiLineString':
    case 'Polygon':
      return [geometry.coordinates];
    case 'MultiPolygon':
      // These coordinates are already a list of polygons, so each becomes a shape with its own
      // outline first.
      return geometry.coordinates;
    default:
      // A feature without geometry, or with points only, adds no shape.
      return [];
  }
}
