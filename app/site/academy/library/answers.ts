/** The answer of every operation that asks the service: none ever rejects. */
export interface LibraryResult<T> {
  /** Null also where the service had nothing to give. */
  data: T | null;
  error: LibraryError | null;
}

/** An error of ours, whose message is a code like "no_kelderhall", or the service's own as it came. */
export interface LibraryError {
  message: string;
}

/** Does the work and gives what it found; whatever it throws is the answer's error. */
export async function answerOf<T>(work: () => Promise<T | null>): Promise<LibraryResult<T>> {
  try {
    return { data: (await work()) ?? null, error: null };
  } catch (failure) {
    return { data: null, error: asError(failure) };
  }
}

function asError(failure: unknown): LibraryError {
  if (!failure) return new Error('unknown_error');
  if (failure instanceof Error) return failure;
  const { message } = failure as Partial<LibraryError>;
  return message ? (failure as LibraryError) : new Error(String(failure));
}

/** What an operation can't go without: `need(id, 'missing_item_id')`. */
export function need<T>(value: T, code: string): NonNullable<T> {
  if (!value) throw new Error(code);
  return value;
}
