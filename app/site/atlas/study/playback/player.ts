import { clamp } from '../../../lib/basics/values';
import { haversine, legTo, lineUpTo, wayThrough } from '../../core/geometry';
import type { AtlasPlace, Point } from '../../core/records';

/** What the player moves on. */
export interface Stage {
  /** The way so far, at whose end the traveller stands. */
  travel(way: Point[]): void;
  /** Returns what is to be called when the leg ends, or is broken off. */
  depart(to: Point, ms: number): () => void;
  arrive(stop: AtlasPlace): void;
  /** Something has changed that the panel shows. */
  tell(): void;
  /** The user wants no motion: legs take no time. */
  jumps(): boolean;
}

export type Player = ReturnType<typeof createPlayer>;

const BASE_DWELL = 1800;
const MIN_LEG_MS = 500;
const MAX_LEG_MS = 6000;
const LEG_MS_PER_KM = 40;

/** Plays a tour: it walks from stop to stop, and rests at each. A new speed holds from the next rest or leg on. */
export function createPlayer(stage: Stage) {
  const state = { stops: [] as AtlasPlace[], index: 0, isPlaying: false, speed: 1, loops: false };
  let timer: ReturnType<typeof setTimeout> | undefined;
  let frame = 0;
  let endLeg: (() => void) | undefined;

  const wayUpTo = (index: number) => wayThrough(state.stops.slice(0, index + 1).filter(({ c }) => c));

  function cancel(): void {
    clearTimeout(timer);
    cancelAnimationFrame(frame);
    endLeg?.();
    endLeg = undefined;
  }

  function enter(index: number): void {
    cancel();
    state.index = clamp(index, 0, state.stops.length - 1);
    const stop = state.stops[state.index];
    if (!stop) state.isPlaying = false;
    stage.travel(wayUpTo(state.index));
    stage.tell();
    if (stop) stage.arrive(stop);
    if (state.isPlaying) timer = setTimeout(advance, Math.round(BASE_DWELL / state.speed));
  }

  function advance(): void {
    const [from, to] = state.stops.slice(state.index);
    if (from?.c && to?.c && !stage.jumps()) animateLeg(from.c, to);
    else if (to) enter(state.index + 1);
    else if (state.loops) enter(0);
    else pause();
  }

  function animateLeg(from: Point, to: AtlasPlace): void {
    const duration = clamp(haversine(from, to.c) * LEG_MS_PER_KM, MIN_LEG_MS, MAX_LEG_MS) / state.speed;
    const [behind, leg, start] = [wayUpTo(state.index), legTo(to, from), performance.now()];
    endLeg = stage.depart(to.c, duration);
    function step(): void {
      const share = (performance.now() - start) / duration;
      if (share >= 1) enter(state.index + 1);
      else {
        stage.travel([...behind, ...lineUpTo(leg, share).slice(1)]);
        frame = requestAnimationFrame(step);
      }
    }
    step();
  }

  function pause(): void {
    cancel();
    state.isPlaying = false;
    stage.tell();
  }

  return {
    state,
    goTo: enter,
    pause,
    /** Starts from the stop that was last reached, also after a pause on the way. */
    play(): void {
      state.isPlaying = true;
      enter(state.index);
    },
    load(stops: AtlasPlace[], isPlaying: boolean): void {
      Object.assign(state, { stops, isPlaying });
      enter(0);
    },
  };
}
