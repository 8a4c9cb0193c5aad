/** Numbers that are the same wherever, and whenever, the same thing stands in the same surroundings. */
export interface Prints {
  ofPage: number;
  elements: Element[];
  /** The elements' prints, in the same order. */
  ofElements: number[];
  /** The elements that show a text of their own. */
  texts: Set<Element>;
}

/**
 * Runs in the page. A print is made of what axe goes by: the element's attributes, look and content, what it refers
 * to, and the roles and looks of the elements around it.
 */
export async function takePrints(): Promise<Prints> {
  await document.fonts.ready;
  // Animations end first: half-way through a fade, any text is faint.
  for (const animation of document.getAnimations()) animation.cancel();
  const prints: Prints = { ofPage: 0, elements: [], ofElements: [], texts: new Set() };
  const modals = [...document.querySelectorAll(':modal')];
  const REFERS = /^(for|headers|aria-(labelledby|describedby|controls|owns|activedescendant|errormessage))$/;
  const INHERITED = /^(role|aria-hidden|aria-disabled|inert|disabled|open)$/;

  /** A number of 52 bits that stands for these parts. */
  function hash(...parts: unknown[]): number {
    const text = parts.join();
    let [high, low] = [0x811c9dc5, 0x9e3779b9];
    for (let n = 0; n < text.length; n++) {
      high = Math.imul(high ^ text.charCodeAt(n), 0x01000193);
      low = Math.imul(low ^ text.charCodeAt(n), 0x5bd1e995) ^ (low >>> 15);
    }
    return (high >>> 12) * 2 ** 32 + (low >>> 0);
  }

  function lookOf(element: Element): unknown[] {
    const style = getComputedStyle(element);
    const { display, visibility, opacity, color, backgroundColor, fontSize, fontWeight } = style;
    return [
      display,
      visibility,
      opacity,
      color,
      backgroundColor,
      fontSize,
      fontWeight,
      style.textDecorationLine,
    ];
  }

  function saidOf(element: Element): unknown[] {
    const textOf = (id: string) => document.getElementById(id)?.textContent ?? 'missing';
    const { labels } = element as Partial<HTMLInputElement>;
    return [
      [...element.attributes].map(({ name, value }) => [
        name,
        value,
        REFERS.test(name) && value.split(' ').map(textOf),
      ]),
      [...(labels ?? [])].map(({ textContent }) => textContent),
    ];
  }

  /** Gives the print of the element without its surroundings. */
  function take(element: Element, around: number): number {
    const isDrawn = element.checkVisibility();
    const look = isDrawn ? lookOf(element) : [];
    const handedDown = [...element.attributes].filter(({ name }) => INHERITED.test(name));
    const setting = hash(around, element.tagName, look, ...handedDown.map(({ name, value }) => name + value));
    const inModals = modals.filter((modal) => modal.contains(element)).length;
    const isSeen = look[1] === 'visible' && (inModals > 0 || modals.length === 0);
    const content = [...element.childNodes].map((child) => {
      if (child instanceof Element) return take(child, setting);
      if (!(child instanceof Text) || element.matches('style, script')) return '';
      if (isSeen && child.data.trim()) prints.texts.add(element);
      return child.data;
    });
    const { scrollWidth, clientWidth, scrollHeight, clientHeight } = element;
    const overflows = [scrollWidth > clientWidth, scrollHeight > clientHeight];
    const own = hash(element.tagName, saidOf(element), look, overflows, content);
    prints.elements.push(element);
    prints.ofElements.push(hash(setting, own, modals.length - inModals));
    return own;
  }

  prints.ofPage = hash(take(document.documentElement, 0), innerWidth, innerHeight);
  return prints;
}
