/*
 * Turns raw RGBA pixels into the bytes of a PNG with a palette. Similar colours are first gathered
 * into groups and counted, the 256 most frequent groups become the palette, and the rest borrow
 * their nearest entry. Each pixel is then stored as one index, and `chunk` frames the parts in the
 * order the format demands: header, palette, transparency, pixels, end.
 */
import { crc32, deflateSync } from 'node:zlib';

/**
 * The length counts the data alone, while the checksum covers the type as well; these two fields
 * of four bytes make up the 8.
 */
function chunk(type, data) {
  const body = Buffer.concat([Buffer.from(type), data]);
  const frame = Buffer.alloc(8 + body.length);
  frame.writeUInt32BE(data.length);
  body.copy(frame, 4);
  frame.writeUInt32BE(crc32(body), 4 + body.length);
  return frame;
}

/** A PNG of at most 256 colours, a third of the size of a full one: flat drawings need no more. */
export function encodePng(pixels, width, height) {
  // Steps of 12 only decide which pixels share a group: 250 and 255 both become 252. The palette
  // uses the average of the real values, so pure white stays 255.
  const round = (value) => Math.min(255, Math.round(value / 12) * 12);
  const counts = new Map();
  const keys = [];
  for (let at = 0; at < pixels.length; at += 4) {
    const alpha = round(pixels[at + 3]);
    const key =
      alpha === 0
        ? 0
        : ((round(pixels[at]) << 24) |
            (round(pixels[at + 1]) << 16) |
            (round(pixels[at + 2]) << 8) |
            alpha) >>>
          0;
    keys.push(key);
    const known = counts.get(key) ?? { count: 0, sum: [0, 0, 0, 0] };
    known.count += 1;
    for (let part = 0; part < 4; part++) known.sum[part] += pixels[at + part];
    counts.set(key, known);
  }
  const colors = [...counts].sort((a, b) => b[1].count - a[1].count);
  const palette = colors
    .slice(0, 256)
    .map(([, { count, sum }]) => sum.map((part) => Math.round(part / count)));
  const indexOf = new Map(
    colors.map(([key, { count, sum }], rank) => {
      if (rank < palette.length) return [key, rank];
      // Squared distance to each palette colour, with a difference in alpha counting three times.
      const away = palette.map((color) =>
        color.reduce((total, part, at) => total + (part - sum[at] / count) ** 2 * (at === 3 ? 3 : 1), 0),
      );
      return [key, away.indexOf(Math.min(...away))];
    }),
  );
  // Each row starts with a filter byte, left at 0 for no filter. With a width of 4, pixel 4 opens
  // the second row and goes to byte 6.
  const rows = Buffer.alloc((width + 1) * height);
  keys.forEach((key, at) =>
    rows.writeUInt8(indexOf.get(key), Math.floor(at / width) * (width + 1) + 1 + (at % width)),
  );
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  // Eight bits per pixel and colour type 3, a palette; the zeros are compression, filter method
  // and no interlacing.
  header.set([8, 3, 0, 0, 0], 8);
  return Buffer.concat([
    Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]),
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from(palette.flatMap(([r, g, b]) => [r, g, b]))),
    chunk('tRNS', Buffer.from(palette.map(([, , , alpha]) => alpha))),
    chunk('IDAT', deflateSync(rows, { level: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}
