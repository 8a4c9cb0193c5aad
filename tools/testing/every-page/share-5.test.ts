/*
 * Runs the cases that `testShare` deals to share 5.
 */
import { testShare } from './measure';

testShare(5);
