// npm test: proves everything, from a fresh clone on. Each step says what it proves; a failed one
// does not hide the next, and the end lists them all.
// One step alone: npm test -- lint
import { bin, installChromium, installPackages, run } from './lib/steps.js';

const node = process.execPath;

/** Name, what it proves, and how. */
const steps = [
  ['types', 'Types of the app, as a phone sees it', () => run(bin('tsc'), ['-p', 'tsconfig.json'])],
  [
    'types-web',
    'Types of browser, services and tests',
    () => run(bin('tsc'), ['-p', 'tsconfig.web.json']),
  ],
  [
    'lint',
    'Lint, format and borders between the packages',
    () => run(bin('biome'), ['check', '--error-on-warnings']),
  ],
  ['rooms', 'No folders that import each other', () => run(node, ['scripts/rooms.js'])],
  ['unit', 'Unit and component tests', () => run(bin('vitest'), ['run'])],
  ['build', 'Production build', () => run(node, ['scripts/build.js', '--site'])],
  [
    'android',
    'Every page in the bundle for Android',
    () => run(node, ['scripts/bundle.js', 'android']),
  ],
  ['ios', 'Every page in the bundle for iOS', () => run(node, ['scripts/bundle.js', 'ios'])],
  [
    'e2e',
    'What users do, in a real browser',
    () => run(bin('vitest'), ['run', '--config', 'e2e/vitest.config.ts']),
  ],
];

const wanted = process.argv.slice(2);
const unknown = wanted.filter((name) => !steps.some(([step]) => step === name));
if (unknown.length > 0) {
  console.error(`No step "${unknown[0]}". There are: ${steps.map(([name]) => name).join(', ')}`);
  process.exit(2);
}
const chosen = steps.filter(([name]) => wanted.length === 0 || wanted.includes(name));

try {
  await installPackages();
  if (chosen.some(([name]) => name === 'e2e')) await installChromium();
} catch (error) {
  console.error(error.message);
  process.exit(1);
}

const failed = [];
for (const [name, proves, prove] of chosen) {
  console.log(`\n── ${proves}`);
  const began = Date.now();
  const code = await prove();
  const seconds = ((Date.now() - began) / 1000).toFixed(1);
  console.log(code === 0 ? `   ok, ${seconds} s` : `   FAILED after ${seconds} s`);
  if (code !== 0) failed.push({ name, proves });
}

if (failed.length > 0) {
  console.log('\nWhat failed (the reasons stand above, each under its own heading):');
  for (const { name, proves } of failed)
    console.log(`  ${proves}. Again alone: npm test -- ${name}`);
}
console.log(`\n${chosen.length - failed.length} passed, ${failed.length} failed`);
process.exit(failed.length > 0 ? 1 : 0);
