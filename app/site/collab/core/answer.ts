import { asText } from '../../lib/basics/values';
import { isRecord } from '../../lib/store/storage';

interface Answer {
  data: unknown;
  error: { message: string } | null;
  /** 0 where the service wasn't reached. */
  status: number;
}

/** What the service has answered. Fails with a message for the user where it refused, or wasn't reached. */
export async function answerOf<Data>(request: PromiseLike<Answer>): Promise<Data> {
  const { data, error, status } = await request;
  if (error && !status) {
    throw new Error("The session can't be reached. Check your connection and try again.");
  }
  if (error) throw Object.assign(new Error(error.message), error);
  if (isRecord(data) && data.error) throw new Error(asText(data.message) || asText(data.error));
  return data as Data;
}
