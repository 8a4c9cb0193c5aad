/**
 * Three functions with empty bodies; calling them changes nothing.
 */
export function initPassages(): void {}
export function renderQuick(): void {}
export function updatePinBtn(): void {}
