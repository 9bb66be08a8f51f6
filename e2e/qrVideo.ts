import qrcode from 'qrcode-generator';

const WIDTH = 640;
const HEIGHT = 480;
/** The width of the white border around a QR code, in squares of the code. */
const MARGIN = 4;
const BLACK = 16;
const WHITE = 235;

/**
 * Creates a video (Y4M) with a single frame, which shows a QR code. Chromium can play it in place
 * of a camera.
 */
export function drawQrVideo(text: string): Buffer {
  const code = qrcode(0, 'M');
  code.addData(text);
  code.make();
  const modulesWithMargin = code.getModuleCount() + 2 * MARGIN;
  const side = Math.floor(HEIGHT / modulesWithMargin);
  const brightness = Buffer.alloc(WIDTH * HEIGHT, WHITE);
  for (let row = 0; row < code.getModuleCount(); row += 1) {
    for (let column = 0; column < code.getModuleCount(); column += 1) {
      if (!code.isDark(row, column)) continue;
      const left = (column + MARGIN) * side;
      for (let line = 0; line < side; line += 1) {
        const start = ((row + MARGIN) * side + line) * WIDTH + left;
        brightness.fill(BLACK, start, start + side);
      }
    }
  }
  const colour = Buffer.alloc((WIDTH * HEIGHT) / 2, 128);
  const header = `YUV4MPEG2 W${WIDTH} H${HEIGHT} F10:1 Ip A1:1 C420jpeg\nFRAME\n`;
  return Buffer.concat([Buffer.from(header), brightness, colour]);
}
