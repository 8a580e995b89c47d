import type { FastifyReply } from 'fastify';
import type { Area } from '../area';
import { banner, topicIcon, topicOf } from '../pictures/banners';
import { crest } from '../pictures/crests';
import { face } from '../pictures/faces';
import { promotion } from '../pictures/promotions';

export const sendPicture = (reply: FastifyReply, picture: string) =>
  reply.header('cache-control', 'public, max-age=86400').type('image/svg+xml').send(picture);

const DRAW = new Map<string, (name: string) => string>(
  Object.entries({
    /** "MI-004BA0": the letters that stand for a team or a competition, and its colour. */
    badge(name: string) {
      const [, letters = '?', color = '475569'] = /^(.*?)-([0-9A-Fa-f]{6})$/.exec(name) ?? [];
      return crest(letters, `#${color}`);
    },
    face,
    banner,
    topic: (name: string) => topicIcon(topicOf(name)),
    promo: promotion,
  }),
);

/** Pictures drawn when they are asked for, so that nothing has to be shipped or fetched from elsewhere. */
export const area: Area = (app) => {
  app.get<{ Params: { kind: string; file: string } }>('/pictures/:kind/:file', ({ params }, reply) => {
    const draw = DRAW.get(params.kind);
    return draw ? sendPicture(reply, draw(params.file.replace(/\.svg$/, ''))) : reply.callNotFound();
  });
};
