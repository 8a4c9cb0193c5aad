// This file is deployed to the hosted service as it stands, so it imports nothing.

/**
 * The last save of a page that closes. A beacon can't carry headers, so the token comes along in the body; the save is
 * made with that token and no other rights.
 */
export async function beaconSave(request: Request, serviceUrl: string, anonKey: string): Promise<Response> {
  // Any page may ask, for only the token lets it in. Browsers send a beacon with credentials, and then take no "*".
  const headers = {
    'Access-Control-Allow-Origin': request.headers.get('Origin') ?? '*',
    'Access-Control-Allow-Credentials': 'true',
    'Access-Control-Allow-Headers': 'Content-Type',
    Vary: 'Origin',
  };
  const refuse = (status: number, message: string) => Response.json({ message }, { status, headers });
  if (request.method === 'OPTIONS') return new Response(null, { status: 204, headers });
  if (request.method !== 'POST') return refuse(405, 'A save comes by POST.');

  const beacon = await readBeacon(request).catch(() => undefined);
  if (!beacon) return refuse(400, 'The request is no list of saves with a token.');
  const answer = await fetch(`${serviceUrl}/rest/v1/rpc/qv_batch_save`, {
    method: 'POST',
    headers: { apikey: anonKey, Authorization: `Bearer ${beacon.token}`, 'Content-Type': 'application/json' },
    body: JSON.stringify({ saves: beacon.saves }),
  });
  return new Response(answer.body, {
    status: answer.status,
    headers: { ...headers, 'Content-Type': 'application/json' },
  });
}

/** What the page has sent, with the saves as the text that the procedure takes. */
async function readBeacon(request: Request): Promise<{ saves: string; token: string } | undefined> {
  const { saves, access_token: token } = await request.json();
  const isWhole = Array.isArray(saves) && typeof token === 'string' && /^[\w.-]+$/.test(token);
  return isWhole ? { saves: JSON.stringify(saves), token } : undefined;
}

/** The hosted service's runtime. */
declare const Deno: {
  env: { get(name: string): string };
  serve(answer: (request: Request) => Promise<Response>): void;
};

if (typeof Deno !== 'undefined') {
  Deno.serve((request) =>
    beaconSave(request, Deno.env.get('SUPABASE_URL'), Deno.env.get('SUPABASE_ANON_KEY')),
  );
}
