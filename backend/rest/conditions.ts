import { Refusal, refuseDepth, refuseUnwieldyJson, unsupported } from '../http';
import type { Table } from './catalog';

/** What PostgreSQL takes in one statement. */
const MOST_VALUES = 65_535;
/** What a list may take as text. PostgreSQL reads all of it, however few a procedure heeds, and everybody waits. */
const LONGEST_LIST = 2 ** 19;

/**
 * The values of a statement, apart from its text. Nothing that came over the network becomes part of the text:
 * values are parameters, and names are those of the catalog.
 */
export class Values {
  readonly list: unknown[] = [];

  /** The value's place in the text. It is read as PostgreSQL reads the type's own notation. */
  add(value: unknown, type: string): string {
    const text = asText(value, type);
    if (text && type.endsWith('[]') && text.length > LONGEST_LIST)
      throw new Refusal(413, '54000', 'The list is too long.');
    return `${this.place(text)}::text::${type}`;
  }

  addList(values: string[], type: string): string {
    if (type.startsWith('json')) values.forEach(refuseUnwieldyJson);
    return `${this.place(values)}::text[]::${type}[]`;
  }

  private place(value: unknown): string {
    if (this.list.push(value) > MOST_VALUES)
      throw new Refusal(413, '54000', 'The request has too many values.');
    return `$${this.list.length}`;
  }
}

function asText(value: unknown, type: string): string | null {
  if (value === null || value === undefined) return null;
  if (type === 'json' || type === 'jsonb') return JSON.stringify(value);
  if (Array.isArray(value) && type.endsWith('[]')) {
    const items = value.map((item) =>
      item === null ? 'null' : `"${String(item).replace(/["\\]/g, '\\$&')}"`,
    );
    return `{${items}}`;
  }
  return typeof value === 'object' ? JSON.stringify(value) : String(value);
}

/** The column's name as it stands in a statement. */
export function columnOf(table: Table, name: string): string {
  if (table.columns.has(name)) return `"${name}"`;
  throw new Refusal(400, '42703', `column ${table.name}.${name} does not exist`);
}

export const NOT_FILTERS = new Set(['select', 'order', 'limit', 'offset', 'on_conflict', 'columns']);

/** Each is asked of every row. Pages ask for five at most. */
const MOST_COMPARISONS = 30;

/** The filters of an address, "id=eq.3" or "or=(a.eq.1,b.is.null)", as what follows "where". */
export function conditions(table: Table, query: URLSearchParams, values: Values): string {
  const filters = [...query].filter(([name]) => !NOT_FILTERS.has(name));
  const comparisons = filters.flatMap(([name, text]) => (GROUP.test(name) ? text.split(',') : text));
  if (comparisons.length > MOST_COMPARISONS)
    throw new Refusal(413, '54000', 'The request has too many filters.');
  return filters
    .map(([name, expression]) =>
      GROUP.test(name) ? group(table, name, expression, values) : comparison(table, name, expression, values),
    )
    .join(' and ');
}

const GROUP = /^(not\.)?(or|and)$/;

function group(table: Table, name: string, list: string, values: Values, depth = 1): string {
  refuseDepth(depth);
  const parts = splitList(list).map((part) => {
    const [, inner, innerList] = /^((?:not\.)?(?:or|and))(\(.*\))$/s.exec(part) ?? [];
    if (inner && innerList) return group(table, inner, innerList, values, depth + 1);
    const [, column = '', operator = '', value = ''] = /^([^.]+)\.((?:not\.)?\w+)\.(.*)$/s.exec(part) ?? [];
    return comparison(table, column, `${operator}.${unquote(value)}`, values);
  });
  const [, not = '', joint = ''] = GROUP.exec(name) ?? [];
  return `${not && 'not '}(${parts.join(` ${joint} `)})`;
}

/**
 * Takes out of a statement's budget what this many letters cost, and refuses the statement once all is spent: everybody
 * else waits for it. Each row counts for itself.
 */
export function spending(letters: string | number, cost: number): string {
  return `backend.spend(${letters} * ${cost}::bigint)`;
}

const LONGEST_PATTERN = 200;
/** What a letter costs that is compared. Patterns longer than this take as much more time. */
const COMPARING_COST = 10;

const COMPARISONS = new Map([
  ['eq', '='],
  ['neq', '<>'],
  ['gt', '>'],
  ['gte', '>='],
  ['lt', '<'],
  ['lte', '<='],
  ['like', 'like'],
  ['ilike', 'ilike'],
]);

function comparison(table: Table, name: string, expression: string, values: Values): string {
  const [, operator = '', value = ''] = /^(\w+)\.(.*)$/s.exec(expression) ?? [];
  if (operator === 'not' && !value.startsWith('not.'))
    return `not (${comparison(table, name, value, values)})`;
  const column = columnOf(table, name);
  const type = table.columns.get(name) ?? 'text';
  const test = `${column} ${testOf(type, operator, value, values)}`;
  if (!/^(text|json)|\[\]$/.test(type)) return test;
  // Many comparisons with long texts take minutes.
  const cost = operator.endsWith('like') ? Math.max(value.length, COMPARING_COST) : COMPARING_COST;
  return `case when ${spending(`octet_length(${column}::text)`, cost)} then ${test} end`;
}

/** What a filter asks of a column, as it stands behind the column's name. */
function testOf(type: string, operator: string, value: string, values: Values): string {
  if (operator === 'is' && /^(null|true|false)$/.test(value)) return `is ${value}`;
  const isTime = /^(time|date)/.test(type);
  if (operator === 'in') {
    if (isTime) throw unsupported('a list of times');
    return `= any (${values.addList(splitList(value).map(unquote), type)})`;
  }
  const sign = COMPARISONS.get(operator);
  if (!sign) throw new Refusal(400, 'PGRST100', `"${operator}.${value}" is no filter.`);
  // What a text means as a time depends on the session's settings: PostgreSQL would read it again for each row.
  if (isTime) return `${sign} (select ${values.add(value, type)})`;
  if (!sign.endsWith('like')) return `${sign} ${values.add(value, type)}`;
  // Each wildcard takes the search one level deeper.
  const pieces = value.split(/[*%]/);
  refuseDepth(pieces.length);
  if (value.length > LONGEST_PATTERN) throw new Refusal(400, 'PGRST100', 'The pattern is too long.');
  return `${sign} ${values.add(pieces.join('%'), type)}`;
}

const QUOTED = /"(?:[^"\\]|\\.)*("?)/sy;

/** The items of "(a,b(c,d),"e,f")": commas inside parentheses and quotes don't count. */
export function splitList(list: string): string[] {
  const text = list.replace(/^\(|\)$/g, '');
  const items: string[] = [];
  let start = 0;
  let depth = 0;
  let isClosed = true;
  for (let place = 0; place < text.length; place++) {
    const sign = text[place];
    if (sign === '(') depth++;
    else if (sign === ')') depth--;
    else if (sign === '"' && isClosed) {
      QUOTED.lastIndex = place;
      const [quoted = '', end] = QUOTED.exec(text) ?? [];
      // One that never ends is a letter like others, as in 5" of rain, and so are all behind it.
      if (end) place += quoted.length - 1;
      else isClosed = false;
    } else if (sign === ',' && depth === 0) {
      items.push(text.slice(start, place));
      start = place + 1;
    }
  }
  return text ? [...items, text.slice(start)] : [];
}

export function unquote(text: string): string {
  return /^".*"$/s.test(text) ? text.slice(1, -1).replace(/\\(.)/gs, '$1') : text;
}
