import { randomUUID } from 'node:crypto';
import { createReadStream, mkdirSync } from 'node:fs';
import { readdir, rm, stat, writeFile } from 'node:fs/promises';
import type { OutgoingHttpHeaders } from 'node:http';
import { join } from 'node:path';
import { answerRange } from '../app/host/server/byte-range';
import { bytesLeft } from '../app/shell/storage/disk-room';
import type { Backend } from './backend';
import type { Database, Transaction } from './database/database';
import { type Answer, type Call, Refusal, type Service, unsupported } from './http';
import { derive } from './keys';
import { readToken, signToken } from './tokens';

const MAX_FILE_BYTES = 50 * 1024 * 1024;
/** What files leave free on the disk, for everybody's work. */
const LEAST_ROOM_BYTES = 1024 ** 3;

interface StoredFile {
  /** What the file is called on disk: every new content gets a new name. */
  version: string;
  metadata: { mimetype: string; size: number };
}

/** Files in buckets: what stands below /storage/v1. Row rules say who may read and write which. */
export function storageService({ database, keys, dataFolder }: Backend): Service {
  const folder = folderOf(dataFolder);
  mkdirSync(folder, { recursive: true, mode: 0o700 });
  // A key of its own: a link to a file is no sign-in.
  const linkSecret = derive(keys.secret, 'file links').toString('base64');

  return async (call) => {
    const [subject, kind, ...rest] = call.path;
    if (subject !== 'object' || /^(list|list-v2|move|copy|info|upload)$/.test(kind ?? '')) {
      throw unsupported(`${subject}/${kind}`);
    }
    if (kind === 'public') return serve(call, await database.asService((sql) => findPublic(sql, rest)));
    if (kind === 'sign' && call.method === 'POST') return makeLink(call, rest);
    if (kind === 'sign') {
      const link = readToken(call.query.get('token') ?? '', linkSecret);
      if (link?.file !== rest.join('/'))
        throw new Refusal(400, 'InvalidJWT', 'The link is no good any more.');
      return serve(call, await database.asService((sql) => find(sql, rest)));
    }
    const path = call.path.slice(1);
    if (call.method === 'DELETE') return remove(call, path);
    if (call.method === 'POST' || call.method === 'PUT') return upload(call, path);
    return serve(call, await database.as(call.claims, (sql) => find(sql, path)));
  };

  async function makeLink(call: Call, path: string[]): Promise<Answer> {
    const { expiresIn = 60 } = await call.json<{ expiresIn?: number }>();
    await database.as(call.claims, (sql) => find(sql, path));
    const exp = Math.floor(Date.now() / 1000) + expiresIn;
    const file = path.join('/');
    const token = signToken({ file, exp }, linkSecret);
    // The client encodes the address itself.
    return { json: { signedURL: `/object/sign/${file}?token=${token}` } };
  }

  async function upload(call: Call, [bucket, ...path]: string[]): Promise<Answer> {
    const name = path.join('/');
    const mayReplace = call.method === 'PUT' || call.header('x-upsert') === 'true';
    const replacement = `on conflict (bucket_id, name) do update
      set version = excluded.version, metadata = excluded.metadata, updated_at = now()`;
    const enter = async (sql: Transaction, version: string, metadata: StoredFile['metadata']) => {
      const { rows } = await sql.query<{ id: string }>(
        `insert into storage.objects (bucket_id, name, version, metadata) values ($1, $2, $3, $4)
         ${mayReplace ? replacement : ''} returning id`,
        [bucket, name, version, metadata],
      );
      return rows[0]?.id;
    };
    // Of somebody who may not write here, nothing is read.
    await database.as(call.claims, async (sql) => {
      await enter(sql, '', { mimetype: '', size: 0 });
      await sql.rollback();
    });
    const { content, mimetype } = await readFileOf(call);
    if (bytesLeft(folder) < LEAST_ROOM_BYTES + content.length)
      throw new Refusal(507, 'no_room', 'There is no room for more files on the disk.');
    const version = randomUUID();
    await writeFile(join(folder, version), content, { mode: 0o600, flush: true });
    try {
      const { id, former } = await database.as(call.claims, async (sql) => {
        const { rows: before } = await sql.query<StoredFile>(
          'select version from storage.objects where bucket_id = $1 and name = $2',
          [bucket, name],
        );
        const id = await enter(sql, version, { mimetype, size: content.length });
        return { id, former: before[0]?.version };
      });
      if (former) await rm(join(folder, former), { force: true });
      return { json: { Id: id, Key: `${bucket}/${name}` } };
    } catch (error) {
      await rm(join(folder, version));
      throw error;
    }
  }

  async function remove(call: Call, [bucket]: string[]): Promise<Answer> {
    const { prefixes = [] } = await call.json<{ prefixes?: string[] }>();
    const { rows } = await database.as(call.claims, (sql) =>
      sql.query<StoredFile>(
        'delete from storage.objects where bucket_id = $1 and name = any ($2) returning *',
        [bucket, prefixes],
      ),
    );
    for (const { version } of rows) await rm(join(folder, version), { force: true });
    return { json: rows };
  }

  function serve(call: Call, { version, metadata: { mimetype, size } }: StoredFile): Answer {
    const { status, headers, bytes } = answerRange(call.method, call.header('range'), size);
    return {
      status,
      headers: {
        'Content-Type': mimetype,
        'Cache-Control': 'no-cache',
        ...safelyShown(mimetype),
        ...nameOf(call),
        ...headers,
      },
      file: bytes && createReadStream(join(folder, version), bytes),
    };
  }
}

