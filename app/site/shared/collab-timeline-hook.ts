/*
 * Hands joinTimeline to whileInSession as soon as the module runs.
 */
import { whileInSession } from '../collab/core/hook';
import { joinTimeline } from '../collab/tools/timeline';

whileInSession(joinTimeline);
