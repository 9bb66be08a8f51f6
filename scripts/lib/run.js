import { spawn } from 'node:child_process';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('../..', import.meta.url));

/** Runs a command in the project's folder, shows its output, and returns its exit code. */
export function run(command, args, { env = {}, stdio = 'inherit', onStart = () => {} } = {}) {
  return new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd: root,
      env: { ...process.env, ...env },
      stdio: ['ignore', stdio, stdio],
    });
    onStart(child);
    child.on('error', (error) => {
      console.error(`Can't run ${command}: ${error.message}`);
      resolve(1);
    });
    child.on('close', (code) => resolve(code ?? 1));
  });
}

/** Runs a command and returns its output together with its exit code. */
export async function capture(command, args, { env = {} } = {}) {
  const chunks = [];
  const collect = (chunk) => chunks.push(chunk);
  const code = await run(command, args, {
    env: process.stdout.isTTY ? { FORCE_COLOR: '1', ...env } : env,
    stdio: 'pipe',
    onStart({ stdout, stderr }) {
      stdout.on('data', collect);
      stderr.on('data', collect);
    },
  });
  return { code, output: Buffer.concat(chunks) };
}
