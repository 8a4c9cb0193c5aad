export function renderStudy(): void {}
/** Closes the choice of copy formats; false when it wasn't open. */
export const closeCopyMenu = () => false;
/** Leaves the note being edited as it was. */
export function cancelUserNote(): void {}
