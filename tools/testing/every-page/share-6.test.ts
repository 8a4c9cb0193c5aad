/*
 * Runs the cases that `testShare` deals to share 6.
 */
import { testShare } from './measure';

testShare(6);
