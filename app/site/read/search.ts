/**
 * Reports the search as closed; the other functions do nothing.
 */
export const isSearchOpen = () => false;
export function initSearch(): void {}
export function irsOpen(): void {}
export function irsClose(): void {}
