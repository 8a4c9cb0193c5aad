import { afterAll, inject } from 'vitest';
import { type ServiceAddress, startTestBackend } from './testing';

declare module 'vitest' {
  export interface ProvidedContext {
    /** The hosted service that a run's test files share, each with users of its own. */
    service?: ServiceAddress;
  }
}

const shared = inject('service');
const own = shared ? undefined : await startTestBackend();
afterAll(() => own?.close());

/** The hosted service for this test file: the run's common one, or one of its own where the run has none. */
export const service = (shared ?? own) as ServiceAddress;
