/** Writes the pictures of `art.mjs` beside it: node assets/games/draw.mjs (needs Chromium). */
import { execSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { encodePng } from '../png.mjs';
import { ART } from './art.mjs';

/** Three times the tile. */
const [WIDTH, HEIGHT] = [360, 480];

/**
 * The shell's answer ends with a line break, which would spoil the path without `trim`. If no such
 * command exists, `execSync` throws and nothing is written.
 */
const browser = await chromium.launch({ executablePath: execSync('command -v chromium').toString().trim() });
const page = await browser.newPage();
for (const [file, drawing] of Object.entries(ART)) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" viewBox="0 0 300 400">${drawing}</svg>`;
  // This function runs inside the page, where the variables of this module don't exist, so what it
  // needs is handed over as an argument. It returns a plain array of numbers: a finished WebP
  // file, or raw pixels for `encodePng`, 360 × 480 × 4 = 691,200 of them.
  const bytes = await page.evaluate(
    async ({ source, width, height, isWebp }) => {
      const picture = new Image();
      picture.src = `data:image/svg+xml,${encodeURIComponent(source)}`;
      // Without this wait the picture might not be loaded yet, and an empty canvas would be saved.
      await picture.decode();
      const canvas = new OffscreenCanvas(width, height);
      const pen = canvas.getContext('2d');
      pen.drawImage(picture, 0, 0, width, height);
      if (!isWebp) return [...pen.getImageData(0, 0, width, height).data];
      const blob = await canvas.convertToBlob({ type: 'image/webp', quality: 0.86 });
      return [...new Uint8Array(await blob.arrayBuffer())];
    },
    { source: svg, width: WIDTH, height: HEIGHT, isWebp: file.endsWith('.webp') },
  );
  writeFileSync(
    new URL(file, import.meta.url),
    file.endsWith('.webp') ? Buffer.from(bytes) : encodePng(bytes, WIDTH, HEIGHT),
  );
}
await browser.close();
