/*
 * Builds the application with the study data of the first steps.
 */
import { FIRST_STEPS } from '../study-data/steps';
import { build } from './build';

await build({ studyData: FIRST_STEPS });
