/** The guided tour along a route of the loaded map set. */

import { addStyle, prefersStillness, render } from '../lib/page/page';
import { createMapPanel } from './core/map-panel';
import type { RouteDef } from './core/records';
import { loadedSet, startOnce } from './core/study/study-tool';
import { tourPanelView } from './study/playback/panel-view';
import { createPlayer } from './study/playback/player';
import { registerBuiltins } from './study/playback/routes';
import css from './study/playback/tour.css';
import { createTraveller } from './study/playback/traveller';

export interface AtlasPlayback {
  version: 1;
  /** Plays the first route of that map set, or of the loaded one. An unknown set starts nothing. */
  start(toolId?: string): void;
  /** Takes the tour from the map. The panel stays as it is. */
  stop(): void;
  isPlaying(): boolean;
  registerBuiltins(): void;
}

declare global {
  interface Window {
    AtlasPlayback?: AtlasPlayback;
  }
}

startOnce('Playback', () => {
  addStyle('atlas-playback-style', css);
  const traveller = createTraveller();
  const player = createPlayer({ ...traveller, tell: draw, jumps: prefersStillness });
  const panel = createMapPanel(
    {
      id: 'atlasTourPanel',
      className: 'atlas-panel-sheet',
      label: 'Animated journey tour',
      onClose() {
        stop();
        window.AtlasTools?.setActive('tour', false);
      },
    },
    'top left',
  );
  panel.element.role = 'region';
  /** The set that was loaded when the panel opened, and its routes. They stay when another one is loaded. */
  let set = '';
  let routes: RouteDef[] = [];
  let route: RouteDef | undefined;

  function draw(): void {
    render(tourPanelView({ set, routes, route, player, choose, close: panel.close }), panel.element);
    // Only the list scrolls: the buttons must not move away under the pointer.
    const row = panel.element.querySelector('li.active');
    row?.scrollIntoView({ block: 'nearest', container: 'nearest' } as ScrollIntoViewOptions);
  }

  function choose(chosen: RouteDef | undefined, autoplay = player.state.isPlaying): void {
    route = chosen;
    player.load(route?.data ?? [], autoplay);
  }

  function open(autoplay: boolean): void {
    registerBuiltins();
    set = loadedSet();
    routes = window.AtlasCore?.getRoutes(set) ?? [];
    panel.open();
    choose(routes[0], autoplay);
    window.AtlasTools?.setActive('tour', true);
  }

  function start(toolId?: string): void {
    const core = window.AtlasCore;
    const id = toolId && (window.AtlasGeo?.canonicalToolId(toolId) ?? toolId);
    if (!core || (id && !core.TOOLS.some((set) => set.id === id))) return;
    if (id && !core.getMap()) core.setToolHash(id);
    core.onReady(() => {
      if (id && id !== loadedSet()) window.loadTool?.(id);
      open(true);
    });
  }

  function stop(): void {
    player.pause();
    traveller.leave();
  }

  window.AtlasPlayback = {
    version: 1,
    start,
    stop,
    isPlaying: () => player.state.isPlaying,
    registerBuiltins,
  };
  window.AtlasTools?.mount('btnTour', { key: 'tour' }, () => {
    if (panel.isInSight()) panel.close();
    else if (panel.isOpen()) panel.open();
    else open(false);
  });
  registerBuiltins();
  draw();
});
