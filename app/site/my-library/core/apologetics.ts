import { asText } from '../../lib/basics/values';
import { parseList } from '../../lib/store/records';
import { isRecord, recordIn } from '../../lib/store/storage';

/** An entry of the apologetics trainer's library. All else in it is the trainer's own, and unchecked. */
export interface TrainerItem {
  id: string;
  /** Empty where it names none; it then counts as a note. */
  type: string;
  [member: string]: unknown;
}

const TYPES = new Map<string, [label: string, panel?: string]>([
  ['session', ['Debate Session', 'ai-debate']],
  ['cross_exam', ['Cross-Exam', 'cross-exam']],
  ['case', ['Scripture Case', 'case-builder']],
  ['note', ['CAT Note', 'notebook']],
  ['mastery', ['Mastery Result', 'mastery']],
  ['analysis', ['Argument Analysis', 'argument-lab']],
  ['briefing', ['AIO Briefing', 'ai-debate']],
  ['custom_path', ['Custom Path']],
  ['badge', ['Badge']],
  ['camp_progress', ['Camp Progress']],
  ['debate_pack', ['Debate Pack']],
]);

/** The library is a list, a record with a list, or a map. */
export function asTrainerEntries(found: unknown): TrainerItem[] {
  const entries = isRecord(found) ? (Array.isArray(found.items) ? found.items : Object.values(found)) : found;
  return parseList(entries, (item) =>
    asText(item.id) ? { ...item, id: asText(item.id), type: asText(item.type) } : undefined,
  );
}

/** The trainer keeps its own books among the user's entries. */
export const isUsersEntry = ({ type }: TrainerItem) => type !== 'path_progress';

export function trainerLabel(type: string): string | undefined {
  return TYPES.get(type)?.[0];
}

/** A panel of the trainer, with a parameter where that has a value. */
export function trainerAddress(panel: string, parameter?: string, value?: unknown): string {
  const query = asText(value) && `?${parameter}=${encodeURIComponent(asText(value))}`;
  return `/apologetics/#/${panel}${query}`;
}

export function trainerLink({ id, type, content }: TrainerItem): string {
  const { campId, ref } = recordIn(content);
  switch (type) {
    case 'custom_path':
      return trainerAddress('debate-paths', 'pathId', id);
    case 'badge':
      return trainerAddress('camps', 'badgeId', id);
    case 'camp_progress':
      return trainerAddress('camps', 'campId', campId);
    case 'debate_pack':
      return trainerAddress('passage-panel', 'ref', ref);
    default:
      return trainerAddress(TYPES.get(type)?.[1] ?? 'library', 'openId', id);
  }
}
