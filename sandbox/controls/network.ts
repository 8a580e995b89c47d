/*
 * Makes the network misbehave on request. Spoiled answers are kept in the switches, while channel
 * faults and cut connections go straight to the live object. The help also shows the public key
 * for builds that seal their payloads.
 */
import type { Controls } from '../control';
import { PAYLOAD_PUBLIC_KEY } from '../encryption';
import type { Fault } from '../live';
import type { SpoiledAnswer } from '../switches';

export const controls: Controls = {
  help: {
    'POST answers':
      '{ path, method?, delayMs?, status?, message?, times? } makes answers late or fail; [] takes all back',
    'POST sockets/drop': 'cuts every live connection',
    'POST channels/{name}':
      '{ fault: "down" | "mute" | null } for "market", "catalog" or "user": refuses, or stays open and says nothing',
    'payload encryption': `for builds with EXPO_PUBLIC_PAYLOAD_ENC_KEY=${PAYLOAD_PUBLIC_KEY}`,
  },
  flags: { userEvents: 'false: the user channel stays silent' },
  area(app, { live, switches }) {
    app.post<{ Body: SpoiledAnswer | SpoiledAnswer[] }>('/answers', ({ body }) => {
      // An array replaces the whole list, which is how [] clears it; a single object is added to
      // the end.
      switches.spoiled = Array.isArray(body) ? body : [...switches.spoiled, body];
      return switches.spoiled;
    });
    app.post<{ Params: { name: string }; Body: { fault: Fault | null } }>(
      '/channels/:name',
      ({ params, body }) => {
        live.setFault(params.name, body.fault);
        return body;
      },
    );
    app.post('/sockets/drop', () => {
      live.drop();
      return { ok: true };
    });
  },
};
