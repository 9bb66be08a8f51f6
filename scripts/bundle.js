// Builds the JavaScript bundle for one platform and compiles it with Hermes, the phone's engine.
// The bundle for tests, in which each page is opened: node scripts/bundle.js android
// The optimised bundle for users, in dist/phones:    node scripts/bundle.js android --release
import { rmSync, statSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { loadTypeScript } from './lib/loadTypeScript.js';
import { root, run } from './lib/run.js';

const require = createRequire(import.meta.url);
const platform = process.argv[2];
if (platform !== 'android' && platform !== 'ios') {
  console.error('Say which platform: node scripts/bundle.js android (or ios)');
  process.exit(2);
}

const isRelease = process.argv.includes('--release');

const folder = join(root, isRelease ? 'dist/phones' : '.cache/bundles', platform);
rmSync(folder, { recursive: true, force: true });
const bundle = join(folder, 'app.js');

const settings = await require('metro').loadConfig({ config: join(root, 'metro.config.cjs') });
// Print nothing of Metro's greeting and progress, which would hide the errors below. An error of
// Metro ends this script.
const config = { ...settings, reporter: { update() {} } };
// Also copies the pictures to where React Native looks for them, and lists them for Android's build,
// which would remove them as unused.
await require('@react-native/community-cli-plugin').unstable_buildBundleWithConfig(
  {
    entryFile: isRelease ? 'index.native.js' : 'phone/app.ts',
    platform,
    dev: false,
    minify: false,
    bundleOutput: bundle,
    sourcemapOutput: `${bundle}.map`,
    assetsDest: folder,
  },
  config,
);

const compilers = { linux: 'linux64-bin', darwin: 'osx-bin', win32: 'win64-bin' };
const compiler = join(
  root,
  'node_modules/hermes-compiler/hermesc',
  compilers[process.platform] ?? 'linux64-bin',
  process.platform === 'win32' ? 'hermesc.exe' : 'hermesc',
);
const compile = (...options) =>
  run(compiler, ['-w', '-emit-binary', ...options, '-out', `${bundle}.hbc`, bundle]);

if (isRelease) process.exit(await compile('-O', '-output-source-map'));

const [compilerExitCode, { pages, report }] = await Promise.all([
  compile('-O0'),
  loadTypeScript('phone/checkPages.ts').then(({ checkPages }) =>
    checkPages(platform, bundle, root),
  ),
]);
if (compilerExitCode !== 0)
  console.error('Hermes does not accept the bundle: it names the line above.');
if (report) console.error(`\nPages that fail on a phone:\n\n${report}\n`);
if (compilerExitCode !== 0 || report) process.exit(1);
const size = (statSync(bundle).size / 1e6).toFixed(1);
console.log(`${platform}: ${size} MB, accepted by Hermes; ${pages} pages open, signed out and in`);
process.exit(0);
