/** What a hostile page may say of the letters in an update: that they have been there, and no more. */
export function withoutLetters(Y: typeof import('yjs'), update: Uint8Array): Uint8Array {
  const letters = [...Y.parseUpdateMeta(update).to].map(([client, end]) => {
    const begin = Y.parseUpdateMeta(update).from.get(client) ?? 0;
    return [client, begin, end - begin] as const;
  });
  const bytes = [letters.length];
  for (const [client, begin, length] of letters)
    bytes.push(1, ...numberIn(client), ...numberIn(begin), 0, ...numberIn(length));
  return Uint8Array.from([...bytes, 0]);
}

/** Seven bits in each byte, the lowest first. */
function numberIn(value: number): number[] {
  return value < 128 ? [value] : [(value % 128) + 128, ...numberIn(Math.floor(value / 128))];
}
