/** One showing of a document. */
export interface Showing {
  container: HTMLElement;
  url: string;
  textLayer: boolean;
  /** Aborted when the document is put away, also half way through. */
  signal: AbortSignal;
}
