import { readJson, recordIn } from '../../../lib/store/storage';

/** The tools of which something waits to be sent, in whichever window it was changed, each with the time of that. */
export const OFFLINE_QUEUE_KEY = 'zan_offline_queue_v1';

export const isAnyQueued = () => Object.keys(recordIn(readJson(OFFLINE_QUEUE_KEY))).length > 0;
