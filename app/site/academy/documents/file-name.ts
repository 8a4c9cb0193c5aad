/** The lower-case ending of a file's name, without its point; empty where it has none. */
export function fileExt(name: string | null | undefined): string {
  return /\.([a-z0-9]+)$/i.exec(name ?? '')?.[1]?.toLowerCase() ?? '';
}
