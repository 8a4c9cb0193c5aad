import { type ChildProcess, spawn } from 'node:child_process';

const programs: ChildProcess[] = [];
process.once('exit', () => {
  for (const program of programs) program.kill();
});

/** Starts a program whose output can be read, and which ends with the benchmark at the latest. */
export function startProgram(
  command: string,
  args: string[],
  { env = {}, errors = 'inherit' }: { env?: NodeJS.ProcessEnv; errors?: 'inherit' | 'ignore' } = {},
) {
  const program = spawn(command, args, {
    env: { ...process.env, ...env },
    stdio: ['ignore', 'pipe', errors],
  });
  programs.push(program);
  return program;
}
