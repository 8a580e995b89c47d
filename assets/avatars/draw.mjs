/** Writes the pictures of `people.mjs` to `premade/`: node assets/avatars/draw.mjs (needs Chromium). */
import { execSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { encodePng } from '../png.mjs';
import { drawPerson, ROLES } from './people.mjs';

const SIZE = 240;

/** The third grandparent has a second hyphen in its id; stored profiles name it so. */
const idOf = (role, number) =>
  `${role}${number === 2 && role.startsWith('grand') ? '--' : '-'}${number + 1}-o`;

const browser = await chromium.launch({ executablePath: execSync('command -v chromium').toString().trim() });
const page = await browser.newPage();
for (const role of Object.keys(ROLES)) {
  for (const number of [0, 1, 2]) {
    const pixels = await page.evaluate(
      async ([svg, size]) => {
        const picture = new Image();
        picture.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
        await picture.decode();
        const canvas = new OffscreenCanvas(size, size).getContext('2d');
        canvas.drawImage(picture, 0, 0, size, size);
        return [...canvas.getImageData(0, 0, size, size).data];
      },
      [drawPerson(role, number), SIZE],
    );
    writeFileSync(
      new URL(`premade/${idOf(role, number)}.png`, import.meta.url),
      encodePng(pixels, SIZE, SIZE),
    );
  }
}
await browser.close();
