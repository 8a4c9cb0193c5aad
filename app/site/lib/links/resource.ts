import { firstText } from '../basics/values';

/** What tools hand to each other: a verse, a word, a place, a document … Every field may be missing. */
export interface Resource {
  type?: string;
  /** The item's identifier in its own tool. */
  id?: string;
  /** Where it stands in the Bible, as people write it: "John 3:16-18", or all of an event's passages. */
  ref?: string;
  /** What it is called, where `text` says more than that. */
  title?: string;
  /** The verse's text, what a word means, what happened; of what has no `title`, the name. */
  text?: string;
  /** A document with its name, as markup: its text alone has neither headings nor quotations. */
  markup?: string;
  label?: string;
  /** The address that opens it, where its type and id alone would lead elsewhere. */
  link?: string;
  /** Details that travel along; tools may add their own. */
  meta?: Record<string, unknown>;
}

/** An address read back: the tool it opens, and the item it names there. */
export interface ParsedLink {
  tool: string;
  resource: Required<Omit<Resource, 'title' | 'markup' | 'label' | 'link'>>;
}

/** The map set that shows a place which names none. */
const DEFAULT_MAP = 'ancient-near-east';

const READER = '/read/?ref=';

/** Each type's address, up to what names the item, and the fields that may do that: the first one that has a text. */
const LINKS: Record<string, [address: string, ...fields: ('id' | 'ref' | 'text')[]]> = {
  verse: [READER, 'ref', 'id'],
  word: ['/strongs/?s=', 'id', 'ref'],
  wordstudy: ['/wordstudy/?e=', 'id'],
  event: ['/timeline/#event=', 'id'],
  topic: ['/explorer/?topic=', 'id', 'text'],
  study: ['/journey/?study=', 'id'],
  doc: ['/builder/?doc=', 'id'],
  note: ['/notebook/?note=', 'id'],
  sermon: ['/sermon/?sermon=', 'id'],
  msg: ['/journey/message-bank?msg=', 'id'],
  plan: ['/progress/?plan=', 'id'],
  item: ['/library/?item=', 'id'],
  chat: ['/explorer/#chat=', 'id'],
  passage: ['/explorer/#pg=', 'ref', 'id'],
};

/** The address that opens a resource in its tool, from any page; empty for a type that no tool owns. */
export function linkOf(resource: Resource | null | undefined): string {
  const { type, meta, ...item } = resource ?? {};
  const encoded = (...choices: unknown[]) => encodeURIComponent(firstText(...choices));
  const name = firstText(type).toLowerCase();
  if (name === 'place') {
    const map = `/atlas/#tool=${encoded(meta?.tool, DEFAULT_MAP)}`;
    if (meta?.quiz) return `${map}&quiz=1`;
    if (encoded(meta?.measurement)) return `${map}&measurement=${encoded(meta?.measurement)}`;
    const place = `${map}&place=${encoded(item.id, item.text)}`;
    return encoded(meta?.visit) ? `${place}&visit=${encoded(meta?.visit)}` : place;
  }
  const [address, ...fields] = (Object.hasOwn(LINKS, name) && LINKS[name]) || [];
  if (!address) return '';
  const link = address + encoded(...fields.map((field) => item[field]));
  if (name === 'word' && encoded(meta?.occ)) return `${link}&occ=${encoded(meta?.occ)}`;
  if (name === 'chat' && firstText(meta?.mode).toLowerCase() === 'dr') {
    // The question goes along for whoever lacks the answer.
    const asked = encoded(meta?.q);
    return link.replace('#chat', asked ? `?mode=dr&q=${asked}#dr` : '#dr');
  }
  return link;
}

/** Where others find our pages: this machine's own address would lead them nowhere. */
export const publicOrigin = (): string => new URL(WEBSITE_URL).origin;

/** An address of ours as others can open it. */
export const publicLink = (address: string): string => new URL(address, WEBSITE_URL).href;

/** Such an address for a text that others get. Where there is no website, it would lead them nowhere, and the text has none. */
export const linkForOthers = (address: string): string => (address && HAS_WEBSITE ? publicLink(address) : '');

/** Makes a link to a page of ours one for others. */
export function leadOthers(link: HTMLAnchorElement, address: string): void {
  if (HAS_WEBSITE) link.href = publicLink(address);
  else link.removeAttribute('href');
}

/** The address here of a page that a link names, be it the website's or one of this copy. Nothing for any other text. */
export function addressHere(link: string): string | undefined {
  const url = URL.canParse(link) ? new URL(link) : undefined;
  if (!url || ![publicOrigin(), location.origin].includes(url.origin)) return undefined;
  return url.pathname + url.search + url.hash;
}

/** The address at which the reader opens a reference. */
export const readerLink = (ref: string): string => READER + encodeURIComponent(ref);

/** The address at which the atlas shows the places that passages tell of. */
export const atlasLink = (passages: string): string => `/atlas/#ref=${encodeURIComponent(passages)}`;

/** The address at which the timeline shows the events that passages tell of. */
export const timelineLink = (passages: string): string => `/timeline/?q=${encodeURIComponent(passages)}`;

/** The address at which the explorer answers with a tool of research: a guide to a passage, or the trace of a doctrine. */
export const answerLink = (tool: string, asked: string): string =>
  tool === 'Passage Guide'
    ? linkOf({ type: 'passage', ref: asked })
    : `/explorer/?mode=trace&q=${encodeURIComponent(asked)}`;

