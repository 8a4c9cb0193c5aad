import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

export interface Mail {
  to: string;
  subject: string;
  text: string;
}

/** On this machine nobody carries mails away: each becomes a file, and a line says where it lies. */
export class Outbox {
  private count = 0;

  constructor(
    private readonly folder: string,
    private readonly log: (line: string) => void,
  ) {}

  send({ to, subject, text }: Mail): void {
    mkdirSync(this.folder, { recursive: true, mode: 0o700 });
    const time = new Date().toISOString().replace(/[:.]/g, '-');
    const path = join(this.folder, `${time}-${++this.count}.txt`);
    writeFileSync(path, `To: ${to}\nSubject: ${subject}\n\n${text}\n`, { mode: 0o600 });
    this.log(`A mail for ${to}, "${subject}", is in ${path}`);
  }
}
