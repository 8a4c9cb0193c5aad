import { unescaped } from '../../lib/links/resource';
import { fieldsOf } from './fragment';

export type Side = 'L' | 'R';
export type Orient = 'row' | 'col';

/** The whole arrangement of the page. It lives in the address's fragment, so that a link reproduces it. */
export interface SplitLayout {
  /** The panes' addresses, as the pages have them by themselves. */
  L: string;
  R: string;
  /** The left pane's share, in percent. */
  r: number;
  /** Verses and chapters that one pane opens go to the other. */
  link: boolean;
  /** Null leaves the direction to the window's size. */
  orient: Orient | null;
}

export const SIDES = ['L', 'R'] as const;
export const OTHER_SIDE = { L: 'R', R: 'L' } as const;
export const SIDE_NAME = { L: 'Left', R: 'Right' } as const;
export const SIDE_WORD = { L: 'left', R: 'right' } as const;

export const MIN_RATIO = 15;
export const MAX_RATIO = 85;
export const DEFAULT_LAYOUT: Readonly<SplitLayout> = {
  L: '/read/',
  R: '/explorer/',
  r: 50,
  link: true,
  orient: null,
};

export function isSide(value: unknown): value is Side {
  return value === 'L' || value === 'R';
}

/** The fragment of a layout, without its "#". */
export function hashString({ L, R, r, link, orient }: SplitLayout): string {
  const panes = `L=${encodeURIComponent(L)}&R=${encodeURIComponent(R)}`;
  return `${panes}&r=${r}${link ? '' : '&link=0'}${orient ? `&orient=${orient}` : ''}`;
}

export function parseHash(hash: string): SplitLayout {
  const fields = fieldsOf(hash);
  return layoutFrom({
    L: unescaped(fields.get('L') ?? ''),
    R: unescaped(fields.get('R') ?? ''),
    r: fields.get('r'),
    link: fields.get('link') !== '0',
    orient: fields.get('orient'),
  });
}

/** Reads a layout that came from outside: each field that makes no sense has its default. */
export function layoutFrom({
  L,
  R,
  r,
  link,
  orient,
}: { [Field in keyof SplitLayout]?: unknown }): SplitLayout {
  const ratio = Number.parseInt(String(r), 10);
  return {
    L: typeof L === 'string' && L ? L : DEFAULT_LAYOUT.L,
    R: typeof R === 'string' && R ? R : DEFAULT_LAYOUT.R,
    r: ratio >= MIN_RATIO && ratio <= MAX_RATIO ? ratio : DEFAULT_LAYOUT.r,
    link: link !== false,
    orient: orient === 'row' || orient === 'col' ? orient : null,
  };
}
