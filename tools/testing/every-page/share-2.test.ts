/*
 * Runs the cases that `testShare` deals to share 2.
 */
import { testShare } from './measure';

testShare(2);
