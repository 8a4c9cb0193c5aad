/*
 * Finds a server's request rate by running parallel loops over one keep-alive agent until a shared
 * deadline, then dividing the answers by the time really taken.
 */
import { Agent, get } from 'node:http';

const connections = 16;
const seconds = 1;

/** How many requests a second a server answers, each with the whole file, over connections that stay open. */
export async function requestsPerSecond(address: string): Promise<number> {
  const agent = new Agent({ keepAlive: true, maxSockets: connections });
  const start = performance.now();
  const end = start + seconds * 1000;
  let answered = 0;
  const user = async () => {
    while (performance.now() < end) {
      await request(address, agent);
      answered++;
    }
  };
  await Promise.all(Array.from({ length: connections }, user));
  // Requests under way at the deadline still finish, so 8,000 answers in 1.25 seconds give 6,400 a
  // second.
  const elapsed = (performance.now() - start) / 1000;
  agent.destroy();
  return answered / elapsed;
}

function request(address: string, agent: Agent): Promise<void> {
  return new Promise((resolve, reject) => {
    get(address, { agent }, (response) => {
      // Any status but 200 makes the whole measurement fail, so quick error replies can't raise
      // the rate.
      if (response.statusCode !== 200) reject(new Error(`${address} answered ${response.statusCode}.`));
      response.resume().on('end', resolve).on('error', reject);
    }).on('error', reject);
  });
}
