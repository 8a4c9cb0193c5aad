/** The colours of highlights, in the order in which they are offered. */
export const colours = ['yellow', 'green', 'blue', 'pink', 'purple', 'orange'] as const;
export type Colour = (typeof colours)[number];

/** A highlight's colour. It may come from another version on another device: one that isn't known here is yellow. */
export function asColour(name: string): Colour {
  return colours.find((colour) => colour === name) ?? 'yellow';
}
