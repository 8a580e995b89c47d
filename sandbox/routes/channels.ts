/*
 * Links an account to alerts by e-mail or by a bot, and keeps the state of both channels per
 * account. Starting a channel makes it pending. An e-mail becomes linked when the token of its
 * mail comes back, the bot when the channels are read some seconds later. Linking and unlinking
 * also set the matching preference, which decides whether the channel shows as enabled.
 */
import { randomInt } from 'node:crypto';
import type { Account } from '../accounts';
import { perAccount, type Area } from '../area';
import { notFound, Refusal } from '../refusal';
import { preferencesOf } from './me';

type Name = 'email' | 'telegram';
interface Channel {
  status: 'unlinked' | 'pending' | 'linked';
  displayName: string | null;
  startedAtMs: number;
  /**
   * The token of the latest mail for e-mail, or the digits to send to the bot.
   */
  code: string;
}

const BOT = 'velun_alerts_bot';
const RESEND_AFTER_MS = 60_000;
/** So long after it was asked for, the user has sent the code to the bot. */
const BOT_ANSWERS_MS = 8000;

/**
 * Makes a new object each time, so accounts never share one. With a start of -Infinity the first
 * request for a code is not held back by the waiting time.
 */
const unlinked = (): Channel => ({ status: 'unlinked', displayName: null, startedAtMs: -Infinity, code: '' });
const channelsOf = perAccount((): Record<Name, Channel> => ({ email: unlinked(), telegram: unlinked() }));
const SWITCHES = { email: 'emailEnabled', telegram: 'telegramEnabled' } as const;

const email = { type: 'string', maxLength: 255, pattern: '^[^\\s@]+@[^\\s@]+\\.[^\\s@]{2,}$' };

/** Alerts by e-mail and by a bot. The mails lead back here with a token; "botAnswers: false" keeps the bot silent. */
export const area: Area = (app, { world, sessions, switches }) => {
  /** Who may confirm or unsubscribe with the token of a mail. */
  const mailed = new Map<string, Account>();

  // Status and preference change together here, and the delete route sets both back.
  const link = (account: Account, name: Name) => {
    channelsOf(account)[name].status = 'linked';
    preferencesOf(account)[SWITCHES[name]] = true;
  };

  app.get('/v1/me/notification-channels', (request) => {
    const account = sessions.require(request);
    const { telegram } = channelsOf(account);
    // No timer plays the bot: its answer is worked out when the channels are read. A code asked
    // for at 0 ms is still pending at 7999 and linked by a read at 8000 or later.
    const hasAnswered = world.now() >= telegram.startedAtMs + BOT_ANSWERS_MS;
    if (telegram.status === 'pending' && hasAnswered && switches.flags.get('botAnswers') !== false) {
      telegram.displayName = account.username ? `@${account.username}` : '@velun_user';
      link(account, 'telegram');
    }
    const preferences = preferencesOf(account);
    const channels = Object.entries(channelsOf(account)).map(([channel, { status, displayName }]) => {
      return { channel, status, displayName, enabled: preferences[SWITCHES[channel as Name]] };
    });
    return { data: { channels } };
  });

  app.post<{ Body: { email?: string } }>(
    '/v1/me/notification-channels/email/start',
    { schema: { body: { type: 'object', properties: { email } } } },
    (request) => {
      const account = sessions.require(request);
      // An address in the body goes before that of the account, so alerts may go somewhere else
      // than the sign-in codes.
      const sentTo = request.body.email ?? account.email;
      if (!sentTo) throw new Refusal(400, 'Enter an e-mail address.', { code: 'email_required' });
      const token = sessions.sendLinks(sentTo, 'email-confirm', 'email-unsubscribe');
      // Tokens of earlier mails stay in the map. They can still unsubscribe, but only the latest
      // one, kept as the channel's code, can confirm.
      mailed.set(token, account);
      const started = { status: 'pending', displayName: sentTo, startedAtMs: world.now(), code: token };
      Object.assign(channelsOf(account).email, started);
      return { sentTo };
    },
  );
  app.post('/v1/me/notification-channels/telegram/start', (request) => {
    const channel = channelsOf(sessions.require(request)).telegram;
    // Counts from the last start, even if the bot has been linked since. Unlinking clears that
    // time, so a new code can then be had at once.
    if (world.now() < channel.startedAtMs + RESEND_AFTER_MS) {
      throw new Refusal(429, 'Please wait a minute before you ask for another code.', { retryAfterSec: 60 });
    }
    // The upper bound is left out of the draw, so the code runs from 100000 to 999999 and has six
    // digits without padding.
    const code = String(randomInt(100_000, 1_000_000));
    Object.assign(channel, { status: 'pending', displayName: null, startedAtMs: world.now(), code });
    return { code, botUsername: BOT, url: `https://t.me/${BOT}?start=${code}`, sentTo: null };
  });
  app.delete<{ Params: { channel: string } }>('/v1/me/notification-channels/:channel', (request) => {
    const account = sessions.require(request);
    const { channel } = request.params;
    if (channel !== 'email' && channel !== 'telegram') throw notFound('Channel');
    // The fresh object also drops the code, so a mail that is still on its way can no longer
    // confirm the address.
    channelsOf(account)[channel] = unlinked();
    preferencesOf(account)[SWITCHES[channel]] = false;
    return { ok: true };
  });

  const accountOf = (token = '') => {
    const account = mailed.get(token);
    if (!account) throw new Refusal(400, 'This link is no longer valid.', { code: 'invalid_token' });
    return account;
  };
  type Followed = { Querystring: { token?: string } };
  app.get<Followed>('/v1/notification-channels/email/confirm', ({ query }) => {
    const account = accountOf(query.token);
    // An older mail must not link the address that came after it.
    if (channelsOf(account).email.code !== query.token) throw new Refusal(400, 'This link is out of date.');
    link(account, 'email');
    return { ok: true };
  });
  // Switches off the summaries only: the channel stays linked and the other alerts go on. The
  // token is not compared with the latest one, so the link in an older mail works as well.
  app.get<Followed>('/v1/notification-channels/email/unsubscribe', ({ query }) => {
    preferencesOf(accountOf(query.token)).marketingSummaries = false;
    return { ok: true };
  });
};
