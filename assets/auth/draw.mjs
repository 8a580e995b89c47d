/** Draws the backdrops of the sign-in screens: node assets/auth/draw.mjs (needs Chromium). */
import { execSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { chromium } from '@playwright/test';

const SIZE = { width: 720, height: 1560 };

/** `page` is the theme's colour behind the picture: the silk fades into it towards the bottom. */
const LOOKS = {
  light: {
    page: '#FAFBFF',
    threads: ['76, 130, 245', '169, 155, 250', '127, 182, 232'],
    opacity: 0.05,
    blend: 'multiply',
  },
  dark: {
    page: '#030A18',
    threads: ['47, 107, 255', '109, 93, 230', '28, 127, 196'],
    opacity: 0.06,
    blend: 'screen',
  },
};

/** Runs in the browser. Each sheet of silk is a few hundred threads whose waves shift a little from one to the next. */
function draw({ size: { width, height }, look }) {
  // The function is sent to the page as source text, so it can use its argument and the browser's
  // globals but not the constants above.
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const pen = canvas.getContext('2d');
  pen.fillStyle = look.page;
  pen.fillRect(0, 0, width, height);
  // Both blend modes need the opaque page colour beneath them: multiply darkens the light page,
  // screen brightens the dark one.
  pen.globalCompositeOperation = look.blend;

  // `from` and `to` are heights in pixels, `turn` is a phase in radians, and `tilt` is the drop
  // for each pixel across: -0.3 lifts a thread by 216 over the width of 720. There must be a
  // colour in `threads` for each sheet.
  const sheets = [
    { from: 130, to: 520, waves: 0.85, swing: 120, turn: 0.2, tilt: -0.3 },
    { from: 330, to: 700, waves: 0.7, swing: 150, turn: 2.4, tilt: 0.25 },
    { from: 40, to: 380, waves: 1.1, swing: 80, turn: 4.1, tilt: 0.12 },
  ];
  sheets.forEach((sheet, at) => {
    const threads = 260;
    for (let thread = 0; thread < threads; thread++) {
      const share = thread / threads;
      const fold = Math.sin(share * Math.PI * 3 + at);
      pen.beginPath();
      for (let x = -10; x <= width + 10; x += 6) {
        const along = x / width;
        const wave = Math.sin(along * Math.PI * 2 * sheet.waves + sheet.turn + share * 2.2) * sheet.swing;
        const ripple = Math.sin(along * Math.PI * 3.4 + share * 5 + at) * 26;
        const y =
          sheet.from +
          (sheet.to - sheet.from) * share * (0.55 + 0.45 * Math.sin(along * 2.6 + at)) +
          wave +
          ripple +
          sheet.tilt * x;
        // Both -10 and -4 are below zero, so the second move replaces the first and the line
        // starts at -4, still outside the picture.
        if (x < 0) pen.moveTo(x, y);
        else pen.lineTo(x, y);
      }
      // `fold` runs from -1 to 1, so the factor runs from 0.1 to 1: at 0.05 a thread has between
      // 0.005 and 0.05.
      pen.strokeStyle = `rgba(${look.threads[at]}, ${look.opacity * (0.55 + 0.45 * fold)})`;
      pen.lineWidth = 5;
      pen.stroke();
    }
  });

  // Back to plain painting, so that the fade covers the silk instead of blending with it.
  pen.globalCompositeOperation = 'source-over';
  const fade = pen.createLinearGradient(0, height * 0.35, 0, height * 0.72);
  // Adding 00 makes the same colour fully clear, which needs `page` to be a six-digit hex colour.
  fade.addColorStop(0, `${look.page}00`);
  fade.addColorStop(1, look.page);
  pen.fillStyle = fade;
  pen.fillRect(0, 0, width, height);
  return canvas.toDataURL('image/webp', 0.86);
}

const browser = await chromium.launch({
  executablePath: process.env.CHROMIUM_PATH || execSync('command -v chromium', { encoding: 'utf8' }).trim(),
});
const page = await browser.newPage();
for (const [name, look] of Object.entries(LOOKS)) {
  const picture = await page.evaluate(draw, { size: SIZE, look });
  writeFileSync(
    new URL(`auth-silk-backdrop-${name}.webp`, import.meta.url),
    Buffer.from(picture.split(',')[1], 'base64'),
  );
}
await browser.close();
