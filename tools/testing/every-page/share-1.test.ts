/*
 * Runs the cases that `testShare` deals to share 1.
 */
import { testShare } from './measure';

testShare(1);
