/*
 * Runs the cases that `testShare` deals to share 7, the last.
 */
import { testShare } from './measure';

testShare(7);