/** Reads an address, or a page's own location, back into the tool and the item it names. */
export function parseLink(address: string | Partial<Location> | null | undefined): ParsedLink {
  const { path, query, fragment } = splitAddress(address ?? '');
  const named = (tool: string, resource?: Partial<ParsedLink['resource']>): ParsedLink => ({
    tool,
    resource: { type: '', id: '', ref: '', text: '', meta: {}, ...resource },
  });
  /** The tool, with the item that the first present value names. */
  const item = (tool: string, type: string, ...values: (string | undefined)[]): ParsedLink => {
    const id = values.find((value) => value !== undefined);
    return named(tool, id === undefined ? {} : { type, id: decoded(id) });
  };
  const has = (segment: string) => new RegExp(`(^|/)${segment}([/.]|$)`).test(path);

  // The order matters: an address belongs to the first tool whose segment it has.
  if (path.includes('message-bank')) return item('message-bank', 'msg', query.get('msg'));
  if (has('read')) {
    const ref = query.get('ref');
    return named('read', ref === undefined ? {} : { type: 'verse', ref: decoded(ref) });
  }
  if (has('strongs') || has('browse')) {
    const word = item('strongs', 'word', query.get('s'));
    const occurrence = decoded(query.get('occ') ?? '');
    if (word.resource.type && occurrence) word.resource.meta = { occ: occurrence };
    return word;
  }
  if (has('wordstudy')) return item('wordstudy', 'wordstudy', query.get('e'), fragment.get('e'));
  if (has('atlas')) {
    const place = fragment.get('place') ?? query.get('place');
    if (place === undefined && !fragment.has('tool')) return named('atlas');
    const map = decoded(fragment.get('tool') ?? query.get('tool') ?? DEFAULT_MAP);
    const visit = decoded(fragment.get('visit') ?? '');
    // A map's quiz is no place, but everybody has it; a measurement is its owner's.
    const quiz = place === undefined && fragment.get('quiz') === '1';
    const measurement = place === undefined && decoded(fragment.get('measurement') ?? '');
    const meta = {
      tool: map,
      ...(visit && { visit }),
      ...(quiz && { quiz }),
      ...(measurement && { measurement }),
    };
    return named('atlas', { type: 'place', id: decoded(place ?? ''), meta });
  }
  if (has('timeline')) return item('timeline', 'event', fragment.get('event'));
  if (has('explorer')) {
    if (fragment.has('chat')) return item('explorer', 'chat', fragment.get('chat'));
    if (fragment.has('dr')) {
      const q = decoded(query.get('q') ?? '');
      const meta = { mode: 'dr', ...(q && { q }) };
      return named('explorer', { type: 'chat', id: decoded(fragment.get('dr') ?? ''), meta });
    }
    const passage = fragment.get('pg');
    if (passage !== undefined) return named('explorer', { type: 'passage', ref: decoded(passage) });
    return item('explorer', 'topic', query.get('topic'));
  }
  if (has('journey')) return item('journey', 'study', query.get('study'), fragment.get('study'));
  if (has('builder')) return item('builder', 'doc', query.get('doc'), fragment.get('doc'));
  if (has('notebook')) return item('notebook', 'note', query.get('note'));
  if (has('sermon')) return item('sermon', 'sermon', query.get('sermon'));
  if (has('progress')) return item('progress', 'plan', query.get('plan'));
  if (has('library')) return item('library', 'item', query.get('item'));
  return named('');
}

/** An address from outside as our tools would write it, so that it can lead nowhere else; empty for any other. */
export const ownLink = (address: unknown): string => linkOf(parseLink(firstText(address)).resource);

/** What everybody's tools have by the same name. All else lies in its owner's own ones, where nobody else can open it. */
const EVERYBODYS = ['verse', 'passage', 'word', 'wordstudy', 'event', 'topic', 'place'];

export const isEverybodys = ({ type = '', meta }: Resource): boolean =>
  EVERYBODYS.includes(type) && !meta?.measurement;

/** Whether a link may go along with what a friend gets. Research is its writer's, but its question can be asked by all. */
export function opensForFriends(link: string): boolean {
  const { resource } = parseLink(link);
  return isEverybodys(resource) || Boolean(resource.meta.q);
}

function splitAddress(address: string | Partial<Location>) {
  if (typeof address !== 'string') {
    const { pathname = '', search = '', hash = '', href = '' } = address;
    if (!pathname && href) return splitAddress(href);
    return { path: withoutOrigin(pathname), query: parameters(search), fragment: parameters(hash) };
  }
  const [beforeFragment = '', ...fragment] = address.split('#');
  const [path = '', ...query] = beforeFragment.split('?');
  return {
    path: withoutOrigin(path),
    query: parameters(query.join('?')),
    fragment: parameters(fragment.join('#')),
  };
}

function withoutOrigin(path: string): string {
  const match = /^[a-z][a-z\d+.-]*:\/\/[^/]*(\/.*)?$/i.exec(path);
  return match ? (match[1] ?? '/') : path;
}

/** The parameters of a query or fragment. Their values stay encoded until they are used. */
function parameters(list: string): Map<string, string> {
  const pieces = list.replace(/^[?#]/, '').split('&').filter(Boolean);
  const pairs = pieces.map((piece): [string, string] => {
    const [key = '', ...value] = piece.split('=');
    return [decoded(key), value.join('=')];
  });
  return new Map(pairs.filter(([key]) => key !== ''));
}

/** A parameter's value, in which a plus stands for a blank. One that isn't well encoded is taken as it stands. */
export const decoded = (value: string) => textOf(value.replaceAll('+', ' ')) ?? value;

/** A piece of an address as text, which is taken as it stands where it isn't well encoded. */
export const unescaped = (piece: string) => textOf(piece) ?? piece;

function textOf(encoded: string): string | undefined {
  try {
    return decodeURIComponent(encoded);
  } catch {
    return undefined;
  }
}
