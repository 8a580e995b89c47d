/*
 * Keeps sign-in state in memory: codes, token pairs, PINs and remembered devices live in maps
 * inside one Sessions object and are gone with it. A destination gets a code from sendCode,
 * useCode checks it, and start then hands out an access token and a refresh token that share one
 * Session record. Later requests come in through require, which looks the access token up, and
 * refresh trades the refresh token for a new pair. Lifetimes are measured against world.now(), so
 * the world's clock decides what has run out. start asks for no proof, so its callers have to
 * check a code or a PIN first.
 */
import { createHmac, randomBytes, randomInt } from 'node:crypto';
import type { IncomingHttpHeaders } from 'node:http';
import type { Account } from './accounts';
import { REGULAR_PHONE } from './regular';
import { Refusal } from './refusal';
import type { World } from './world';

/** This number always signs in with this code, and so does the regular's. They exist in the stand-in servers only. */
export const TEST_PHONE = '+919876543210';
export const TEST_CODE = '123456';

/**
 * Decides in sendCode and in useCode alike whether the fixed code applies. The match is exact, so
 * TEST_PHONE written without its + is an ordinary destination.
 */
const isTestPhone = (destination: string) => destination === TEST_PHONE || destination === REGULAR_PHONE;

const CODE_LIFE_MS = 5 * 60_000;
const RESEND_AFTER_MS = 30_000;
const MAX_PIN_TRIES = 5;
const DEVICE_KEY_LIFE_MS = 90 * 24 * 3_600_000;

/**
 * One record sits in both token maps. It carries its access token so that end, which is given the
 * refresh token, can drop the access token too.
 */
interface Session {
  account: Account;
  accessToken: string;
  expiresAtMs: number;
}
interface Pin {
  digits: string;
  /**
   * Runs from MAX_PIN_TRIES down to 0, where 0 means locked until setPin stores a new record.
   */
  triesLeft: number;
}
export interface TokenAnswer {
  accessToken: string;
  refreshToken: string;
  expiresIn: number;
}

/** Who is signed in: one-time codes, tokens, PINs and the devices that they are remembered on. */
export class Sessions {
  /** Seconds that an access token lives. Short ones make the app refresh before every request. */
  tokenLifeSec = 900;
  /**
   * Signs the tokens. Acceptance rests on the lookup in byAccessToken, so a token from an earlier
   * instance is unknown here.
   */
  private readonly secret = randomBytes(32);
  private readonly codes = new Map<string, { code: string; sentAtMs: number }>();
  private readonly byAccessToken = new Map<string, Session>();
  private readonly byRefreshToken = new Map<string, Session>();
  /**
   * Keyed by the account object itself: a copy with the same id would count as an account without
   * a PIN.
   */
  private readonly pins = new Map<Account, Pin>();
  private readonly devices = new Map<string, { account: Account; expiresAtMs: number }>();

  constructor(
    private readonly world: World,
    private readonly deliver: (destination: string, code: string) => void,
    private readonly deliverLink: (destination: string, path: string) => void = () => {},
  ) {}

  /** The account behind a bearer token, or a refusal. */
  require(request: { headers: IncomingHttpHeaders }): Account {
    const account = this.find(request);
    if (!account) throw new Refusal(401, 'Unauthorized', { code: 'unauthorized' });
    return account;
  }

  find(request: { headers: IncomingHttpHeaders }): Account | null {
    const token = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
    return token ? this.accountOf(token) : null;
  }

  accountOf(accessToken: string): Account | null {
    const session = this.byAccessToken.get(accessToken);
    // The moment of expiry is already too late, because the comparison is strict.
    return session && session.expiresAtMs > this.world.now() ? session.account : null;
  }

  start(account: Account): TokenAnswer {
    const now = this.world.now();
    // Lookups leave expired tokens in the map, so they are swept out here, at every sign-in and
    // refresh. A Map may lose entries while it is being iterated.
    for (const [token, { expiresAtMs }] of this.byAccessToken)
      if (expiresAtMs <= now) this.byAccessToken.delete(token);
    const accessToken = this.sign(account);
    // The end is fixed now: with 900 seconds, a start at 1,000,000 ms ends at 1,900,000 ms. A
    // later change of tokenLifeSec affects new sessions only.
    const session = { account, accessToken, expiresAtMs: now + this.tokenLifeSec * 1000 };
    const refreshToken = randomBytes(32).toString('base64url');
    this.byAccessToken.set(accessToken, session);
    this.byRefreshToken.set(refreshToken, session);
    return { accessToken, refreshToken, expiresIn: this.tokenLifeSec };
  }

  /** New tokens for a refresh token, which works only once. The old access token lives on to its end. */
  refresh(refreshToken: string): TokenAnswer {
    const session = this.byRefreshToken.get(refreshToken);
    if (!session) throw new Refusal(401, 'Session expired', { code: 'session_expired' });
    this.byRefreshToken.delete(refreshToken);
    return this.start(session.account);
  }

  end(refreshToken: string) {
    const session = this.byRefreshToken.get(refreshToken);
    if (!session) return;
    this.byRefreshToken.delete(refreshToken);
    this.byAccessToken.delete(session.accessToken);
  }

  /** Lets all access tokens run out; with `all`, nobody can refresh either. */
  expire({ all = false } = {}) {
    this.byAccessToken.clear();
    if (all) this.byRefreshToken.clear();
  }

