import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { findChromium } from './chromium.js';

export const root = fileURLToPath(new URL('../..', import.meta.url));

/** A tool that npm installed with the project. */
export const bin = (name) => join(root, 'node_modules', '.bin', name);

/**
 * Runs a command in the project's folder and answers its exit code. With `quiet` its output is
 * kept back and printed only when it fails.
 */
export function run(command, args, { quiet = false, env = {} } = {}) {
  return new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd: root,
      env: { ...process.env, ...env },
      stdio: quiet ? ['ignore', 'pipe', 'pipe'] : ['ignore', 'inherit', 'inherit'],
    });
    const kept = [];
    child.stdout?.on('data', (chunk) => kept.push(chunk));
    child.stderr?.on('data', (chunk) => kept.push(chunk));
    child.on('error', (error) => {
      console.error(`Can't run ${command}: ${error.message}`);
      resolve(1);
    });
    child.on('close', (code) => {
      if (code !== 0) process.stderr.write(Buffer.concat(kept));
      resolve(code ?? 1);
    });
  });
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
  const code = await run('npm', [...how, '--no-audit', '--no-fund'], { quiet: true });
  if (code !== 0) throw new Error('The packages could not be installed: npm says why above.');
  mkdirSync(dirname(stamp), { recursive: true });
  writeFileSync(stamp, wanted);
}

const hasCjkFonts = () => {
  const list = spawnSync('fc-list', [':lang=ko', 'family'], { encoding: 'utf8' });
  // Where nobody can tell, the system is taken as complete.
  return list.status !== 0 || list.stdout.trim() !== '';
};

/**
 * Finds Chromium, or installs it by the system's package manager where that is allowed. Without fonts
 * for Chinese, Japanese and Korean those languages would show as boxes.
 */
export async function installChromium() {
  const missing = [
    ...(findChromium() ? [] : ['chromium', 'fonts-liberation']),
    ...(hasCjkFonts() ? [] : ['fonts-noto-cjk']),
  ];
  const mayInstall = process.getuid?.() === 0 && spawnSync('apt-get', ['--version']).status === 0;
  if (missing.length > 0 && mayInstall) {
    console.log(`Installing ${missing.join(', ')} …`);
    await run('apt-get', ['update'], { quiet: true });
    await run('apt-get', ['install', '-y', '--no-install-recommends', ...missing], {
      quiet: true,
      env: { DEBIAN_FRONTEND: 'noninteractive' },
    });
  }
  if (!findChromium()) {
    throw new Error('The browser tests need Chromium: install it, so that `chromium` is on PATH.');
  }
}
