/*
 * Prepares the study data of the later steps, and tells when none failed.
 */
import { LATER_STEPS } from '../study-data/steps';
import { prepareStudyData } from './study-data';

const failed = await prepareStudyData(LATER_STEPS);
if (failed.length === 0) console.log('The study data is ready.');
