// Makes the phone's JavaScript bundle of one platform and lets Hermes, the phone's engine, read it.
// node scripts/bundle.js android
import { spawnSync } from 'node:child_process';
import { mkdirSync, statSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { root } from './lib/steps.js';

const require = createRequire(import.meta.url);
const platform = process.argv[2];
if (platform !== 'android' && platform !== 'ios') {
  console.error('Say which platform: node scripts/bundle.js android (or ios)');
  process.exit(2);
}

const folder = join(root, '.cache', 'bundles');
mkdirSync(folder, { recursive: true });
const bundle = join(folder, `${platform}.js`);

const Metro = require('metro');
const settings = await Metro.loadConfig({ config: join(root, 'metro.config.cjs') });
// Metro's greeting and progress would bury what failed; an error ends the build by itself.
const config = { ...settings, reporter: { update() {} } };
await Metro.runBuild(config, {
  entry: 'index.native.js',
  platform,
  dev: false,
  minify: false,
  out: bundle,
});

const compilers = { linux: 'linux64-bin', darwin: 'osx-bin', win32: 'win64-bin' };
const compiler = join(
  root,
  'node_modules/hermes-compiler/hermesc',
  compilers[process.platform] ?? 'linux64-bin',
  process.platform === 'win32' ? 'hermesc.exe' : 'hermesc',
);
const checked = spawnSync(
  compiler,
  ['-w', '-emit-binary', '-O0', '-out', `${bundle}.hbc`, bundle],
  { stdio: ['ignore', 'inherit', 'inherit'] },
);
if (checked.status !== 0) {
  console.error('Hermes does not accept the bundle: it names the line above.');
  process.exit(1);
}
console.log(`${platform}: ${(statSync(bundle).size / 1e6).toFixed(1)} MB, accepted by Hermes`);
process.exit(0);
