import { type ExecFileException, execFile, spawn } from 'node:child_process';
import { once } from 'node:events';
import { installForTests } from './system-packages';

installForTests();

/** By their scripts, which Node.js runs on every system. Windows starts a package's command only through a shell. */
const PROGRAMS = {
  tsc: 'node_modules/typescript/bin/tsc',
  biome: 'node_modules/@biomejs/biome/bin/biome',
  vitest: 'node_modules/vitest/vitest.mjs',
};

// The checks take less time than the tests they run beside. They speak last, and only when they fail.
const checks = [run('tsc'), run('tsc', '-p', 'app/site'), run('biome', 'check', '.')];
const tests = spawn(process.execPath, [PROGRAMS.vitest, 'run', ...process.argv.slice(2)], {
  stdio: 'inherit',
});
const [code] = await once(tests, 'exit');
const faults = (await Promise.all(checks)).filter((fault) => fault !== undefined);
for (const fault of faults) console.error(fault);
process.exitCode = faults.length > 0 ? 1 : (code ?? 1);

/** Fulfils with what the command printed if it failed. */
function run(name: keyof typeof PROGRAMS, ...args: string[]): Promise<string | undefined> {
  return new Promise((resolve) => {
    execFile(process.execPath, [PROGRAMS[name], ...args], (error: ExecFileException | null, output, errors) =>
      resolve(error ? `\n${[name, ...args].join(' ')} failed:\n${output}${errors}` : undefined),
    );
  });
}
