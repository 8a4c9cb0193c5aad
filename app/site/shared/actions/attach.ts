/*
 * Binds elements to the action menu, so that a click, a right click or Alt+Enter opens it for the
 * resource an element stands for. The resource comes from the resolver, or else from the element's
 * data-qv-resource attribute. attachAll and trigger both end in attach, whose set of bound
 * elements keeps an element from getting its listeners twice.
 */
import type { Resource } from '../../lib/links/resource';
import { phrase } from '../../lib/page/translate';
import { addMenuStyle, openMenu } from './menu';

/**
 * A function is asked anew at each event; if it gives nothing, the attribute is read instead.
 */
export type Resolver = Resource | ((event: Event, element: HTMLElement) => Resource | null | undefined);

export interface TriggerOptions {
  className?: string;
  /** What a screen reader says. */
  ariaLabel?: string;
  /**
   * Not shown on the button, whose text is the glyph: it serves as the spoken name if ariaLabel is
   * missing.
   */
  label?: string;
  /** The tooltip. */
  title?: string;
  glyph?: string;
}

/**
 * Held weakly, so that elements removed from the page can still be freed.
 */
const bound = new WeakSet<HTMLElement>();

export function attach<E extends HTMLElement>(element: E, resolver?: Resolver): E {
  if (!element?.addEventListener || bound.has(element)) return element;
  bound.add(element);
  const open = (event: Event) => {
    const resource = resolve(resolver, event, element) ?? namedResource(element);
    // Without a resource the event is left alone, and the browser does what it would have done.
    if (!resource) return;
    // Keeps a link from being followed, the browser's own menu from showing, and Alt+Enter on a
    // button from causing a click as well.
    event.preventDefault();
    if (event.type === 'click') event.stopPropagation();
    openMenu(element, resource);
  };
  element.addEventListener('click', open);
  element.addEventListener('contextmenu', open);
  element.addEventListener('keydown', (event) => {
    if (event.altKey && event.key === 'Enter') open(event);
  });
  return element;
}

function resolve(
  resolver: Resolver | undefined,
  event: Event,
  element: HTMLElement,
): Resource | null | undefined {
  if (typeof resolver !== 'function') return resolver;
  try {
    return resolver(event, element);
  } catch (error) {
    console.error('An element could not name its resource:', error);
    return undefined;
  }
}

/** Reads `data-qv-resource`: a resource as JSON, or its type and value, as in "verse: John 3:16". */
function namedResource(element: HTMLElement): Resource | undefined {
  const named = element.dataset.qvResource?.trim() ?? '';
  if (named.startsWith('{')) return parseResource(named);
  // Only the first colon divides: "verse : John 3:16" gives the type "verse" and the ref "John
  // 3:16". Without a colon there is no resource.
  const [, type = '', value = ''] = /^([^:]*):(.*)$/s.exec(named) ?? [];
  if (!type.trim()) return undefined;
  const field = /^\s*(verse|passage)\s*$/i.test(type) ? 'ref' : 'id';
  return { type: type.trim().toLowerCase(), [field]: value.trim() };
}

function parseResource(json: string): Resource | undefined {
  try {
    const resource = JSON.parse(json) as Resource;
    return resource.type ? resource : undefined;
  } catch {
    return undefined;
  }
}

export function attachAll(root?: ParentNode | null): HTMLElement[] {
  const elements = [...((root ?? document).querySelectorAll?.<HTMLElement>('[data-qv-resource]') ?? [])];
  return elements.filter((element) => {
    const resource = namedResource(element);
    // The resource is fixed here, so a later change of the attribute has no effect on this
    // binding.
    if (resource) attach(element, resource);
    return resource !== undefined;
  });
}

export function trigger(resource?: Resolver, options?: TriggerOptions | null): HTMLButtonElement {
  const { className, ariaLabel, label, title, glyph } = options ?? {};
  // The button needs its style before a menu has ever been opened.
  addMenuStyle();
  const button = document.createElement('button');
  button.type = 'button';
  button.className = `qva-trigger ${className ?? ''}`.trim();
  button.ariaLabel = phrase(ariaLabel || label || 'Actions');
  button.ariaHasPopup = 'menu';
  button.ariaExpanded = 'false';
  button.title = phrase(title || 'Actions');
  button.textContent = phrase(glyph || '⋯');
  return attach(button, resource);
}
