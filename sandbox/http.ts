import { existsSync } from 'node:fs';
import path from 'node:path';
import cors from '@fastify/cors';
import files from '@fastify/static';
import fastify, { type FastifyError, type FastifyInstance } from 'fastify';
import { findExports, type Area, type Site } from './area';
import { compressAnswers, compressFiles, HASHED_NAME } from './compression';
import { openControls, type Controls } from './control';
import { openSealedBodies } from './encryption';
import { isKnownOrigin } from './live';
import { Refusal } from './refusal';

const HEADERS =
  'Authorization, Content-Type, Accept, Idempotency-Key, Cache-Control, Pragma, X-Device-Install-Id, X-Velun-Enc, X-Velun-Enc-Req';
/** Addresses that are never pages of the app. */
const NO_PAGE = /^\/(v1|_control|pictures|sse|ws|_expo|assets)(\/|$)/;
const addressOf = (request: { url: string }) => request.url.split('?')[0]!;

/** Begun with this file: the browser tests' runner compiles anew, in every worker, what is only loaded later. */
const found = Promise.all([
  findExports<Area>('routes', 'area'),
  findExports<Area>('providers', 'area'),
  findExports<Controls>('controls', 'controls'),
]);

/** The HTTP side: all areas, the built web app beside them, and the same rules for every answer. */
export async function createHttp(site: Site, dist: string | undefined): Promise<FastifyInstance> {
  const app = fastify({
    forceCloseConnections: true,
    bodyLimit: 1_000_000,
    routerOptions: {
      ignoreTrailingSlash: true,
      querystringParser: (text) => Object.fromEntries(new URLSearchParams(text)),
    },
    ajv: { customOptions: { coerceTypes: false, removeAdditional: false, allErrors: true } },
  });
  await app.register(cors, {
    credentials: true,
    origin: (origin, answer) => answer(null, isKnownOrigin(origin)),
    methods: ['GET', 'HEAD', 'POST', 'PUT', 'PATCH', 'DELETE'],
    allowedHeaders: HEADERS,
    maxAge: 600,
  });

  app.addHook('onRequest', async (request, reply) => {
    const address = addressOf(request);
    if (address.startsWith('/_control')) return;
    // By it the app knows how far the phone's clock is off. Pages keep the real time: browsers store them by it.
    if (address.startsWith('/v1/')) reply.header('Date', new Date(site.world.now()).toUTCString());
    const hidesTime = site.switches.flags.get('serverTime') === false && address.startsWith('/v1/casino/');
    if (hidesTime) reply.removeHeader('Date').raw.sendDate = false;
    if (address.startsWith('/v1/')) refuseInMaintenance(site, request, address);
    await site.switches.spoil(request.method, address);
  });
  // Pictures are stored as paths and leave with the address that the client knows us by.
  app.addHook('onSend', async (request, reply, payload) => {
    const isJson = typeof payload === 'string' && String(reply.getHeader('content-type')).includes('json');
    return isJson
      ? payload.replaceAll('"/pictures/', `"${request.protocol}://${request.host}/pictures/`)
      : payload;
  });
  openSealedBodies(app);
  compressAnswers(app);
  explainErrors(app);

  const [routes, providers, controls] = await found;
  for (const area of [...routes, ...providers]) await app.register(async (scope) => area(scope, site));
  await app.register(async (scope) => openControls(scope, site, controls), { prefix: '/_control' });
  await servePages(app, dist);
  return app;
}

function refuseInMaintenance(
  { switches, sessions }: Site,
  request: Parameters<typeof sessions.find>[0] & { method: string },
  address: string,
) {
  const { maintenance, testers } = switches;
  // Signing in must work, so that testers get through; and nobody may be stuck with an order.
  const isNeeded =
    /^\/v1\/(auth\/|users\/me$|app\/maintenance$|health)/.test(address) ||
    (request.method === 'POST' && /^\/v1\/trading\/orders\/(batch-cancel|[^/]+\/cancel)$/.test(address));
  if (!maintenance || isNeeded || testers.has(sessions.find(request)?.id ?? 0)) return;
  const { message, eta } = maintenance;
  throw new Refusal(503, message ?? 'We are back soon.', { code: 'maintenance_mode', eta });
}

function explainErrors(app: FastifyInstance) {
  app.setErrorHandler<FastifyError | Refusal>((error, _request, reply) => {
    const send = (statusCode: number, message: string, fields = {}) =>
      reply.code(statusCode).send({ statusCode, message, ...fields });
    if (error instanceof Refusal) return send(error.status, error.message, error.fields);
    if (error.validation) {
      const validationErrors = error.validation.map(({ instancePath, message, params }) => {
        const { missingProperty = '' } = params as { missingProperty?: string };
        const field = instancePath.slice(1).replaceAll('/', '.');
        return { field: field || missingProperty, message: `${field} ${message}`.trim() };
      });
      const message = validationErrors.map((fault) => fault.message).join(', ');
      return send(400, message, { code: 'invalid_request', details: { validationErrors } });
    }
    const status = error.statusCode ?? 500;
    if (status < 500) return send(status, error.message);
    console.error(error);
    return send(status, 'Internal error');
  });
}

async function servePages(app: FastifyInstance, dist: string | undefined) {
  if (dist) {
    const root = path.resolve(dist);
    if (!existsSync(path.join(root, 'index.html'))) throw new Error(`No web app in ${root}: build it first.`);
    await compressFiles(root);
    await app.register(files, {
      root,
      preCompressed: true,
      cacheControl: false,
      setHeaders: (response, file) => {
        response.setHeader(
          'cache-control',
          HASHED_NAME.test(file) ? 'public, max-age=31536000, immutable' : 'no-cache',
        );
        // In a frame of somebody else's page, taps would land on buttons that the user doesn't see.
        response.setHeader('content-security-policy', "frame-ancestors 'self'");
        response.setHeader('x-frame-options', 'SAMEORIGIN');
      },
    });
  }
  app.setNotFoundHandler((request, reply) => {
    const address = addressOf(request);
    const wantsPage = request.method === 'GET' && String(request.headers.accept).includes('text/html');
    if (dist && wantsPage && !NO_PAGE.test(address)) {
      return reply.sendFile('index.html');
    }
    // Browsers ask for it on their own; an app without one is not at fault.
    if (address === '/favicon.ico') return reply.code(204).send();
    const message = `Cannot ${request.method} ${address}`;
    return reply.code(404).send({ statusCode: 404, message, code: 'not_found' });
  });
}
