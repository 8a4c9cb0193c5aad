/** A dialog of another tool lies over the page. */
export function isUnderDialog(): boolean {
  const dialogs = document.querySelectorAll('dialog:modal, [aria-modal="true"]:not(#inReadSearch)');
  return [...dialogs].some((dialog) => dialog.checkVisibility({ visibilityProperty: true }));
}

/** Menus, panels and dialogs of other tools have their keys for themselves. */
export function isInOtherPanel(event: KeyboardEvent): boolean {
  const panels = '[role="menu"], [role="dialog"]:not(#refPopover, #inReadSearch)';
  return event.composedPath().some((node) => node instanceof Element && node.matches(panels));
}
