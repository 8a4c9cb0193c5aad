interface Records {
  isKept(): Promise<boolean>;
  remove(id: string): unknown;
}

/** Whether a new record is kept. One that finds no room leaves no trace: the form that it came from shows it again. */
export async function keepsNew(records: Records, id: string): Promise<boolean> {
  const isKept = await records.isKept();
  if (!isKept) records.remove(id);
  return isKept;
}