  countOf(account: Account) {
    // Counts refresh tokens, so a session whose access token has run out is still included. A
    // refresh leaves the number as it was, since one token goes and one comes.
    return [...this.byRefreshToken.values()].filter((session) => session.account === account).length;
  }

  sendCode(destination: string) {
    const now = this.world.now();
    const isTest = isTestPhone(destination);
    // A destination without an earlier code gives -Infinity and never waits. A code sent 10
    // seconds ago gives 10 + 30 - 20 in effect, that is 20,000 ms still to wait, which is reported
    // as 20 seconds.
    const wait = (this.codes.get(destination)?.sentAtMs ?? -Infinity) + RESEND_AFTER_MS - now;
    if (wait > 0 && !isTest) {
      const retryAfterSec = Math.ceil(wait / 1000);
      throw new Refusal(429, `Please wait ${retryAfterSec} seconds before asking for another code.`, {
        retryAfterSec,
      });
    }
    // randomInt gives 0 to 999,999, and the padding keeps six digits: 42 becomes 000042.
    const code = isTest ? TEST_CODE : String(randomInt(1_000_000)).padStart(6, '0');
    this.codes.set(destination, { code, sentAtMs: now });
    this.deliver(destination, code);
    return { expiresInSec: CODE_LIFE_MS / 1000, resendAfterSec: RESEND_AFTER_MS / 1000 };
  }

  /** "Mails" a way to each of these screens. Tests ask for their token as for a code, at "link" and the address. */
  sendLinks(email: string, ...screens: string[]): string {
    const code = randomBytes(18).toString('base64url');
    // The prefix keeps link tokens apart from codes sent to the same address. All the screens
    // share one token, and a new call replaces it.
    this.codes.set(`link ${email}`, { code, sentAtMs: this.world.now() });
    for (const screen of screens) this.deliverLink(email, `/n?screen=${screen}&token=${code}`);
    return code;
  }

  /** The code that was sent last, for tests that sign in with a number of their own. */
  codeFor(destination: string) {
    return this.codes.get(destination)?.code ?? null;
  }

  useCode(destination: string, code: string) {
    // Returns before the lookup, so the fixed code works without having been sent and is not used
    // up.
    if (isTestPhone(destination) && code === TEST_CODE) return;
    const sent = this.codes.get(destination);
    // A code that is exactly five minutes old still passes; one millisecond later it is refused.
    if (!sent || sent.code !== code || sent.sentAtMs + CODE_LIFE_MS < this.world.now()) {
      throw new Refusal(401, 'Invalid code', { code: 'invalid_code' });
    }
    this.codes.delete(destination);
  }

  hasPin(account: Account) {
    return this.pins.has(account);
  }

  setPin(account: Account, digits: string) {
    this.pins.set(account, { digits, triesLeft: MAX_PIN_TRIES });
  }

  checkPin(account: Account, digits: string) {
    const pin = this.pins.get(account);
    if (!pin) throw new Refusal(409, 'No PIN is set.', { code: 'pin_not_set' });
    // Tries are checked before the digits, so a locked PIN refuses the right digits as well. A
    // correct entry in time gives back the full number of tries.
    if (pin.triesLeft > 0 && pin.digits === digits) {
      pin.triesLeft = MAX_PIN_TRIES;
      return;
    }
    // From 5 tries, the fourth wrong PIN leaves 1 and answers 401; the fifth leaves 0 and answers
    // 423. Further calls stay at 0.
    pin.triesLeft = Math.max(0, pin.triesLeft - 1);
    if (pin.triesLeft === 0)
      throw new Refusal(423, 'Too many wrong PINs.', { code: 'pin_locked', attemptsLeft: 0 });
    throw new Refusal(401, 'Wrong PIN', { code: 'pin_incorrect', attemptsLeft: pin.triesLeft });
  }

  rememberDevice(account: Account) {
    const deviceKey = randomBytes(24).toString('base64url');
    this.devices.set(deviceKey, { account, expiresAtMs: this.world.now() + DEVICE_KEY_LIFE_MS });
    return { deviceKey, deviceKeyExpiresInSec: DEVICE_KEY_LIFE_MS / 1000 };
  }

  accountOfDevice(deviceKey: string): Account {
    const device = this.devices.get(deviceKey);
    // Looking a device up does not extend its 90 days. Unknown and expired keys get the same
    // refusal.
    if (device && device.expiresAtMs > this.world.now()) return device.account;
    throw new Refusal(401, 'This device is not remembered.', { code: 'pin_device_not_remembered' });
  }

  forgetDevice(deviceKey: string) {
    this.devices.delete(deviceKey);
  }

  private sign({ id, phone }: Account) {
    const part = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');
    const iat = Math.floor(this.world.now() / 1000);
    // The random jti keeps two tokens apart that one account gets within the same second. Without
    // it they would be the same string and so the same key in byAccessToken.
    const content = {
      sub: String(id),
      phone,
      iat,
      exp: iat + this.tokenLifeSec,
      jti: randomBytes(8).toString('hex'),
    };
    const text = `${part({ alg: 'HS256', typ: 'JWT' })}.${part(content)}`;
    return `${text}.${createHmac('sha256', this.secret).update(text).digest('base64url')}`;
  }
}
