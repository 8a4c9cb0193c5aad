/** The labels that a note can carry, by their stored ids. They are the same in both themes. */
export const COLORS = [
  { id: '', label: 'Default', colour: undefined },
  { id: 'ruby', label: 'Ruby', colour: '#c0392b' },
  { id: 'sapph', label: 'Sapphire', colour: '#2471a3' },
  { id: 'forest', label: 'Forest', colour: '#1e8449' },
  { id: 'amber', label: 'Amber', colour: '#d68910' },
  { id: 'violet', label: 'Violet', colour: '#7d3c98' },
] as const;

/** A label by its id. One that isn't known is the default. */
export function labelOf(id: string | undefined) {
  return COLORS.find((label) => label.id === id) ?? COLORS[0];
}

/** The style of an element that takes a note's colour as its tone. */
export function toneOf(id: string | undefined): string {
  const { colour } = labelOf(id);
  return colour ? `--tone: ${colour}` : '';
}
