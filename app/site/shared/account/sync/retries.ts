import { type Sync, setSyncStatus } from './state';

/** Seconds between a failed save and the next attempts. */
const RETRY_DELAYS = [10, 30, 90];

/** Tries a tool again later. After the last attempt it waits in the queue for the next change or connection. */
export function scheduleRetry(sync: Sync, tool: string, attempt: () => void): void {
  const attempts = sync.retries.get(tool)?.attempts ?? 0;
  const delay = RETRY_DELAYS[attempts];
  clearRetryState(sync, tool);
  if (delay === undefined) {
    setSyncStatus(sync, { permanentFailure: true, retryIn: null });
    return;
  }

  let left = delay;
  setSyncStatus(sync, { retryIn: left });
  const countdown = setInterval(() => {
    left -= 1;
    if (left > 0) setSyncStatus(sync, { retryIn: left });
  }, 1000);
  const timer = setTimeout(() => {
    clearInterval(countdown);
    setSyncStatus(sync, { retryIn: null });
    attempt();
  }, delay * 1000);
  sync.retries.set(tool, { attempts: attempts + 1, timer, countdown });
}

export function clearRetryState(sync: Sync, tool: string): void {
  const retry = sync.retries.get(tool);
  clearTimeout(retry?.timer);
  clearInterval(retry?.countdown);
  sync.retries.delete(tool);
}

export function clearAllRetryState(sync: Sync): void {
  for (const tool of [...sync.retries.keys()]) clearRetryState(sync, tool);
}
