import { once } from 'node:events';
import { connect, type Server, type Socket } from 'node:net';
import { holdFolder } from '../app/shell/instance';

const DONE = 'done';

/**
 * One database has one service, however often Quorvel was started. Takes the data folder for this process. Where another
 * service has it, that one is asked to answer at this port too, and this one waits to take its place.
 */
export async function becomeOnlyService(
  dataFolder: string,
  port: number,
  answerAt: (port: number) => Promise<void>,
): Promise<void> {
  const onCaller = async (caller: Socket) => {
    const [wanted] = await once(caller, 'data');
    const outcome = await answerAt(Number(wanted)).then(
      () => DONE,
      (error) => String(error.code ?? error.message),
    );
    // Stays open: its end tells the other that this service has ended.
    caller.write(outcome);
  };
  let lock: Server | undefined;
  while (!lock) {
    lock = await holdFolder(
      dataFolder,
      'service',
      (caller) => void onCaller(caller).catch(() => {}),
      (address) => share(address, port),
    );
  }
}

/** Has the running service answer at the port. Fulfils with false once that service has ended. */
async function share(address: string, port: number): Promise<false> {
  const service = connect(address);
  service.on('error', () => {});
  const ended = new Promise<void>((resolve) => service.once('close', () => resolve()));
  const answered = new Promise<string>((resolve) =>
    service.once('data', (answer) => resolve(String(answer))),
  );
  service.write(String(port));
  const outcome = await Promise.race([answered, ended]);
  if (outcome) {
    if (outcome !== DONE) throw Object.assign(new Error(outcome), { code: outcome });
    console.log('Accounts are kept by the Quorvel that runs already.');
  }
  await ended;
  return false;
}
