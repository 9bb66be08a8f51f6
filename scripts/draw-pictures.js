// Converts the SVG sources in `art/` into PNG pictures, since phones can't draw SVG files:
// `art/src/images/icon/ic_help.svg` becomes `src/images/icon/ic_help.png`, `@2x` and `@3x`.
// Run it after a change in `art/`: node scripts/draw-pictures.js [part of a name]
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { launchChromium } from './lib/chromium.js';
import { installChromium } from './lib/install.js';
import { root } from './lib/run.js';

const art = join(root, 'art');
const only = process.argv[2] ?? '';

const sources = readdirSync(art, { recursive: true })
  .map(String)
  .filter((name) => name.endsWith('.svg') && name.includes(only));

await installChromium();
const browser = await launchChromium();
try {
  for (const scale of [1, 2, 3]) {
    const context = await browser.newContext({ deviceScaleFactor: scale });
    const page = await context.newPage();
    for (const source of sources) {
      const svg = readFileSync(join(art, source), 'utf8');
      const size = /width="([\d.]+)" height="([\d.]+)"/.exec(svg);
      if (!size) throw new Error(`${source} states no width and height`);
      await page.setContent(`<style>body{margin:0}svg{display:block}</style>${svg}`);
      const picture = await page.screenshot({
        omitBackground: true,
        clip: { x: 0, y: 0, width: Number(size[1]), height: Number(size[2]) },
      });
      const target = join(root, source.replace(/\.svg$/, scale === 1 ? '.png' : `@${scale}x.png`));
      mkdirSync(dirname(target), { recursive: true });
      writeFileSync(target, picture);
      if (scale === 1) console.log(relative(root, target));
    }
    await context.close();
  }
} finally {
  await browser.close();
}
