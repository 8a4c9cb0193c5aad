import { asText } from '../../lib/basics/values';
import { readJson, recordIn } from '../../lib/store/storage';

/** How the session's documents stand, for the next page. */
export const TEXTS_KEY = 'qv_collab_documents_v1';

/** The session of which texts are kept on this device; empty where there is none. */
export const keptSession = () => asText(recordIn(readJson(TEXTS_KEY)).session);
