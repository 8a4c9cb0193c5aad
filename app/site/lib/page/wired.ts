import { noChange } from 'lit-html';
import { Directive, directive, type ElementPart } from 'lit-html/directive.js';

class Wired extends Directive {
  #isWired = false;

  render(_wire: (element: never) => unknown) {
    return noChange;
  }

  override update({ element }: ElementPart, [wire]: Parameters<Wired['render']>) {
    if (!this.#isWired) wire(element as never);
    this.#isWired = true;
    return noChange;
  }
}

/** Does something once with an element that is drawn, and lives through every redraw: `<input ${wired(watchKeys)}>`. */
export const wired = directive(Wired);
