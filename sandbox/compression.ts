import { readdir, readFile, rename, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { FastifyInstance } from 'fastify';

/** Files that get a new name whenever their content changes. */
export const HASHED_NAME = /[.-][0-9a-f]{32}\.\w+/;
const SHRINKS = /\.(js|css|json|svg|ttf)$/;
/** Smaller answers fit into one packet anyway. */
const WORTH_IT = 1400;
/** Nearly as small as it gets, in a fraction of the time. */
const QUALITY = { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } };

/** Puts a compressed copy beside each file whose content never changes, once: the next start finds it there. */
export async function compressFiles(folder: string) {
  const files = new Set(await readdir(folder, { recursive: true }));
  const isDue = (file: string) => HASHED_NAME.test(file) && SHRINKS.test(file) && !files.has(`${file}.br`);
  await Promise.all([...files].filter(isDue).map((file) => compress(path.join(folder, file))));
}

async function compress(file: string) {
  const small = await promisify(brotliCompress)(await readFile(file), QUALITY);
  // Another server may be doing the same, and a third one reading.
  const draft = `${file}.${process.pid}`;
  await writeFile(draft, small);
  await rename(draft, `${file}.br`);
}

/** Answers leave compressed for whoever can read that. */
export function compressAnswers(app: FastifyInstance) {
  app.addHook('onSend', async (request, reply, payload) => {
    if (typeof payload !== 'string' || payload.length < WORTH_IT) return payload;
    if (!String(request.headers['accept-encoding']).includes('gzip')) return payload;
    reply.header('content-encoding', 'gzip').header('vary', 'Origin, Accept-Encoding');
    reply.removeHeader('content-length');
    return promisify(gzip)(payload);
  });
}
