/**
 * Reports the popover as closed; the other functions do nothing.
 */
export const isRefPopoverOpen = () => false;
export function wireRefPicker(): void {}
export function renderRefPopover(): void {}
export function closeRefPopover(): void {}
