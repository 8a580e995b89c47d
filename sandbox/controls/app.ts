/*
 * Adds the address that starts and ends maintenance and names the accounts taken as testers, and
 * describes three flags.
 */
import type { Controls } from '../control';

export const controls: Controls = {
  help: { 'POST maintenance': '{ on, message?, eta?, testers?: [phone] }' },
  flags: {
    release: 'version that the app can be updated to',
    serverTime: 'false: neither announcements nor rounds tell the time',
    popup: 'true: an announcement is shown once; "every_session": again and again',
  },
  area(app, { world, switches }) {
    app.post<{ Body: { on: boolean; message?: string; eta?: string; testers?: string[] } }>(
      '/maintenance',
      ({ body: { on, message = null, eta = null, testers = [] } }) => {
        switches.maintenance = on ? { message, eta } : null;
        // The list is replaced, not extended: a call without testers empties it, and so does one
        // that ends maintenance. Phones without an account are skipped.
        switches.testers.clear();
        for (const phone of testers) {
          const account = world.accountOfPhone(phone);
          if (account) switches.testers.add(account.id);
        }
        return { on };
      },
    );
  },
};