function folderOf(dataFolder: string): string {
  return join(dataFolder, 'files');
}

/** Its uploader says what a file is. As a page it would run its scripts, or ask for a password, in the service's name. */
function safelyShown(mimetype: string): OutgoingHttpHeaders {
  // The browser's own view of a PDF doesn't open in a sandbox, and needs none.
  const isPage = /html|xml|svg/i.test(mimetype);
  return { 'X-Content-Type-Options': 'nosniff', ...(isPage && { 'Content-Security-Policy': 'sandbox' }) };
}

/** A link to download a file names it, and then the browser saves it instead of showing it. */
function nameOf({ query }: Call): OutgoingHttpHeaders {
  const name = query.get('download');
  if (name === null) return {};
  const encoded = encodeURIComponent(name).replace(
    /['()*]/g,
    (sign) => `%${sign.charCodeAt(0).toString(16)}`,
  );
  return { 'Content-Disposition': `attachment${encoded && `; filename*=UTF-8''${encoded}`}` };
}

const LEAST_AGE_MS = 3_600_000;

/** Removes what no row names any more, as after an account has been deleted. What is being uploaded has no row yet. */
export async function removeOrphans(database: Database, dataFolder: string): Promise<void> {
  const names = await readdir(folderOf(dataFolder));
  if (names.length === 0) return;
  const { rows } = await database.asService((sql) =>
    sql.query<StoredFile>('select version from storage.objects'),
  );
  const named = new Set(rows.map(({ version }) => version));
  for (const path of names
    .filter((name) => !named.has(name))
    .map((name) => join(folderOf(dataFolder), name))) {
    const age = Date.now() - (await stat(path)).mtimeMs;
    if (age > LEAST_AGE_MS) await rm(path, { force: true });
  }
}

async function find(sql: Transaction, [bucket, ...name]: string[]): Promise<StoredFile> {
  const { rows } = await sql.query<StoredFile>(
    'select version, metadata from storage.objects where bucket_id = $1 and name = $2',
    [bucket, name.join('/')],
  );
  return rows[0] ?? notFound();
}

async function findPublic(sql: Transaction, path: string[]): Promise<StoredFile> {
  const { rows } = await sql.query('select from storage.buckets where id = $1 and public', [path[0]]);
  return rows.length > 0 ? find(sql, path) : notFound();
}

function notFound(): never {
  throw new Refusal(404, 'not_found', 'Object not found');
}

/** Between the boundaries of a form: each takes time to take apart, and the client's own have five. */
const MOST_PIECES = 10;
/** What stands above each part, in bytes. */
const LONGEST_HEADERS = 8192;

/** The file that a request carries, bare or as part of a form. */
async function readFileOf(call: Call): Promise<{ content: Buffer; mimetype: string }> {
  const body = await call.body(MAX_FILE_BYTES);
  const mimetype = call.header('content-type');
  if (!mimetype.startsWith('multipart/form-data')) return { content: body, mimetype };
  const [, boundary = ''] = /boundary="?([^";\s]+)/.exec(mimetype) ?? [];
  const pieces = body.toString('latin1').split(boundary, MOST_PIECES + 1);
  // Taking millions of tiny headers apart would hold up everybody.
  const isLong = (piece: string) => `${piece}\r\n\r\n`.indexOf('\r\n\r\n') > LONGEST_HEADERS;
  if (pieces.length > MOST_PIECES || pieces.some(isLong))
    throw new Refusal(413, 'payload_too_large', 'The form has too many parts.');
  const headers = { 'Content-Type': `multipart/form-data; boundary=${boundary}` };
  const form = await new Response(new Uint8Array(body), { headers }).formData();
  for (const [, part] of form) {
    if (part instanceof Blob) return { content: Buffer.from(await part.arrayBuffer()), mimetype: part.type };
  }
  throw new Refusal(400, 'invalid_request', 'The form holds no file.');
}
