// npm test: proves everything, from a fresh clone on. Each step says what it proves; a failed one
// does not hide the next, and the end lists them all.
// One step alone: npm test -- lint
// Tests of one file, or one test, with a log of what the browser is asked to do:
//   npm test -- e2e manual "the name of the test"
import { bin, capture, installChromium, installPackages, run } from './lib/steps.js';

const node = process.execPath;

const vitest = (...args) => [bin('vitest'), ['run', ...args]];

/**
 * Name, what it proves, and the command. The two rows run beside each other. Browser tests and unit
 * tests stand in one row, since each of them can use every core: side by side they time out.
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
    ['unit', 'Unit and component tests', ...vitest()],
    ['build', 'Production build', node, ['scripts/build.js', '--site']],
    ['e2e', 'What users do, in a real browser', ...vitest('--config', 'e2e/vitest.config.ts')],
  ],
  [
    ['android', 'Every page in the bundle for Android', node, ['scripts/bundle.js', 'android']],
    ['ios', 'Every page in the bundle for iOS', node, ['scripts/bundle.js', 'ios']],
  ],
];
const names = rows.flat().map(([name]) => name);

const wanted = process.argv.slice(2);
const [runner, file, test] = wanted;
const isOneFile = ['unit', 'e2e'].includes(runner) && file && !names.includes(file);
const steps = isOneFile ? [runner] : wanted;
const unknown = steps.find((name) => !names.includes(name));
if (unknown) {
  console.error(`No step "${unknown}". There are: ${names.join(', ')}`);
  process.exit(2);
}
const chosen = rows
  .map((row) => row.filter(([name]) => steps.length === 0 || steps.includes(name)))
  .filter((row) => row.length > 0);
if (isOneFile) {
  chosen[0][0][3].push(file, ...(test ? ['--testNamePattern', test] : []));
  if (test) process.env.DEBUG = 'pw:api'; // lets the browser's driver log each of its calls
}

try {
  await installPackages();
  if (chosen.flat().some(([name]) => name === 'e2e')) await installChromium();
} catch (error) {
  console.error(error.message);
  process.exit(1);
}

const failed = [];
const alone = chosen.length === 1;

/** What runs beside others shows its output when it has ended, in one piece. */
async function prove(proves, command, args) {
  const heading = `\n── ${proves}`;
  if (alone) {
    console.log(heading);
    return run(command, args);
  }
  const { code, output } = await capture(command, args);
  console.log(heading);
  process.stdout.write(output);
  return code;
}

async function proveRow(row) {
  for (const [name, proves, command, args] of row) {
    const began = Date.now();
    const code = await prove(proves, command, args);
    const seconds = ((Date.now() - began) / 1000).toFixed(1);
    console.log(code === 0 ? `   ok, ${seconds} s` : `   FAILED after ${seconds} s`);
    if (code !== 0) failed.push({ name, proves });
  }
}
if (!alone) console.log('Steps run beside each other; each tells when it is done.');
await Promise.all(chosen.map(proveRow));

if (failed.length > 0) {
  console.log('\nWhat failed (the reasons stand above, each under its own heading):');
  for (const { name, proves } of failed)
    console.log(`  ${proves}. Again alone: npm test -- ${name}`);
}
console.log(`\n${chosen.flat().length - failed.length} passed, ${failed.length} failed`);
process.exit(failed.length > 0 ? 1 : 0);
