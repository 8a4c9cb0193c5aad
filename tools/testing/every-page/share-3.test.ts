/*
 * Runs the cases that `testShare` deals to share 3.
 */
import { testShare } from './measure';

testShare(3);
