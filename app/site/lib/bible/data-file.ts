/** Lexicons, topics and cross-references come as scripts that declare one constant, whose value is strict JSON. */
export function dataFileText(constant: string, value: unknown): string {
  return `const ${constant}=${JSON.stringify(value)};\n`;
}

/** The value in such a file, which is read and never run. Throws for any other text. */
export function parseDataFile<Value>(text: string, constant: string): Value {
  const declaration = new RegExp(String.raw`^\s*(?:const|var|let)\s+${constant}\s*=`);
  return JSON.parse(text.replace(declaration, '').trimEnd().replace(/;$/, ''));
}
