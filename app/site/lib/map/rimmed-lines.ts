import type { Path, Renderer } from 'leaflet';
import type { MapLibrary } from '../../shared/map-library';

/** How much wider a line's rim is than the line. */
export const RIM_WIDTH = 3.5;

/**
 * Draws lines and areas as the library does, and under all of them a rim for each: tiles may have any colour, the
 * line's own too.
 */
export function rimmedLines(L: MapLibrary): Renderer {
  const rims = new Map<Path, SVGPathElement>();

  // The library calls these methods for each path that comes, moves or goes.
  const library = (method: string) => Reflect.get(L.SVG.prototype, method);
  class RimmedLines extends L.SVG {
    _initPath(path: Path): void {
      library('_initPath').call(this, path);
      const { stroke, weight = 0 } = path.options;
      if (!stroke) return;
      const rim = L.SVG.create('path') as SVGPathElement;
      rim.classList.add('qv-map-rim');
      rim.setAttribute('stroke-width', String(weight + RIM_WIDTH));
      (Reflect.get(this, '_container') as SVGElement).prepend(rim);
      rims.set(path, rim);
    }
    _setPath(path: Path, course: string): void {
      library('_setPath').call(this, path, course);
      rims.get(path)?.setAttribute('d', course);
    }
    _removePath(path: Path): void {
      library('_removePath').call(this, path);
      rims.get(path)?.remove();
      rims.delete(path);
    }
  }
  return new RimmedLines();
}
