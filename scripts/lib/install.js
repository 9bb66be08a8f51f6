import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { findProgram } from './findProgram.js';
import { capture, root, run } from './run.js';

/** Runs a command and shows its output only when it fails. */
async function runQuietly(command, args, options) {
  const { code, output } = await capture(command, args, options);
  if (code !== 0) process.stderr.write(output);
  return code;
}

/**
 * Runs npm, if possible the one that has started this process: Windows can't start `npm` directly.
 * Other package managers set the same variable to a program of their own.
 */
function npm(...args) {
  const { npm_execpath: script = '' } = process.env;
  return script.endsWith('npm-cli.js')
    ? runQuietly(process.execPath, [script, ...args])
    : runQuietly('npm', args);
}

/** Installs the packages when they are missing or the lock file has changed since. */
export async function installPackages() {
  const lock = createHash('sha256').update(readFileSync(join(root, 'package-lock.json')));
  const lockHash = lock.digest('hex');
  const installedHashFile = join(root, 'node_modules', '.kestrelvane-lock');
  if (existsSync(installedHashFile) && readFileSync(installedHashFile, 'utf8') === lockHash) return;

  console.log('Installing packages …');
  // Update an existing installation with `install`: `ci` deletes all packages first, which would
  // break other processes that use them.
  const command = existsSync(join(root, 'node_modules')) ? ['install', '--no-save'] : ['ci'];
  const code = await npm(...command, '--no-audit', '--no-fund');
  if (code !== 0) throw new Error('The packages could not be installed: npm says why above.');
  mkdirSync(dirname(installedHashFile), { recursive: true });
  writeFileSync(installedHashFile, lockHash);
}

/**
 * Returns the full path of Chromium, or undefined when it isn't on PATH: the driver then starts the
 * one that `installChromium` has downloaded. Prefers the headless shell: it has no window and so
 * needs a third less processor time.
 */
export const findChromium = () =>
  findProgram(
    'chromium-headless-shell',
    'chromium',
    'chromium-browser',
    'google-chrome',
    'google-chrome-stable',
  );

const hasCjkFonts = () => {
  const list = spawnSync('fc-list', [':lang=ko', 'family'], { encoding: 'utf8' });
  // Assume that the fonts are installed when there is no `fc-list` to check them.
  return list.status !== 0 || list.stdout.trim() !== '';
};

const aptInstall = (packages) => {
  console.log(`Installing ${packages.join(', ')} …`);
  return runQuietly('apt-get', ['install', '-y', '--no-install-recommends', ...packages], {
    env: { DEBIAN_FRONTEND: 'noninteractive' },
  });
};

const mayInstall = () =>
  process.getuid?.() === 0 && spawnSync('apt-get', ['--version']).status === 0;

/** Downloads Chromium for this user, unless that was done before. Its driver finds it by itself. */
const downloadChromium = () =>
  run(process.execPath, [
    'node_modules/playwright-core/cli.js',
    'install',
    '--only-shell',
    'chromium',
  ]);

/**
 * Finds Chromium, or installs it with `apt-get` where that is allowed, or downloads it. With
 * `apt-get`, also installs fonts for Chinese, Japanese and Korean, whose characters would show as
 * boxes.
 */
export async function installChromium() {
  const hasChromium = findChromium() !== undefined;
  const fonts = [
    ...(hasChromium ? [] : ['fonts-liberation']),
    ...(hasCjkFonts() ? [] : ['fonts-noto-cjk']),
  ];
  if ((!hasChromium || fonts.length > 0) && mayInstall()) {
    await runQuietly('apt-get', ['update']);
    const code = await aptInstall(hasChromium ? fonts : ['chromium-headless-shell', ...fonts]);
    // Install the full browser on systems that have no separate package for the headless shell.
    if (code !== 0 && !hasChromium) await aptInstall(['chromium', ...fonts]);
  }
  if (!findChromium() && (await downloadChromium()) !== 0) {
    throw new Error('Chromium could not be downloaded. Install it, so that `chromium` is on PATH.');
  }
}

/** Returns the Debian packages that the test in Firefox and WebKit needs and that are missing. */
export const missingBrowsers = () =>
  [
    ['firefox-esr', 'firefox-esr', 'firefox'],
    ['webkit2gtk-driver', 'WebKitWebDriver'],
    ['xvfb', 'Xvfb'],
  ]
    .filter(([, ...programs]) => !findProgram(...programs))
    .map(([name]) => name);

/** Installs Firefox and WebKit with `apt-get` where that is allowed. */
export async function installBrowsers() {
  const missing = missingBrowsers();
  if (missing.length === 0 || !mayInstall()) return;
  await runQuietly('apt-get', ['update']);
  await aptInstall(missing);
}
