// npm test: runs all checks, even in a fresh clone. The other steps go on when one fails, and a
// list of the failed steps comes last.
// Only one step: npm test -- lint
// Only one test file or one test. For one test, all browser calls are logged, and a picture of the
// page is saved if it fails:
//   npm test -- e2e manual "part of the test's name"
import { takeFlakyTests } from './lib/flakyTests.js';
import {
  installBrowsers,
  installChromium,
  installPackages,
  missingBrowsers,
} from './lib/install.js';
import { capture, run } from './lib/run.js';

const tsc = 'node_modules/typescript/bin/tsc';
const biome = 'node_modules/@biomejs/biome/bin/biome';
const vitest = 'node_modules/vitest/vitest.mjs';
const reporters = ['--reporter', 'default', '--reporter', 'scripts/lib/flakyTests.js'];

/**
 * All steps. Each command is a script for Node, since Windows can't start the links in
 * `node_modules/.bin`. The two rows run at the same time. Browser tests and unit tests are in the
 * same row, one after the other: each can use every core, so together they would time out. Those in
 * Firefox and WebKit use only two.
 */
const rows = [
  [
    {
      name: 'types',
      title: 'Types of the app, as a phone sees it',
      command: tsc,
      args: ['-p', 'tsconfig.json'],
    },
    {
      name: 'types-web',
      title: 'Types of browser, services and tests',
      command: tsc,
      args: ['-p', 'tsconfig.web.json'],
    },
    {
      name: 'lint',
      title: 'Lint, format and borders between the packages',
      command: biome,
      args: ['check', '--error-on-warnings'],
    },
    {
      name: 'cycles',
      title: 'No folders that import each other',
      command: 'scripts/importCycles.js',
      args: [],
    },
    {
      name: 'build',
      title: 'Production build',
      command: 'scripts/build.js',
      args: ['--check'],
    },
    {
      name: 'android',
      title: 'Every page in the bundle for Android',
      command: 'scripts/bundle.js',
      args: ['android'],
    },
    {
      name: 'ios',
      title: 'Every page in the bundle for iOS',
      command: 'scripts/bundle.js',
      args: ['ios'],
    },
    {
      name: 'browsers',
      title: 'A trader in Firefox and in WebKit, the engine of Safari',
      command: vitest,
      args: ['run', '--config', 'e2e/browsers/vitest.config.ts', ...reporters],
    },
  ],
  [
    {
      name: 'unit',
      title: 'Unit and component tests',
      command: vitest,
      args: ['run', ...reporters],
    },
    {
      name: 'e2e',
      title: 'What users do, in a real browser',
      command: vitest,
      args: ['run', '--config', 'e2e/vitest.config.ts', ...reporters],
    },
  ],
];
const names = rows.flat().map(({ name }) => name);

const input = process.argv.slice(2);
const [runner, file, test] = input;
const isOneFile = ['unit', 'e2e'].includes(runner) && file && !names.includes(file);
const steps = isOneFile ? [runner] : input;
const unknown = steps.find((name) => !names.includes(name));
if (unknown) {
  console.error(`No step "${unknown}". There are: ${names.join(', ')}`);
  process.exit(2);
}
let chosen = rows
  .map((row) => row.filter(({ name }) => steps.length === 0 || steps.includes(name)))
  .filter((row) => row.length > 0);

/** Vitest's arguments for one file, or for one test of it. */
function chooseTests() {
  if (!test) return [file];
  // Lets the browser's driver log each of its calls, and the test save a picture if it fails.
  process.env.DEBUG = 'pw:api';
  // Vitest reads the name as a regular expression.
  const name = test.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
  return [file, '--testNamePattern', name, '--reporter', 'scripts/lib/failWithoutTests.js'];
}
if (isOneFile) {
  const [[step]] = chosen;
  step.args.push(...chooseTests());
}

const isChosen = (step) => chosen.flat().some(({ name }) => name === step);

/**
 * Installs Firefox and WebKit only in CI, since developers needn't wait for two more browsers. If
 * they are missing, a run of all steps leaves their test out.
 */
async function prepareBrowsers() {
  if (process.env.CI) await installBrowsers();
  const missing = missingBrowsers().join(', ');
  if (!missing) return;
  if (process.env.CI || steps.includes('browsers')) {
    throw new Error(`The test in Firefox and WebKit needs these Debian packages: ${missing}`);
  }
  console.log(`Leaves out the test in Firefox and WebKit, which needs ${missing}.`);
  chosen = chosen.map((row) => row.filter(({ name }) => name !== 'browsers'));
}

try {
  await installPackages();
  if (isChosen('e2e')) await installChromium();
  if (isChosen('browsers')) await prepareBrowsers();
} catch (error) {
  console.error(error.message);
  process.exit(1);
}

// Forget the tests of a run that was interrupted.
takeFlakyTests();
const failed = [];
const isOneRow = chosen.length === 1;

/** Runs a step. When two rows run at the same time, shows the step's output only after its end. */
async function runStep({ title, command, args }) {
  const heading = `\n── ${title}`;
  if (isOneRow) {
    console.log(heading);
    return run(process.execPath, [command, ...args]);
  }
  const { code, output } = await capture(process.execPath, [command, ...args]);
  console.log(heading);
  process.stdout.write(output);
  return code;
}

async function runRow(row) {
  for (const step of row) {
    const startedAt = Date.now();
    const code = await runStep(step);
    const seconds = ((Date.now() - startedAt) / 1000).toFixed(1);
    console.log(code === 0 ? `   ok, ${seconds} s` : `   FAILED after ${seconds} s`);
    if (code !== 0) failed.push(step);
  }
}
if (!isOneRow) console.log('Steps run at the same time. Each shows its output when it has ended.');
await Promise.all(chosen.map(runRow));

const flakyTests = takeFlakyTests();
if (flakyTests.length > 0) {
  console.log('\nPassed only when repeated, which a busy machine can cause:');
  for (const test of flakyTests) console.log(`  ${test}`);
}
if (failed.length > 0) {
  console.log('\nFailed steps (their output is above, under the same headings):');
  for (const { name, title } of failed)
    console.log(`  ${title}. To repeat only this step: npm test -- ${name}`);
}
console.log(`\n${chosen.flat().length - failed.length} passed, ${failed.length} failed`);
// Don't call `process.exit`, which would cut off long output that a pipe hasn't taken yet.
process.exitCode = failed.length > 0 ? 1 : 0;
