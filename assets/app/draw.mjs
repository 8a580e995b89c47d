/** Draws the picture of the update prompt and the phone's notification icon: node assets/app/draw.mjs (needs Chromium). */
import { execSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { chromium } from '@playwright/test';

/**
 * Used twice in the picture: as the green stroke, and with "V238 H108 Z" added, which drops to 238
 * and runs back to x 108 to shade the area below. So it has to stay an open path that starts at x
 * 108.
 */
const RISING_LINE = 'M108 226 L144 190 L172 208 L216 152';

/** A phone that takes in a new version. Its colours hold on white and on the dark sheet. */
const UPDATE = `
<svg xmlns="http://www.w3.org/2000/svg" width="640" height="520" viewBox="0 0 400 325">
  <defs>
    <linearGradient id="body" x1="0" y1="0" x2="1" y2="1">
      <stop offset="0" stop-color="#3E74FF"/><stop offset="1" stop-color="#1041C7"/>
    </linearGradient>
    <linearGradient id="screen" x1="0" y1="0" x2="0" y2="1">
      <stop offset="0" stop-color="#FFFFFF"/><stop offset="1" stop-color="#E4ECFF"/>
    </linearGradient>
    <radialGradient id="halo">
      <stop offset="0" stop-color="#3E74FF" stop-opacity=".26"/>
      <stop offset=".72" stop-color="#3E74FF" stop-opacity=".1"/>
      <stop offset="1" stop-color="#3E74FF" stop-opacity="0"/>
    </radialGradient>
  </defs>
  <circle cx="200" cy="162" r="160" fill="url(#halo)"/>
  <ellipse cx="196" cy="305" rx="104" ry="9" fill="#0B2F94" opacity=".16"/>
  <g fill="#3E74FF">
    <circle cx="62" cy="120" r="6" opacity=".45"/><circle cx="338" cy="84" r="8" opacity=".35"/>
    <circle cx="66" cy="228" r="4" opacity=".6"/><circle cx="330" cy="238" r="4" opacity=".4"/>
    <path d="M318 138 v18 M309 147 h18" stroke="#3E74FF" stroke-width="4" stroke-linecap="round" opacity=".5"/>
  </g>
  <g transform="rotate(-5 162 168)">
    <rect x="82" y="30" width="160" height="270" rx="28" fill="url(#body)"/>
    <rect x="92" y="40" width="140" height="250" rx="20" fill="url(#screen)"/>
    <rect x="138" y="50" width="48" height="8" rx="4" fill="#0B2F94" opacity=".85"/>
    <rect x="108" y="80" width="66" height="10" rx="5" fill="#1652F0"/>
    <rect x="108" y="100" width="108" height="8" rx="4" fill="#C4D5FB"/>
    <rect x="108" y="116" width="84" height="8" rx="4" fill="#C4D5FB"/>
    <path d="${RISING_LINE} V238 H108 Z" fill="#30A159" opacity=".14"/>
    <path d="${RISING_LINE}" fill="none" stroke="#30A159" stroke-width="6" stroke-linecap="round" stroke-linejoin="round"/>
    <rect x="108" y="250" width="50" height="22" rx="8" fill="#30A159"/>
    <rect x="166" y="250" width="50" height="22" rx="8" fill="#E23939"/>
  </g>
  <g transform="translate(262 212)">
    <circle r="56" fill="#FFFFFF"/>
    <circle r="48" fill="#D2E0FD"/>
    <circle r="48" fill="none" stroke="#1652F0" stroke-width="9" stroke-linecap="round"
      stroke-dasharray="226 302" transform="rotate(-90)"/>
    <path d="M0 -21 V15 M-15 2 L0 17 L15 2" fill="none" stroke="#1041C7" stroke-width="9"
      stroke-linecap="round" stroke-linejoin="round"/>
  </g>
</svg>`;

/** The logo's two mountains. The phone keeps only where it is opaque, and colours that itself. */
const NOTIFICATION = `
<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="8 10 84 84" fill="#FFFFFF">
  <path d="M40 22 70 82H14Z" opacity=".55"/><path d="M60 38 86 82H32Z"/>
</svg>`;

/**
 * CHROMIUM_PATH wins where it is set and not empty. Otherwise the shell prints the path with a
 * line break, which trim takes off; if it finds none, execSync throws before a picture is written.
 */
const browser = await chromium.launch({
  executablePath: process.env.CHROMIUM_PATH || execSync('command -v chromium', { encoding: 'utf8' }).trim(),
});
const page = await browser.newPage();

async function write(name, type, svg) {
  // The callback runs in the browser and cannot see this module's variables, so the drawing and
  // the type go in as an argument and the picture comes back as text.
  const picture = await page.evaluate(
    async ({ svg, type }) => {
      const image = new Image();
      // Without the encoding, the # of the first colour would end the data and start a fragment.
      image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
      // Until this resolves the picture may have no size and nothing to draw.
      await image.decode();
      // The size is the svg's own width and height, not its viewBox: 400 by 325 units become 640
      // by 520 pixels, a scale of 1.6.
      const canvas = Object.assign(document.createElement('canvas'), {
        width: image.width,
        height: image.height,
      });
      canvas.getContext('2d').drawImage(image, 0, 0);
      // The quality counts for WebP; PNG is lossless and ignores it.
      return canvas.toDataURL(type, 0.82);
    },
    { svg, type },
  );
  // The bytes follow the comma of the data URL. The name is resolved against this module, so the
  // working folder does not matter.
  writeFileSync(new URL(name, import.meta.url), Buffer.from(picture.split(',')[1], 'base64'));
}

await write('illustration-app-update.webp', 'image/webp', UPDATE);
await write('notification-icon.png', 'image/png', NOTIFICATION);
await browser.close();
