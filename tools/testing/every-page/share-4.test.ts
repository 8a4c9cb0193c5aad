/*
 * Runs the cases that `testShare` deals to share 4.
 */
import { testShare } from './measure';

testShare(4);
