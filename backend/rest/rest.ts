/*
 * Answers requests for tables and procedures under the asker's claims. restService looks the name
 * up in the catalog and refuses what isn't supported, and only then turns to the database. There
 * read, write or run builds a statement and collects its values in one Values object, whose list
 * must go with the text built from it, as the placeholders count its places. Rows pass through
 * foundAsJson, which has PostgreSQL write the JSON and charges for its length.
 */
import type { Backend } from '../backend';
import type { Transaction } from '../database/database';
import { type Answer, type Call, Refusal, type Service, unsupported } from '../http';
import type { Claims } from '../tokens';
import { type Procedure, type Table, tableOf } from './catalog';
import { spending, Values } from './conditions';
import { deletion, insertion, page, procedureCall, selection, source, update } from './statements';
import { CALLING, CHANGING, INSERTING, READING, refuseUnsupported } from './supported';

const writers = new Map([
  ['POST', insertion],
  ['PATCH', update],
  ['DELETE', deletion],
]);

/** Tables and procedures: what stands below /rest/v1. Who may do what is for the row rules to say. */
export function restService({ database, catalog }: Backend): Service {
  return async (call) => {
    const [name = '', procedureName = ''] = call.path;
    // A request is read before its turn, and becomes an object within it: as objects, all that wait would fill the memory.
    await call.body();
    // Comes before the tables, so a table named rpc could not be reached.
    if (name === 'rpc') {
      const procedure = catalog.procedures.get(procedureName);
      if (!procedure) throw new Refusal(404, 'PGRST202', `There is no function public.${procedureName}`);
      if (call.method !== 'POST') throw unsupported(`${call.method} for a function`);
      refuseUnsupported(call, CALLING);
      return database.as(
        askerOf(call, procedure),
        async (sql) => run(sql, procedure, call, await call.json()),
        call.size,
      );
    }
    const table = tableOf(catalog, name);
    const claims = askerOf(call, table);
    if (/^(GET|HEAD)$/.test(call.method)) {
      refuseUnsupported(call, READING);
      return database.as(claims, (sql) => read(sql, table, call));
    }
    // GET and HEAD are answered above. PUT, for one, has no writer and gets a 405.
    const writer = writers.get(call.method);
    if (!writer) throw new Refusal(405, 'PGRST117', `${call.method} is no way to ask for a table.`);
    refuseUnsupported(call, call.method === 'POST' ? INSERTING : CHANGING);
    return database.as(claims, async (sql) => write(sql, table, call, await call.json(), writer), call.size);
  };
}

/**
 * Claims without a sub go on as a copy that names what is visited; the call's own stay as they
 * are.
 */
function askerOf({ claims }: Call, { name }: Table | Procedure): Claims {
  return claims.sub ? claims : { ...claims, visits: name };
}

async function read(sql: Transaction, table: Table, call: Call): Promise<Answer> {
  const values = new Values();
  const from = source(table, call, values);
  const headers: Record<string, string> = {};
  if (call.header('prefer').includes('count=exact')) {
    const { rows } = await sql.query<{ count: number }>(`select count(*)::int from ${from}`, values.list);
    headers['Content-Range'] = `*/${rows[0]?.count}`;
  }
  // Without count=exact, a HEAD runs no query at all.
  if (call.method === 'HEAD') return { headers };
  const found = `found as materialized (select ${selection(table, call)} from ${from} ${page(table, call)})`;
  return { headers, body: await foundAsJson(sql, found, values, call) };
}

async function write(
  sql: Transaction,
  table: Table,
  call: Call,
  body: object,
  writer: typeof insertion,
): Promise<Answer> {
  const values = new Values();
  const statement = writer(table, call, body, values);
  const created = call.method === 'POST';
  if (!call.header('prefer').includes('return=representation')) {
    await sql.query(statement, values.list);
    return { status: created ? 201 : 204 };
  }
  // PostgreSQL carries out a change inside "with" to its end, whatever the outer query reads. Rows
  // that an insertion skipped are not among those returned, so the list may be empty.
  const found = `changed as (${statement} returning *), found as materialized (select ${selection(table, call)} from changed)`;
  return { status: created ? 201 : 200, body: await foundAsJson(sql, found, values, call) };
}

async function run(sql: Transaction, procedure: Procedure, call: Call, body: object): Promise<Answer> {
  const values = new Values();
  const invocation = procedureCall(procedure, body, values);
  if (procedure.returns === 'rows') {
    return {
      body: await foundAsJson(sql, `found as materialized (select * from ${invocation})`, values, call),
    };
  }
  if (procedure.returns === 'nothing') {
    await sql.query(`select ${invocation}`, values.list);
    return { status: 204 };
  }
  // As text, so that the JSON goes out as PostgreSQL wrote it. An SQL null stays null through
  // to_json and becomes the JSON word null below.
  const { rows } = await sql.query<{ value: string | null }>(
    `select to_json(${invocation})::text as value`,
    values.list,
  );
  return { body: rows[0]?.value ?? 'null' };
}

/** What a letter costs that is read: there may be thirty megabytes. All sermons of ten years take six. */
const READING_COST = 16;

/** The rows of the query named "found" as a list, or the only one where the caller expects exactly one. */
async function foundAsJson(sql: Transaction, queries: string, values: Values, call: Call): Promise<string> {
  // The where clause charges each row before json_agg takes it up: 8 rows of 3,000,000 letters
  // cost about 384 million. Without rows json_agg gives null, hence the '[]'.
  const { rows } = await sql.query<{ list: string; count: number }>(
    `with ${queries} select coalesce(json_agg(found), '[]')::text as list, count(*)::int from found
     where ${spending('octet_length(found::text)', READING_COST)}`,
    values.list,
  );
  const { list = '[]', count = 0 } = rows[0] ?? {};
  if (!call.header('accept').includes('vnd.pgrst.object')) return list;
  // Cuts off the brackets of the list: [{"id":1}] becomes {"id":1}.
  if (count === 1) return list.slice(1, -1);
  throw new Refusal(406, 'PGRST116', 'Cannot coerce the result to a single JSON object', {
    details: `The result contains ${count} rows`,
  });
}
