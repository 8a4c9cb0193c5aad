/*
 * Tests the player on a stage that only records, with frames turned into timers so that advancing
 * a fake clock drives rests and legs alike. playing starts a tour at once, and its helpers give
 * the arrivals as a string of names and the distance in km.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type AtlasPlace, jStop, type Point } from '../../core/records';
import { createPlayer } from './player';
import { tourText } from './routes';

/**
 * A degree is about 111.195 km, so 100 km lies at 0.899; km() turns it back.
 */
const at = (name: string, km: number) => jStop(name, [0, km / 111.195], '', '');
/** Legs of 4000 and 500 ms. */
const STOPS = [at('A', 0), at('B', 100), at('C', 105)];
const FRAME = 10;

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('requestAnimationFrame', (step: () => void) => setTimeout(step, FRAME));
  // Read after the fake timers are in, so this is the fake clearTimeout that belongs to the
  // setTimeout above.
  vi.stubGlobal('cancelAnimationFrame', clearTimeout);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

function playing(stops: AtlasPlace[] = STOPS, jumps = false) {
  const seen = { arrivals: '', way: [] as Point[] };
  const player = createPlayer({
    travel: (way) => Object.assign(seen, { way }),
    arrive: ({ name }) => Object.assign(seen, { arrivals: seen.arrivals + name }),
    depart: () => () => {},
    tell() {},
    jumps: () => jumps,
  });
  player.load(stops, true);
  // advanceTimersByTime returns vi, which is truthy, so the result is the arrivals.
  const after = (ms: number) => vi.advanceTimersByTime(ms) && seen.arrivals;
  return { player, seen, after, km: () => Math.round((seen.way.at(-1)?.[1] ?? 0) * 111.195) };
}

test('it rests, travels, and pauses at the end; a new speed waits for the next leg', () => {
  const { player, after, km } = playing();
  after(1800 + 2000);
  expect(km()).toBe(50);
  player.state.speed = 2;
  expect(after(1990)).toBe('A');
  expect(after(10)).toBe('AB');
  // At double speed the rest takes 900 ms. The 5 km would take 200 ms, are raised to 500, and then
  // halved.
  expect(after(900 + 250)).toBe('ABC');
  after(900);
  expect(player.state.isPlaying).toBe(false);
});

test('after a pause on the way it sets out from the last stop again', () => {
  const { player, after, km } = playing();
  after(1800 + 1000);
  player.pause();
  after(9000);
  expect(km()).toBe(25);
  player.play();
  // A is entered again, and 1700 ms is still within its rest.
  expect([after(1700), km()]).toEqual(['AA', 0]);
});

test('without motion it jumps, and with Loop it begins again', () => {
  const { player, seen, after } = playing(STOPS, true);
  player.state.loops = true;
  expect(after(3 * 1800)).toBe('ABCA');
  expect(seen.way).toHaveLength(1);
});

test('it keeps to the way that the map draws', () => {
  const { seen, after } = playing([at('A', 0), { ...at('B', 100), via: [[1, 0.45]] }]);
  after(1800 + 2000);
  expect(seen.way.at(-1)?.[0]).toBeGreaterThan(0.5);
});

test('a tour as text', () => {
  const data = [jStop('Ur', [0, 0], 'Gen. 11', 'He left.'), at('Haran', 1)];
  expect(tourText({ key: '', color: '', label: 'West', ref: 'Gen.', data })).toBe(
    'Atlas tour — West (Gen.)\n1. Ur — Gen. 11\n   He left.\n2. Haran',
  );
});
