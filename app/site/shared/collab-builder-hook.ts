/*
 * Hands joinBuilder to whileInSession on loading, and exports nothing itself.
 */
import { joinBuilder } from '../collab/builder/hook';
import { whileInSession } from '../collab/core/hook';

whileInSession(joinBuilder);
