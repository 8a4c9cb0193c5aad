import { inFull } from '../../lib/bible/references';
import { toolAt as keyAt, toolOf } from '../../shared/tools/core/tools';

/** Where a member is, by their own word. */
export interface Place {
  tool: string;
  /** "verse:JHN.3.16", "section:<document>/<section>", or empty. */
  context: string;
}

/** Where somebody is, as the others read it: "Reader · John 3:16". */
export function placeLabel({ tool, context }: Place): string {
  const known = toolOf(tool);
  const label = !tool || tool === 'unknown' ? 'Quorvel' : (known?.session?.name ?? known?.name ?? tool);
  // A section is known by ids alone, which say nothing to people.
  const key = context.startsWith('section:') ? '' : context.slice(context.indexOf(':') + 1);
  return key ? `${label} · ${inFull(key)}` : label;
}

/** The address that leads to somebody from the page at this path; none where no way is known, or one is there. */
export function addressOfPlace({ tool, context }: Place, path: string): string | undefined {
  const passage = /^verse:([a-z\d]+)\.(\d+)(?:\.(\d+))?/i.exec(context);
  if (tool === 'reader' && passage) {
    const [, book = '', chapter, verse] = passage;
    return `/read/#b=${book.toUpperCase()}&c=${chapter}${verse ? `&v=${verse}` : ''}`;
  }
  const known = toolOf(tool);
  return context && known?.session?.leadsThere && keyAt(path) !== tool ? `/${known.folder}/` : undefined;
}
