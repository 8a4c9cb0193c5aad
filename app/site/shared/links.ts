import { linkOf, parseLink } from '../lib/links/resource';

export interface QvLinks {
  version: 1;
  /** The address that opens a resource in its tool; empty for an unknown type. */
  of: typeof linkOf;
  /** The tool and the resource that an address names. */
  parse: typeof parseLink;
}

declare global {
  interface Window {
    QvLinks?: QvLinks;
  }
}

window.QvLinks ??= { version: 1, of: linkOf, parse: parseLink };
