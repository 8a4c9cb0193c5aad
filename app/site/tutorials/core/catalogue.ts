import { tutorial as atlas } from '../../atlas/core/tutorial';
import { tutorial as builder } from '../../builder/core/tutorial';
import { tutorial as explorer } from '../../explorer/core/tutorial';
import { tutorial as journey } from '../../journey/core/tutorial';
import { tutorial as myLibrary } from '../../my-library/core/tutorial';
import { tutorial as notebook } from '../../notebook/core/tutorial';
import { tutorial as progress } from '../../progress/core/tutorial';
import { tutorial as reader } from '../../read/core/tutorial';
import { tutorial as deepResearch } from '../../research/core/tutorial';
import { tutorial as sermon } from '../../sermon/core/tutorial';
import { tutorial as split } from '../../split/core/tutorial';
import { tutorial as strongs } from '../../strongs/core/tutorial';
import { tutorial as timeline } from '../../timeline/core/tutorial';
import { tutorial as wordstudy } from '../../wordstudy/core/tutorial';
import { apologetics } from './apologetics';
import { startHere } from './start-here';
import type { TutorialTrack } from './tracks';

/** Every tutorial, in the order of the picker. Each lies with its tool. */
export const tracks: Record<string, TutorialTrack> = {
  'getting-started': startHere,
  reader,
  builder,
  strongs,
  wordstudy,
  atlas,
  explorer,
  notebook,
  'my-library': myLibrary,
  timeline,
  split,
  sermon,
  apologetics,
  'deep-research': deepResearch,
  journey,
  progress,
};
