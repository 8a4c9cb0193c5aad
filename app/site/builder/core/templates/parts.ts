import { BX_DEFAULT_SECTIONS } from '../kinds';
import type { DocType } from '../types';

export interface BuilderTemplate {
  id: string;
  type: DocType;
  name: string;
  /** One line, under the name. */
  desc: string;
  /** Studies only. */
  audience?: string;
  doctrinal?: true;
  sections: TemplateSection[];
}

export interface TemplateSection {
  kind: string;
  title: string;
  /** Tells the writer what belongs here, and is written over. */
  notes?: string;
}

export function section(kind: string, title: string, notes?: string): TemplateSection {
  return { kind, title, ...(notes && { notes }) };
}

/** Scripture, Observation, Application and Prayer, each with its note. */
export function soap(...notes: [string, string, string, string]): TemplateSection[] {
  return BX_DEFAULT_SECTIONS('study').map(({ kind, title }, index) => section(kind, title, notes[index]));
}

export function questions(...lines: string[]): string {
  return lines.map((line) => `• ${line}`).join('\n');
}
