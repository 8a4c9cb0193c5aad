/** The map as a picture file, or on paper where no picture can be made. */

import { download } from '../lib/export/download';
import { toast } from '../lib/ui/overlays/notice';
import { currentMapTitle, printMap } from './core/study/print-map';
import { loadedSet, startOnce } from './core/study/study-tool';
import { pictureOf } from './study/export/picture';

export interface AtlasExport {
  version: 1;
  /** Returns at once; the file follows. */
  exportPNG(): void;
  printFallback(): void;
}

declare global {
  interface Window {
    AtlasExport?: AtlasExport;
  }
}

startOnce('Export', () => {
  let isExporting = false;

  async function exportPNG(): Promise<void> {
    if (isExporting) return;
    const [map, L] = [window._atlasMap, window.L];
    if (!map || !L || !map.getSize().x || !map.getSize().y) {
      toast('Map not ready');
      return;
    }
    // Set only after the checks, since their early return would otherwise leave it on and block
    // later exports. Nothing is awaited between the test of the flag and this line, so two quick
    // clicks can't both pass.
    isExporting = true;
    // Taken before the wait, so that a set loaded meanwhile doesn't change the name: ane gives
    // atlas-ane.png, no set gives atlas-map.png.
    const name = `atlas-${loadedSet() || 'map'}.png`;
    // A rejection becomes null, so the flag is still cleared and printing takes over.
    const picture = await pictureOf(L, map, currentMapTitle()).catch(() => null);
    isExporting = false;
    if (picture) download(name, picture, picture.type);
    else printMap();
    toast(picture ? 'Image exported' : 'High-res export unavailable — using Print');
  }

  window.AtlasExport = { version: 1, exportPNG: () => void exportPNG(), printFallback: printMap };
  window.AtlasTools?.mount('btnExportPng', { key: 'export' }, () => window.AtlasExport?.exportPNG());
});
