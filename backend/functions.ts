import type { Backend } from './backend';
import { claimsOf, Refusal, type Service } from './http';

/** Functions: what stands below /functions/v1. */
export function functionService({ database, keys }: Backend): Service {
  return async (call) => {
    if (call.path[0] !== 'beacon-save') throw new Refusal(404, 'not_found', 'There is no such function.');
    // The last save of a page that closes: it can't send headers, so its token comes along in the body.
    const { saves, access_token } = await call.json<{ saves?: unknown; access_token?: string }>();
    const claims = claimsOf(access_token ?? '', keys.secret);
    const { rows } = await database.as(claims, (sql) =>
      sql.query('select * from public.qv_batch_save($1)', [JSON.stringify(saves)]),
    );
    return { json: rows };
  };
}
