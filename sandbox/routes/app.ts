/*
 * Answers the app's questions about the service: health, maintenance, the newest release and the
 * banners to show. The answers are put together on each request from the switches and the clock of
 * the world, so a test that changes a switch sees it in the next answer. No session is required.
 */
import type { Area } from '../area';
import { PROMOTIONS, type PromotionName } from '../pictures/promotions';

const WEEK_MS = 7 * 24 * 3_600_000;

/** What the app asks about itself: maintenance, the newest release, announcements. All of it is public. */
export const area: Area = (app, { world, sessions, switches }) => {
  for (const path of ['', '/live', '/ready', '/startup'])
    app.get(`/v1/health${path}`, () => ({ status: 'ok' }));

  app.get('/v1/app/maintenance', (request) => {
    const account = sessions.find(request);
    const { maintenance, testers } = switches;
    // Someone who is not signed in gets false here, not a refusal. Testers still see that
    // maintenance is on, next to their bypass.
    const bypass = account !== null && testers.has(account.id);
    const notice = maintenance ?? { message: null, eta: null };
    return { data: { enabled: maintenance !== null, ...notice, bypass } };
  });

  // A test can offer a newer version; otherwise the app is up to date.
  app.get('/v1/app/releases', () => {
    const versionName = (switches.flags.get('release') as string | undefined) ?? '1.0.0';
    const downloadUrl = `/v1/app/releases/android/${versionName}/download`;
    const latest = { versionName, downloadUrl, releaseNotes: 'Faster start and steadier prices.' };
    return { data: { latest, latestDownloadUrl: downloadUrl } };
  });

  app.get('/v1/app/login-popup', () => {
    const now = world.now();
    // Fixed, so that a banner does not look changed at each request. Months count from 0 here, so
    // 11 is December.
    const updatedAt = new Date(Date.UTC(2026, 11, 1)).toISOString();
    const banner = (id: number, name: PromotionName, clickUrl: string) => ({
      id,
      title: PROMOTIONS[name].title,
      body: PROMOTIONS[name].body,
      imageUrl: `/pictures/promo/${name}.svg`,
      ctaLabel: null,
      ctaUrl: null,
      clickUrl,
      updatedAt,
    });
    // "every_session" makes it come back; any other true value shows it once.
    const popupFlag = switches.flags.get('popup');
    // The countdown ends at the next whole week since the epoch, a Thursday at 00:00 UTC. At that
    // very moment it starts again with a full week, so it never stands at zero.
    const popup = {
      ...banner(900, 'friends', '/profile'),
      ctaLabel: 'Invite',
      ctaUrl: '/profile/refer',
      countdownLabel: 'Offer ends in',
      countdownEndsAt: new Date((Math.floor(now / WEEK_MS) + 1) * WEEK_MS).toISOString(),
      showFrequency: popupFlag === 'every_session' ? popupFlag : 'once',
    };
    // The banner of the evening counts down to the next first ball.
    const next = [...world.cricketMatches.values()]
      .map(({ event }) => event.startsAtMs)
      .filter((startsAtMs) => startsAtMs > now);
    // With no match ahead this is false, and spreading false adds no fields. Without the check,
    // Math.min of nothing would be Infinity, and toISOString would throw.
    const countdown = next.length > 0 && {
      countdownLabel: 'Next match in',
      countdownEndsAt: new Date(Math.min(...next)).toISOString(),
    };
    // An unset flag leaves serverTime in; only an explicit false drops the field.
    return {
      data: {
        ...(switches.flags.get('serverTime') !== false && { serverTime: new Date(now).toISOString() }),
        popup: popupFlag ? popup : null,
        homeBanners: [
          {
            ...banner(901, 't20', '/topic/cricket?eventType=cricket'),
            ...countdown,
          },
          banner(902, 'bitcoin', '/topic/bitcoin?eventType=bitcoin'),
          banner(903, 'rain', '/topic/weather?eventType=weather'),
        ],
        loginBanners: [banner(904, 'topics', '/')],
        pathBanners: [{ ...banner(905, 'test', '/'), displayPath: '/cricket' }],
        affiliateBanners: [banner(906, 'audience', '/profile')],
      },
    };
  });
};
