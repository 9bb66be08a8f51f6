// npm test: runs all checks, even in a fresh clone. The other steps go on when one fails, and a
// list of the failed steps comes last.
// Only one step: npm test -- lint
// Only one test file or one test. For one test, all browser calls are logged:
//   npm test -- e2e manual "the name of the test"
import {
  bin,
  capture,
  installBrowsers,
  installChromium,
  installPackages,
  missingBrowsers,
  run,
} from './lib/steps.js';

const node = process.execPath;

const vitest = (...args) => [bin('vitest'), ['run', ...args]];

/**
 * All steps, each with a name, a heading and a command. The two rows run at the same time. Browser
 * tests and unit tests are in the same row, one after the other: each can use every core, so
 * together they would time out. Those in Firefox and WebKit use only two.
 */
const rows = [
  [
    ['types', 'Types of the app, as a phone sees it', bin('tsc'), ['-p', 'tsconfig.json']],
    ['types-web', 'Types of browser, services and tests', bin('tsc'), ['-p', 'tsconfig.web.json']],
    [
      'lint',
      'Lint, format and borders between the packages',
      bin('biome'),
      ['check', '--error-on-warnings'],
    ],
    ['cycles', 'No folders that import each other', node, ['scripts/importCycles.js']],
    ['build', 'Production build', node, ['scripts/build.js', '--site']],
    ['android', 'Every page in the bundle for Android', node, ['scripts/bundle.js', 'android']],
    ['ios', 'Every page in the bundle for iOS', node, ['scripts/bundle.js', 'ios']],
    [
      'browsers',
      'A trader in Firefox and in WebKit, the engine of Safari',
      ...vitest('--config', 'e2e/browsers/vitest.config.ts'),
    ],
  ],
  [
    ['unit', 'Unit and component tests', ...vitest()],
    ['e2e', 'What users do, in a real browser', ...vitest('--config', 'e2e/vitest.config.ts')],
  ],
];
const names = rows.flat().map(([name]) => name);

const args = process.argv.slice(2);
const [runner, file, test] = args;
const isOneFile = ['unit', 'e2e'].includes(runner) && file && !names.includes(file);
const steps = isOneFile ? [runner] : args;
const unknown = steps.find((name) => !names.includes(name));
if (unknown) {
  console.error(`No step "${unknown}". There are: ${names.join(', ')}`);
  process.exit(2);
}
let chosen = rows
  .map((row) => row.filter(([name]) => steps.length === 0 || steps.includes(name)))
  .filter((row) => row.length > 0);
if (isOneFile) {
  chosen[0][0][3].push(file, ...(test ? ['--testNamePattern', test] : []));
  if (test) process.env.DEBUG = 'pw:api'; // lets the browser's driver log each of its calls
}

const isChosen = (step) => chosen.flat().some(([name]) => name === step);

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
  chosen = chosen.map((row) => row.filter(([name]) => name !== 'browsers'));
}

try {
  await installPackages();
  if (isChosen('e2e')) await installChromium();
  if (isChosen('browsers')) await prepareBrowsers();
} catch (error) {
  console.error(error.message);
  process.exit(1);
}

const failed = [];
const isOneRow = chosen.length === 1;

/** Runs a step. When two rows run at the same time, shows the step's output only after its end. */
async function runStep(title, command, commandArgs) {
  const heading = `\n── ${title}`;
  if (isOneRow) {
    console.log(heading);
    return run(command, commandArgs);
  }
  const { code, output } = await capture(command, commandArgs);
  console.log(heading);
  process.stdout.write(output);
  return code;
}

async function runRow(row) {
  for (const [name, title, command, commandArgs] of row) {
    const startedAt = Date.now();
    const code = await runStep(title, command, commandArgs);
    const seconds = ((Date.now() - startedAt) / 1000).toFixed(1);
    console.log(code === 0 ? `   ok, ${seconds} s` : `   FAILED after ${seconds} s`);
    if (code !== 0) failed.push({ name, title });
  }
}
if (!isOneRow) console.log('Steps run at the same time. Each shows its output when it has ended.');
await Promise.all(chosen.map(runRow));

if (failed.length > 0) {
  console.log('\nFailed steps (their output is above, under the same headings):');
  for (const { name, title } of failed)
    console.log(`  ${title}. To repeat only this step: npm test -- ${name}`);
}
console.log(`\n${chosen.flat().length - failed.length} passed, ${failed.length} failed`);
process.exit(failed.length > 0 ? 1 : 0);
