import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { nodeProgram } from './release';

/** Node.js has it since 22.15, but not on Windows. */
type Execve = (program: string, command: string[], env: NodeJS.ProcessEnv) => never;

/**
 * Runs a new version with its own Node.js in place of this process, whose Node.js is that of the version before. So its
 * one try tells whether it runs here as it will from then on.
 */
export function runVersion(folder: string): void {
  const node = join(folder, nodeProgram());
  const program = join(folder, 'main.js');
  const { execve } = process as { execve?: Execve };
  if (execve && process.platform !== 'win32') execve(node, [node, program], process.env);
  spawn(node, [program], { stdio: 'inherit' }).on('exit', (code) => process.exit(code ?? 1));
}
