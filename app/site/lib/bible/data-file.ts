import { phrase } from '../page/translate';

/** JSON in plain ASCII. One other letter in a large file, and the browser takes several times as long to decode it. */
export function asciiJson(value: unknown): string {
  const escaped = (letter: string) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`;
  return JSON.stringify(value).replace(/[^ -~]/g, escaped);
}

/** The text of a data file. Lexicons, topics and the like are scripts that declare one constant, in strict JSON. */
export function dataFileText(constant: string, value: unknown): string {
  return `const ${constant}=${asciiJson(value)};\n`;
}

/** The value in a data file, which is read and never run. Throws for any other text. */
export function parseDataFile<Value>(text: string, constant: string): Value {
  const declaration = new RegExp(String.raw`^\s*(?:const|var|let)\s+${constant}\s*=`);
  return JSON.parse(text.replace(declaration, '').trimEnd().replace(/;$/, ''));
}

/** Asks for a data file; nothing is kept. */
export async function fetchDataFile<Value>(path: string, constant: string): Promise<Value> {
  return parseDataFile(await (await fetchFile(path)).text(), constant);
}

/** Happens to the window when it waits for study data that is still being made: soon after an installation. */
export const DATA_AWAITED = 'qv-data-awaited';

/**
 * The answer for a file of the study data, as soon as it has been made. Rejects when the server has an error page in its
 * place.
 */
export async function fetchFile(path: string): Promise<Response> {
  const reply = await fetch(path);
  const seconds = Number(reply.headers.get('Retry-After'));
  if (reply.status === 503 && seconds) {
    globalThis.dispatchEvent(new Event(DATA_AWAITED));
    await new Promise((over) => setTimeout(over, seconds * 1000));
    return fetchFile(path);
  }
  if (!reply.ok)
    throw new Error(phrase`HTTP ${reply.status} loading ${path.slice(path.lastIndexOf('/') + 1)}`);
  return reply;
}

/**
 * Makes the function that loads each thing once, however many ask for it. A failure isn't kept: in the first seconds
 * after installation the file may still be in the making.
 */
export function createLoader<Key, Value>(load: (key: Key) => Promise<Value>): (key: Key) => Promise<Value> {
  const requests = new Map<Key, Promise<Value>>();
  return (key) => {
    const known = requests.get(key);
    if (known) return known;
    const request = load(key);
    requests.set(key, request);
    request.catch(() => requests.delete(key));
    return request;
  };
}
