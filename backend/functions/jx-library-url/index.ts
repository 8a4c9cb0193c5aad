// This file is deployed to the hosted service as it stands, so it imports nothing.

/** How long an address is good for, in seconds. Whoever reads for an evening still loads the next pages by it. */
const LIFETIMES = { view: 6 * 3600, download: 600 };

/**
 * The address of a library file: {"assetId", "mode"} gives {"url", "expiresIn"}. Who may open it in this way, the
 * database decides by the caller's own rights; without a sign-in they are a visitor's.
 */
export async function libraryUrl(request: Request, serviceUrl: string, anonKey: string): Promise<Response> {
  const headers = {
    'Access-Control-Allow-Origin': '*',
    'Access-Control-Allow-Headers': 'Authorization, Content-Type, apikey',
  };
  // Never 404: to pages that would say that the endpoint is missing.
  const refuse = (status: number, error: string) => Response.json({ error }, { status, headers });
  if (request.method === 'OPTIONS') return new Response(null, { status: 204, headers });
  if (request.method !== 'POST') return refuse(405, 'An address is asked for by POST.');
  const { assetId, mode = 'view' } = await request.json().catch(() => ({}));
  if (typeof assetId !== 'string' || (mode !== 'view' && mode !== 'download')) {
    return refuse(400, 'The request names no file.');
  }

  const Authorization = request.headers.get('Authorization') ?? `Bearer ${anonKey}`;
  const ask = (path: string, body: object) =>
    fetch(serviceUrl + path, {
      method: 'POST',
      headers: { apikey: anonKey, Authorization, 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    });
  const found = await ask('/rest/v1/rpc/jx_library_asset_file', { p_asset_id: assetId, p_mode: mode });
  const file = await found.json();
  if (!found.ok) return refuse(found.status === 401 ? 401 : 403, file.message);

  const expiresIn = LIFETIMES[mode as keyof typeof LIFETIMES];
  const address = `/storage/v1/object/sign/jx-library/${file.path.split('/').map(encodeURIComponent).join('/')}`;
  const signed = await ask(address, { expiresIn });
  if (!signed.ok) return refuse(403, 'This file is not available.');
  // The path comes back as it is called, which is not yet an address.
  const [token] = (await signed.json()).signedURL.split('?token=').slice(-1);
  const name = mode === 'download' ? `&download=${encodeURIComponent(fileName(file))}` : '';
  return Response.json({ url: `${serviceUrl}${address}?token=${token}${name}`, expiresIn }, { headers });
}

/** What the file is called on the reader's disk: by its title, with its own ending. */
function fileName({ name, path }: { name: string; path: string }): string {
  const [ending = ''] = /\.\w+$/.exec(path) ?? [];
  return name.toLowerCase().endsWith(ending.toLowerCase()) ? name : name + ending;
}

/** The hosted service's runtime. */
declare const Deno: {
  env: { get(name: string): string };
  serve(answer: (request: Request) => Promise<Response>): void;
};

if (typeof Deno !== 'undefined') {
  Deno.serve((request) =>
    libraryUrl(request, Deno.env.get('SUPABASE_URL'), Deno.env.get('SUPABASE_ANON_KEY')),
  );
}
