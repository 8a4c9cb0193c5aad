/*
 * Draws the tour panel from the chosen route and the player's state, and turns clicks into calls
 * on the player. Moves go through the player's methods, but speed and loop are written straight
 * into its state object. The values are those of the moment of drawing, so the panel has to be
 * drawn again whenever the player tells of a change. Without a route the controls remain, and most
 * answer with a toast or a hint.
 */
import { linkOf } from '../../../lib/links/resource';
import { fieldValue, html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { ignoreSecondClick } from '../../../lib/ui/double-click';
import { toast } from '../../../lib/ui/overlays/notice';
import { mapPanelHead } from '../../core/map-panel';
import type { AtlasPlace, RouteDef } from '../../core/records';
import { sendToBuilder, sendToNotebook } from '../../core/study/hand-off';
import { readerAnchor } from '../../core/study/study-tool';
import type { Player } from './player';
import { tourText, tourTitle } from './routes';

export interface Tour {
  /** The map set that it goes through. */
  set: string;
  /**
   * The chosen route must be one of these very objects: the list compares by identity, and a copy
   * would leave no option marked.
   */
  routes: RouteDef[];
  route: RouteDef | undefined;
  player: Player;
  choose(route: RouteDef | undefined): void;
  close(): void;
}

/** Where a tour begins. */
function tourLink(set: string, { data: [first] }: RouteDef): string | undefined {
  // A route without stops has no first one, and the tour is then sent without a link.
  return first && linkOf({ type: 'place', id: first.name, meta: { tool: set, visit: first.ref } });
}

const NO_ROUTES =
  'This map has no guided tour routes yet. Try Paul, Jesus, Apostles, Exodus, Abraham, or Pentecost.';

export function tourPanelView(tour: Tour) {
  const { route, player } = tour;
  // The outer function runs at drawing and fixes the target and the refusal; the inner one runs at
  // the click. So the tour's text is put together only when it is sent.
  const send = (to: typeof sendToNotebook, refusal: string) => () =>
    route ? to(tourTitle(route), tourText(route), tourLink(tour.set, route)) : toast(refusal);
  return html`${mapPanelHead('Journey Tour', tour.close, { label: 'Close tour panel' })}
    <div class="atlas-tour-controls">
      ${routeChoiceView(tour)} ${transportView(tour)} ${settingsView(player)}
      <div class="hub-actions atlas-tour-send" @click=${ignoreSecondClick}>
        <button type="button" class="hub-btn-text" @click=${send(sendToNotebook, 'No tour selected')}>Send tour to Notebook</button>
        <button type="button" class="hub-btn-text" @click=${send(sendToBuilder, 'No selected route')}>Send tour to Builder</button>
      </div>
    </div>
    ${narrationView(player)}
    <div class="atlas-panel-body atlas-tour-stops">${route ? stopsView(player) : html`<p class="hub-hint">${phrase(NO_ROUTES)}</p>`}</div>`;
}

function routeChoiceView({ routes, route, choose }: Tour) {
  // A route without a label is counted from one: the first becomes 'Route 1'.
  const option = (one: RouteDef, index: number) =>
    html`<option value=${index} .selected=${one === route}>${phrase(one.label || `Route ${index + 1}`)}</option>`;
  // Options stand in the order of routes, so the selected position is also the index. With nothing
  // selected it is -1, which gives undefined, and choose accepts that.
  const onChange = (event: Event) => choose(routes[(event.target as HTMLSelectElement).selectedIndex]);
  return html`<select aria-label="Tour route" ?disabled=${!route} @change=${onChange}>
    ${route ? routes.map(option) : html`<option>No routes</option>`}
  </select>`;
}

function transportView({ route, player }: Tour) {
  // Prev and Next may ask for a stop beyond the ends, because the player clamps the index. With
  // three stops, Next on the last asks for 3 and gets 2, which enters that stop again and restarts
  // its rest.
  const { index, isPlaying } = player.state;
  function playOrPause(): void {
    if (!route) toast('No tour routes for this map');
    else if (isPlaying) player.pause();
    else player.play();
  }
  return html`<div class="atlas-tour-transport">
    <button type="button" title="Previous stop" @click=${() => player.goTo(index - 1)}>‹ Prev</button>
    <button type="button" class="hub-btn-primary" title="Play or pause" @click=${playOrPause}>${isPlaying ? '❚❚ Pause' : '▶ Play'}</button>
    <button type="button" title="Next stop" @click=${() => player.goTo(index + 1)}>Next ›</button>
  </div>`;
}

/**
 * This is the player's own state object, not a copy, so what the handlers write reaches the
 * player. They cause no drawing, and a rest or leg that is under way keeps its length.
 */
function settingsView({ state }: Player) {
  function onSpeed(event: Event): void {
    // The player divides by the speed, so zero or something that is no number must not get
    // through; both become 1. At '2' a rest of 1800 ms takes 900.
    state.speed = Number(fieldValue(event)) || 1;
  }
  function onLoop(event: Event): void {
    // Read only when the rest at the last stop ends, so a change counts up to that moment.
    state.loops = (event.target as HTMLInputElement).checked;
  }
  return html`<div class="atlas-tour-settings">
    <label class="hub-check">Speed
      <select aria-label="Playback speed" @change=${onSpeed}>
        <option value="0.5">0.5×</option>
        <option value="1" selected>1×</option>
        <option value="2">2×</option>
      </select>
    </label>
    <label class="hub-check"><input type="checkbox" @change=${onLoop}> Loop</label>
  </div>`;
}

/**
 * Shared by the narration and the list, so a stop reads the same in both. A missing reference or
 * note leaves no empty element.
 */
function aboutView({ ref, note }: AtlasPlace) {
  return html`${ref ? readerAnchor(ref, 'atlas-tour-ref') : nothing} ${note ? html`<p class="atlas-tour-note">${phrase(note)}</p>` : nothing}`;
}

function narrationView({ state: { stops, index } }: Player) {
  // With no stops loaded there is nothing at this index, and the invitation is shown instead.
  const stop = stops[index];
  const told = stop
    ? html`<p class="hub-eyebrow">Stop ${index + 1} of ${stops.length}</p>
        <p class="hub-title">${stop.name}</p>
        ${aboutView(stop)}`
    : phrase('Select a route to begin the tour.');
  return html`<div class="atlas-tour-narration ${stop ? '' : 'empty'}" aria-live="polite">${told}</div>`;
}

/**
 * goTo can be taken off the player because it works on a closure and doesn't use this. A jump
 * during play doesn't stop it: the tour goes on from the chosen stop.
 */
function stopsView({ state, goTo }: Player) {
  // A route is chosen here but has no stops; the case without any route is handled by the caller.
  if (state.stops.length === 0) return html`<p class="hub-hint">This route has no stops.</p>`;
  const row = (
    stop: AtlasPlace,
    index: number,
  ) => html`<li class=${index === state.index ? 'active' : nothing}>
    <button type="button" class="hub-card-link" aria-label="Jump to stop ${index + 1}: ${stop.name}" @click=${() => goTo(index)}>
      <span class="atlas-tour-number">${index + 1}</span> ${stop.name}
    </button>
    ${aboutView(stop)}
  </li>`;
  return html`<ol>${state.stops.map(row)}</ol>`;
}
