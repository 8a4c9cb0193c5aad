/** What a book's pages may take: only what is in the book itself. */
const POLICY =
  "default-src 'none'; img-src blob: data:; media-src blob: data:; font-src blob: data:; style-src blob: data: 'unsafe-inline'";

interface BookPart {
  /** Its address within the book. */
  name: string;
  data: unknown;
  type: string;
}

interface Book {
  sections?: { id?: unknown }[];
  transformTarget?: EventTarget;
}

const XHTML = 'application/xhtml+xml';

/** Changes each page of a book before it is shown: books come from anywhere, and are shown within our own origin. */
export function disarmBook({ sections, transformTarget }: Book): void {
  transformTarget?.addEventListener('data', (event) => {
    const { detail } = event as CustomEvent<BookPart>;
    if (!/html|svg/.test(detail.type)) return;
    const { type, name } = detail;
    // A drawing may be a page of its own, as covers are. Only within a page it can be laid out, and kept in bounds.
    const isDrawnPage = type.includes('svg') && sections?.some(({ id }) => id === name);
    if (isDrawnPage) detail.type = XHTML;
    detail.data = Promise.resolve(detail.data).then((text) =>
      isDrawnPage ? disarmed(pageAround(String(text)), XHTML) : disarmed(String(text), type),
    );
  });
}

function pageAround(drawing: string): string {
  const { documentElement } = new DOMParser().parseFromString(drawing, 'image/svg+xml');
  const svg = new XMLSerializer().serializeToString(documentElement);
  return `<html xmlns="http://www.w3.org/1999/xhtml"><head><title></title></head><body>${svg}</body></html>`;
}

function disarmed(markup: string, type: string): string {
  const page = new DOMParser().parseFromString(markup, type as DOMParserSupportedType);
  for (const element of page.querySelectorAll('script, iframe, object, embed, base, meta[http-equiv]'))
    element.remove();
  for (const element of page.querySelectorAll('*')) {
    for (const { name, value } of [...element.attributes]) {
      const isScript =
        name.startsWith('on') || /^\s*(javascript|vbscript):/i.test(value.replace(/[\t\n\r]/g, ''));
      if (isScript) element.removeAttribute(name);
    }
  }
  const root = page.documentElement;
  if (root.localName === 'html') {
    const make = (name: string) => page.createElementNS('http://www.w3.org/1999/xhtml', name);
    const head = page.querySelector('head') ?? make('head');
    root.prepend(head);
    const policy = make('meta');
    policy.setAttribute('http-equiv', 'Content-Security-Policy');
    policy.setAttribute('content', POLICY);
    head.prepend(policy);
  }
  return new XMLSerializer().serializeToString(page);
}
