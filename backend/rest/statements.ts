import { type Call, Refusal, refuseUnwieldyJson, unsupported } from '../http';
import type { Procedure, Table } from './catalog';
import { columnOf, conditions, spending, splitList, unquote, type Values } from './conditions';

type Row = Record<string, unknown>;

/** More rows than this never leave at once, as on the hosted service. */
const MOST_ROWS = 1000;

/** The columns that the caller wants to see, each once: twenty times one of several megabytes would stop the service. */
export function selection(table: Table, { query }: Call): string {
  const names = splitList(query.get('select') || '*').map((name) => name.trim());
  const columns = new Set(names.map((name) => (name === '*' ? name : columnOf(table, name))));
  return columns.has('*') ? '*' : [...columns].join(', ');
}

/** The rows that the filters leave, as what follows "from". */
export function source(table: Table, { query }: Call, values: Values): string {
  const filters = conditions(table, query, values);
  return `public."${table.name}"${filters && ` where ${filters}`}`;
}

const DIRECTIONS = new Map([
  ['asc', ' asc'],
  ['desc', ' desc'],
  ['nullsfirst', ' nulls first'],
  ['nullslast', ' nulls last'],
]);

function directionOf(name: string): string {
  const direction = DIRECTIONS.get(name);
  if (!direction) throw unsupported(`the order "${name}"`);
  return direction;
}

/** Order and limits: "order=created_at.desc.nullslast&limit=20&offset=40". */
export function page(table: Table, { query }: Call): string {
  const order = splitList(query.get('order') ?? '').map((item) => {
    const [name = '', ...directions] = item.split('.');
    return columnOf(table, name) + directions.map(directionOf).join('');
  });
  const limit = Math.min(wholeNumber(query.get('limit') ?? MOST_ROWS), MOST_ROWS);
  const offset = wholeNumber(query.get('offset') ?? 0);
  return `${order.length > 0 ? `order by ${order}` : ''} limit ${limit} offset ${offset}`;
}

function wholeNumber(text: string | number): number {
  const number = Number(text);
  if (Number.isSafeInteger(number) && number >= 0) return number;
  throw new Refusal(400, 'PGRST103', `"${text}" is no number of rows.`);
}

export function insertion(table: Table, call: Call, body: object, values: Values): string {
  const rows = (Array.isArray(body) ? body : [body]) as Row[];
  if (rows.length === 0) return `insert into public."${table.name}" select where false`;
  if (rows.some((row) => typeof row !== 'object' || row === null)) {
    throw new Refusal(400, 'PGRST102', 'A row must be an object.');
  }
  const named = splitList(call.query.get('columns') ?? '').map(unquote);
  const names = named.length > 0 ? named : namesIn(table, rows);
  if (names.length === 0) throw unsupported('a row of no column');
  const columns = names.map((name) => columnOf(table, name));
  const tuples = rows.map((row) => `(${names.map((name) => typedValue(table, name, row[name], values))})`);
  return `insert into public."${table.name}" (${columns}) values ${tuples} ${onConflict(table, call, columns)}`;
}

/** The columns that any of the rows has. The first that there isn't ends the search: there may be a million. */
function namesIn(table: Table, rows: Row[]): string[] {
  const names = new Set<string>();
  for (const row of rows) {
    for (const name of Object.keys(row)) {
      columnOf(table, name);
      names.add(name);
    }
  }
  return [...names];
}

/** What happens to a row that is there already: it is kept, or overwritten with what was sent. */
function onConflict(table: Table, call: Call, columns: string[]): string {
  const [, resolution] = /resolution=(merge|ignore)-duplicates/.exec(call.header('prefer')) ?? [];
  if (!resolution) return '';
  const key = splitList(call.query.get('on_conflict') ?? '').map((name) => columnOf(table, name));
  const target = key.length > 0 ? key : table.key.map((name) => columnOf(table, name));
  if (resolution === 'ignore') return `on conflict (${target}) do nothing`;
  return `on conflict (${target}) do update set ${columns.map((name) => `${name} = excluded.${name}`)}`;
}

/** What a letter costs that is written: there may be twelve megabytes. The largest row has four. */
const WRITING_COST = 40;

export function update(table: Table, call: Call, body: object, values: Values): string {
  const changes = Object.entries(body).map(([name, value]) => {
    const cost = spending(JSON.stringify(value).length, WRITING_COST);
    return `${columnOf(table, name)} = case when ${cost} then ${typedValue(table, name, value, values)} end`;
  });
  if (changes.length === 0) throw unsupported('an update of no column');
  return `update public."${table.name}" set ${changes} where ${filters(table, call, values)}`;
}

export function deletion(table: Table, call: Call, _: object, values: Values): string {
  return `delete from public."${table.name}" where ${filters(table, call, values)}`;
}

/** The filters of a change. Without one a slip would change every row, so the hosted service demands one, too. */
function filters(table: Table, { query }: Call, values: Values): string {
  const text = conditions(table, query, values);
  if (text) return text;
  throw new Refusal(400, '21000', 'UPDATE and DELETE require a WHERE clause');
}

function typedValue(table: Table, name: string, value: unknown, values: Values): string {
  return values.add(value, table.columns.get(name) ?? 'text');
}

/** Of all work that is saved at once. PostgreSQL takes these apart, and far sooner than we would. */
const MOST_SAVED_MEMBERS = 2_000_000;

export function procedureCall(procedure: Procedure, body: object, values: Values): string {
  const given = Object.entries(body).map(([name, value]) => {
    const type = procedure.arguments.get(name);
    if (!type) throw new Refusal(404, 'PGRST202', `${procedure.name} has no argument ${name}`);
    // A procedure may read its text as JSON.
    if (typeof value === 'string' && /^\s*[[{]/.test(value)) refuseUnwieldyJson(value, MOST_SAVED_MEMBERS);
    return `"${name}" => ${values.add(value, type)}`;
  });
  return `public."${procedure.name}"(${given})`;
}
