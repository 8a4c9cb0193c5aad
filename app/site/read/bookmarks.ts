export function initBookmarks(): void {}
export function updateBookmarkBtn(): void {}
export function renderBookmarks(): void {}
/** Scrolls the reading area to a percentage of its height. */
export function applyPendingScroll(_percentage: number): void {}
