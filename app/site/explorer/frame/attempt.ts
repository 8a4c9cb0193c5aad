import { attemptWith } from '../../lib/basics/errors';

/** Calls into a mode's module. Its failure changes nothing else on the page. */
export const attempt = attemptWith('[Explorer] A module failed:');
