/*
 * Publishes the session on window, unless one is already there.
 */
import { session } from './session/session';

window.CostudySession ??= session;
