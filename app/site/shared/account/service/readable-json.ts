/**
 * The escapes of what the database can't read, in `JSON.stringify`'s spelling. An escaped backslash is matched too, so
 * that what follows it stays mere letters.
 */
const ESCAPES = /\\(?:\\|u0000|ud[89a-f][0-9a-f]{2})/g;

/**
 * Makes JSON readable for the service's database. A text that was cut in the middle of an emoji holds half a
 * character, and one pasted from elsewhere may hold a null. JSON can name both, PostgreSQL can't read them: they become
 * the sign for an unreadable character.
 */
export function readableJson(json: string): string {
  return json.replace(ESCAPES, (found) => (found === '\\\\' ? found : '\ufffd'));
}
