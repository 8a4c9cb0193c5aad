/**
 * Three functions with empty bodies; calling them changes nothing.
 */
export function renderRailBookList(): void {}
export function renderRailChapGrid(): void {}
export function updateRailBrowserActive(): void {}
