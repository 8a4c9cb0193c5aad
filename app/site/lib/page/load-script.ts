/**
 * Loads scripts and styles on demand, each once for the page. Every script carries its own copy of this file, so
 * all that it knows stands in the document.
 */
type Attributes = Record<string, string>;

interface LoadingElement extends Element {
  loaded?: Promise<boolean>;
}

/**
 * Fulfils with whether the script has run: `await loadScript('/shared/accent.js')`. One that this build doesn't have
 * is not asked for; one that failed is asked for again by the next call.
 */
export function loadScript(address: string, attributes: Attributes = {}): Promise<boolean> {
  return load('script', 'src', address, attributes);
}

/** Loads a style sheet, as `loadScript` does a script. */
export function loadStyle(address: string, attributes: Attributes = {}): Promise<boolean> {
  return load('link', 'href', address, { rel: 'stylesheet', ...attributes });
}

/** The address under which a file of the site is this build's, and not one that the browser has kept from another. */
export function withFingerprint(address: string): string {
  const build = aboutTheBuild();
  return build && isOurs(address) ? `${address}?v=${build.content}` : address;
}

function load(tag: string, link: string, address: string, attributes: Attributes): Promise<boolean> {
  const present = [...document.querySelectorAll<LoadingElement>(`${tag}[${link}]`)].find((element) =>
    [address, withFingerprint(address)].includes(element.getAttribute(link) ?? ''),
  );
  if (present?.loaded) return present.loaded;
  const { listed, others } = aboutTheBuild()?.dataset ?? {};
  // The parser may not have come to its element yet.
  if (present || listed?.split(' ').includes(address)) return whenListedHaveRun();
  if (isOurs(address) && others?.split(' ').includes(address) === false) return Promise.resolve(false);
  return add(document.createElement(tag), { ...attributes, [link]: withFingerprint(address) });
}

function add(element: LoadingElement, attributes: Attributes): Promise<boolean> {
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, value);
  element.loaded = new Promise((resolve) => {
    element.addEventListener('load', () => resolve(true));
    element.addEventListener('error', () => {
      element.remove();
      resolve(false);
    });
  });
  document.head.append(element);
  return element.loaded;
}

/** For what follows a wait: `whenParsed` calls back at once while the deferred scripts are still to come. */
export function whenListedHaveRun(): Promise<boolean> {
  return new Promise((resolve) => {
    if (document.readyState === 'complete') return resolve(true);
    // Nothing tells whether the first of the two has passed.
    for (const event of ['DOMContentLoaded', 'load'])
      addEventListener(event, () => resolve(true), { once: true });
  });
}

/** What the build has written into the page about itself. */
function aboutTheBuild(): HTMLMetaElement | null {
  return document.querySelector('meta[name="build"]');
}

function isOurs(address: string): boolean {
  return /^\/(?!\/)/.test(address);
}
