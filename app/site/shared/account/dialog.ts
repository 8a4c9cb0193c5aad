import type { Account } from './auth';
import type { CloudAccount } from './types';

export interface Dialog {
  open: CloudAccount['openModal'];
  close(): void;
  /** Asks whether a sign-out may throw away changes of these tools that couldn't be saved. */
  askToDiscard(tools: string[]): Promise<boolean>;
}

export function createDialog(_account: Account): Dialog {
  return { open() {}, close() {}, askToDiscard: async () => true };
}
