/** The inks of the maps, the same on screen, on paper and in a picture. The dark theme lightens lines by itself. */
export const C = {
  burgundy: '#7a1f2b',
  gold: '#b08d3c',
  brown: '#8d6e63',
  tribe: '#b8860b',
  j1: '#c0392b',
  j2: '#2e7d32',
  j3: '#1565c0',
  rome: '#6a1b9a',
  /** The marks that no map set brings along have inks that none of them uses. */
  event: '#c2187a',
  added: '#00838f',
};

export const WATER = '#2f6fb0';
export const GREEN = '#2e7d32';
export const BLUE = '#1565c0';
export const PURPLE = '#6a1b9a';
