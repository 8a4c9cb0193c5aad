declare module '*.css' {
  const text: string;
  export default text;
}

/** A font of a package is served as it stands. */
declare module '*.ttf' {
  const address: string;
  export default address;
}

declare module 'lucide/dist/esm/icons/*' {
  const shapes: import('lucide').IconNode;
  export default shapes;
}

/** The part of the library that we use. It brings no types. */
declare module 'foliate-js/view.js' {
  export class View extends HTMLElement {
    book: {
      toc?: { label?: string; href?: string; subitems?: [] | null }[] | null;
      transformTarget?: EventTarget;
      sections?: { id?: unknown }[];
    };
    renderer: HTMLElement & { setStyles?(css: string): void };
    /** What shows: known before the renderer's own listeners hear of a "relocate". */
    lastLocation?: { cfi?: string; fraction?: number };
    open(book: Blob): Promise<void>;
    init(start: { lastLocation?: string }): Promise<void>;
    goTo(target: string): Promise<unknown>;
    next(): Promise<void>;
    prev(): Promise<void>;
    close(): void;
  }
}
