import type { Passage } from './places';

type Phase = 'idle' | 'loading' | 'playing' | 'paused';

export interface PlayerState {
  phase: Phase;
  /** The chapter last started, also when it is over, and the verse it is at. */
  passage?: Passage;
  /** How far a recording has come. */
  time?: RecordingTime;
}

/** How far a recording has come, and how long it is, in seconds. */
interface RecordingTime {
  elapsed: number;
  duration: number;
}

export type PlayerEvent =
  | { type: 'start'; passage: Passage }
  /** The listener's wishes. */
  | { type: 'pause' | 'resume' | 'stop' }
  /** The voice can be heard, or has to wait for its recording. */
  | { type: 'sounding' | 'waiting' }
  | { type: 'verse'; v: number }
  | { type: 'time'; time: RecordingTime };

/** What each event makes of a phase. Only the listener ends a pause: a voice may still report what it did before. */
const phases: Record<Phase, Partial<Record<PlayerEvent['type'], Phase>>> = {
  idle: {},
  loading: { sounding: 'playing', pause: 'paused' },
  playing: { waiting: 'loading', pause: 'paused' },
  paused: { resume: 'playing' },
};

export function next(state: PlayerState, event: PlayerEvent): PlayerState {
  const { phase, passage } = state;
  switch (event.type) {
    case 'start':
      return { phase: 'loading', passage: event.passage };
    case 'stop':
      return { phase: 'idle', passage };
    case 'verse':
      return { ...state, passage: passage && { ...passage, v: event.v } };
    case 'time':
      return { ...state, time: event.time };
    default:
      return { ...state, phase: phases[phase][event.type] ?? phase };
  }
}
