export function initReadSettings(): void {}
/** Makes the text larger or smaller by steps. */
export function changeTextSize(_steps: number): void {}
