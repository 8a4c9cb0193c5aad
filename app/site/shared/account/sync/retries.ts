import { nextRetry, type Sync, setSyncStatus } from './state';

/** Seconds between a failed save and the next attempts. */
const RETRY_DELAYS = [10, 30, 90];

/** Tries a tool again later. After the last attempt it waits in the queue for the next change or connection. */
export function scheduleRetry(sync: Sync, tool: string, attempt: () => void): void {
  const attempts = sync.retries.get(tool)?.attempts ?? 0;
  const delay = RETRY_DELAYS[attempts];
  clearRetryState(sync, tool);
  if (delay === undefined) {
    setSyncStatus(sync, { permanentFailure: true, retryIn: nextRetry(sync) });
    return;
  }

  const retry = {
    attempts: attempts + 1,
    left: delay,
    countdown: setInterval(() => {
      retry.left -= 1;
      if (retry.left > 0) setSyncStatus(sync, { retryIn: nextRetry(sync) });
    }, 1000),
    timer: setTimeout(() => {
      clearInterval(retry.countdown);
      retry.left = 0;
      setSyncStatus(sync, { retryIn: nextRetry(sync) });
      attempt();
    }, delay * 1000),
  };
  sync.retries.set(tool, retry);
  setSyncStatus(sync, { retryIn: nextRetry(sync) });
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
