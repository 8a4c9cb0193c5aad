import { BX_DEFAULT_SECTIONS } from '../kinds';
import type { DocType } from '../types';

export interface BuilderTemplate {
  id: string;
  type: DocType;
  name: string;
  /** The line under the template's name. */
  desc: string;
  /** Whom a study is for; sermons have none. */
  audience?: string;
  doctrinal?: true;
  sections: TemplateSection[];
}

export interface TemplateSection {
  kind: string;
  title: string;
  /** A text that tells the writer what belongs into the section, and is written over. */
  notes?: string;
}

export function section(kind: string, title: string, notes?: string): TemplateSection {
  return { kind, title, ...(notes && { notes }) };
}

/** The four sections of a SOAP study, each with its note: Scripture, Observation, Application and Prayer. */
export function soap(...notes: [string, string, string, string]): TemplateSection[] {
  return BX_DEFAULT_SECTIONS('study').map(({ kind, title }, index) => section(kind, title, notes[index]));
}

export function questions(...lines: string[]): string {
  return lines.map((line) => `• ${line}`).join('\n');
}
