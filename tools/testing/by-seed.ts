import { vi } from 'vitest';

/** Numbers between 0 and 1, the same for each seed. */
export function randomNumbers(seed: number): () => number {
  let state = seed * 7919 + 1;
  return () => {
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
}

/** Has all that is left to chance follow from a seed, the application's own names included, and its console keep still. */
export function playBySeed(seed: number): () => number {
  const random = randomNumbers(seed);
  vi.spyOn(Math, 'random').mockImplementation(random);
  vi.spyOn(crypto, 'getRandomValues').mockImplementation((array) => {
    const numbers = array as unknown as Uint32Array;
    for (const index of numbers.keys()) numbers[index] = random() * 2 ** 32;
    return array;
  });
  for (const method of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
  return random;
}
