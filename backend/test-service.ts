import { afterAll } from 'vitest';
import { startTestBackend } from './testing';

/** The hosted service of this test file, empty but for what its tests put there. */
export const service = await startTestBackend();
afterAll(service.close);
