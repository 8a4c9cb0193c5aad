import { whileInSession } from '../collab/core/hook';
import { joinReader } from '../collab/reader/hook';

// Only on the reader's page, which has what this adds to.
if (location.pathname.includes('/read')) whileInSession(joinReader);
