/** The address that opens a session or saved item in the explorer. */
export const explorerUrl = (origin: string, id: string) =>
  `${origin}/explorer/?item=${encodeURIComponent(id)}`;
