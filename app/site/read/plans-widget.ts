/**
 * Two functions with empty bodies; calling them changes nothing.
 */
export function initPlansWidget(): void {}
export function renderRailPlans(): void {}
