import type { Area } from '../area';
import { flagPicture } from '../pictures/flags';
import { sendPicture } from '../routes/pictures';

/** Pictures of flags, by the width that is wanted and the country. */
export const area: Area = (app) => {
  app.get<{ Params: { code: string } }>('/:width(^w\\d+$)/:code(^[a-z-]+).png', ({ params }, reply) =>
    sendPicture(reply, flagPicture(params.code)),
  );
};
