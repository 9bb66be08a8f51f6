// Records the tutorial clips of the app from the scenes in `art/clips/`, in real time.
// Run it after a change there: node scripts/draw-clips.js [name of a clip]
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { launchChromium } from './lib/chromium.js';
import { installChromium } from './lib/install.js';
import { root } from './lib/run.js';

const scenes = readFileSync(join(root, 'art/clips/scenes.js'), 'base64');
const clips = { bot_guide: 14, copy_traders_bots: 12, api_binance: 12 };
const only = process.argv[2];

await installChromium();
const browser = await launchChromium();
try {
  const page = await browser.newPage();
  for (const [name, seconds] of Object.entries(clips)) {
    if (only && only !== name) continue;
    const video = await page.evaluate(record, { scenes, name, seconds });
    writeFileSync(join(root, 'src/video', `${name}.mp4`), Buffer.from(video, 'base64'));
    console.log(`src/video/${name}.mp4`);
  }
} finally {
  await browser.close();
}

/** Runs in the page: draws the clip on a canvas and returns its recording as Base64. */
async function record({ scenes, name, seconds }) {
  const drawings = await import(`data:text/javascript;base64,${scenes}`);
  const canvas = Object.assign(document.createElement('canvas'), { width: 540, height: 960 });
  const context = canvas.getContext('2d');
  const recorder = new MediaRecorder(canvas.captureStream(30), {
    mimeType: 'video/mp4;codecs=avc1.42E01E',
    videoBitsPerSecond: 350_000,
  });
  const parts = [];
  recorder.ondataavailable = ({ data }) => parts.push(data);

  const start = performance.now();
  const draw = () => {
    const t = Math.min(1, (performance.now() - start) / (seconds * 1000));
    context.fillStyle = '#14171F';
    context.fillRect(0, 0, canvas.width, canvas.height);
    drawings[name](context, t);
    if (t < 1) requestAnimationFrame(draw);
    else recorder.stop();
  };
  recorder.start();
  draw();
  await new Promise((resolve) => {
    recorder.onstop = resolve;
  });

  const bytes = new Uint8Array(await new Blob(parts).arrayBuffer());
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
}
