import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { findChromium } from './chromium.js';

export const root = fileURLToPath(new URL('../..', import.meta.url));

/** A tool that npm installed with the project. */
export const bin = (name) => join(root, 'node_modules', '.bin', name);

/** Runs a command in the project's folder, its output on the screen, and answers its exit code. */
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

/** Runs a command and keeps its output back. */
export async function capture(command, args, { env = {} } = {}) {
  const kept = [];
  const keep = (chunk) => kept.push(chunk);
  const code = await run(command, args, {
    env: process.stdout.isTTY ? { FORCE_COLOR: '1', ...env } : env,
    stdio: 'pipe',
    onStart({ stdout, stderr }) {
      stdout.on('data', keep);
      stderr.on('data', keep);
    },
  });
  return { code, output: Buffer.concat(kept) };
}

/** Runs a command whose output only matters when it fails. */
async function runQuietly(command, args, options) {
  const { code, output } = await capture(command, args, options);
  if (code !== 0) process.stderr.write(output);
  return code;
}

/** Installs the packages when they are missing or the lock file has changed since. */
export async function installPackages() {
  const lock = createHash('sha256').update(readFileSync(join(root, 'package-lock.json')));
  const wanted = lock.digest('hex');
  const stamp = join(root, 'node_modules', '.kestrelvane-lock');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === wanted) return;

  console.log('Installing packages …');
  // Over an older installation only the changes: `ci` would take the packages away from whatever
  // runs beside this.
  const how = existsSync(join(root, 'node_modules')) ? ['install', '--no-save'] : ['ci'];
  const code = await runQuietly('npm', [...how, '--no-audit', '--no-fund']);
  if (code !== 0) throw new Error('The packages could not be installed: npm says why above.');
  mkdirSync(dirname(stamp), { recursive: true });
  writeFileSync(stamp, wanted);
}

const hasCjkFonts = () => {
  const list = spawnSync('fc-list', [':lang=ko', 'family'], { encoding: 'utf8' });
  // Where nobody can tell, the system is taken as complete.
  return list.status !== 0 || list.stdout.trim() !== '';
};

const aptInstall = (packages) => {
  console.log(`Installing ${packages.join(', ')} …`);
  return runQuietly('apt-get', ['install', '-y', '--no-install-recommends', ...packages], {
    env: { DEBIAN_FRONTEND: 'noninteractive' },
  });
};

/**
 * Finds Chromium, or installs it by the system's package manager where that is allowed. Without fonts
 * for Chinese, Japanese and Korean those languages would show as boxes.
 */
export async function installChromium() {
  const hasChromium = findChromium() !== undefined;
  const fonts = [
    ...(hasChromium ? [] : ['fonts-liberation']),
    ...(hasCjkFonts() ? [] : ['fonts-noto-cjk']),
  ];
  const mayInstall = process.getuid?.() === 0 && spawnSync('apt-get', ['--version']).status === 0;
  if (mayInstall && (!hasChromium || fonts.length > 0)) {
    await runQuietly('apt-get', ['update']);
    const code = await aptInstall(hasChromium ? fonts : ['chromium-headless-shell', ...fonts]);
    // Not every system offers the shell by itself.
    if (code !== 0 && !hasChromium) await aptInstall(['chromium', ...fonts]);
  }
  if (!findChromium()) {
    throw new Error('The browser tests need Chromium: install it, so that `chromium` is on PATH.');
  }
}
