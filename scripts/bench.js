// npm run bench: prints for each benchmark our result, the reference, and their ratio.
// Our code and the reference run in turns, so that a busy machine slows both.
// One benchmark alone: npm run bench -- safeDecimal
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { installChromium, installPackages } from './lib/install.js';
import { root } from './lib/run.js';

const only = process.argv[2] ?? '';
// Leaves out what systems put into folders, such as the `.DS_Store` of macOS.
const files = readdirSync(join(root, 'bench')).filter(
  (file) => file.endsWith('.ts') && file.toLowerCase().includes(only.toLowerCase()),
);
if (files.length === 0) {
  console.error(`No benchmark has "${only}" in its name. They are in the folder bench.`);
  process.exit(2);
}

try {
  await installPackages();
  await installChromium();
} catch (error) {
  console.error(error.message);
  process.exit(1);
}
// Measure the libraries as users run them, without their checks for developers.
process.env.NODE_ENV = 'production';
const { createServer } = await import('vite');
const vite = await createServer({
  root,
  server: { middlewareMode: true, ws: false, watch: null },
  appType: 'custom',
  logLevel: 'error',
});

const print = (name, ours, reference, ratio) =>
  console.log(name.padEnd(58), ours.padStart(12), reference.padStart(12), ratio.padStart(8));

try {
  print('benchmark', 'ours', 'reference', 'ratio');
  const { run } = await vite.ssrLoadModule('/bench/benchmark.ts');
  for (const file of files) {
    // Some files have no default export: they contain only what several benchmarks share.
    const { default: benchmarks = [] } = await vite.ssrLoadModule(`/bench/${file}`);
    for (const benchmark of [benchmarks].flat()) {
      const { unit, ours, reference } = await run(benchmark);
      const figure = (value) => `${value.toFixed(value < 10 ? 2 : 0)} ${unit}`;
      print(benchmark.name, figure(ours), figure(reference), (ours / reference).toFixed(2));
    }
  }
} finally {
  await vite.close();
}
process.exit(0);
