/**
 * For a box whose buttons give way to others when pressed: `@click=${ignoreSecondClick}`. The second click of a double
 * click would press what has just come under the pointer: the next row's "Remove", or the answer to "Delete?".
 */
export const ignoreSecondClick = {
  capture: true,
  handleEvent(event: MouseEvent): void {
    if (event.detail < 2) return;
    event.preventDefault();
    event.stopPropagation();
  },
};
