import type { Database } from '../database/database';
import type { Change } from './visible-changes';

/** Everybody waits while rights are asked for these. */
const MOST_AT_ONCE = 200;
/** Of one session, so that a busy one leaves the others their turns. */
const MOST_OF_A_SESSION = 50;

/** What is known of a change until its turn: its place in the table is its id. */
interface Waiting {
  id: number;
  session: string | null;
  /** Names the row where the change only says how that is now. Then a later one makes it superfluous. */
  row: string | null;
}

/** The changes that nobody has been told yet. Each session's have their own turns, however many another one makes. */
export class WaitingChanges {
  private readonly sessions = new Map<string | null, Map<string | number, number>>();
  private lastRead = 0;

  constructor(private readonly database: Database) {}

  /** The next ones in their order, and none once all are told. */
  async take(): Promise<Change[]> {
    const { rows } = await this.database.asService(async (sql) => {
      const { rows: news } = await sql.query<Waiting>(
        // As text, because what people have pasted may be no JSON that PostgreSQL can take apart.
        `select id, substring(row from '"session_id":"?([^",}]+)') as session,
           case when type = 'UPDATE' then table_name || substring(row from '^{"id":"?([^",}]+)') end as row
         from realtime.changes, lateral (select coalesce(record, old_record)::text as row) as changed
         where id > $1 order by id`,
        [this.lastRead],
      );
      const superfluous = news.flatMap((change) => this.add(change) ?? []);
      await sql.query('delete from realtime.changes where id = any ($1)', [superfluous]);
      return sql.query<Change>(
        `with told as (delete from realtime.changes where id = any ($1) returning *)
         select * from told order by id`,
        [this.next()],
      );
    });
    return rows;
  }

  /** Gives the id of the change whose place this one takes. */
  private add({ id, session, row }: Waiting): number | undefined {
    this.lastRead = id;
    const changes = this.sessions.get(session) ?? new Map<string | number, number>();
    this.sessions.set(session, changes);
    const name = row ?? id;
    const former = changes.get(name);
    changes.delete(name);
    changes.set(name, id);
    return former;
  }

  private next(): number[] {
    const ids: number[] = [];
    for (const [session, changes] of [...this.sessions]) {
      if (ids.length >= MOST_AT_ONCE) break;
      for (const [name, id] of [...changes].slice(0, MOST_OF_A_SESSION)) {
        ids.push(id);
        changes.delete(name);
      }
      // Whose turn it was is the last of the next round.
      this.sessions.delete(session);
      if (changes.size > 0) this.sessions.set(session, changes);
    }
    return ids;
  }
}
