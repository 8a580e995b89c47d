/*
 * Signs users in by a one-time code or by device and PIN, and lets them link a second contact or
 * replace a PIN. The routes check what was sent and find the account; codes, tokens, PINs and
 * devices are kept by `sessions`, accounts by `world`. The calls to sessions that check something
 * have their results ignored, so they can stop a request only by throwing, and they therefore
 * stand before any change. Phone and e-mail share one set of routes, made in a loop.
 */
import type { Account } from '../accounts';
import type { Area } from '../area';
import { joinBy } from '../invites';
import { Refusal } from '../refusal';

const text = { type: 'string', minLength: 1, maxLength: 255 };
/**
 * A plus sign and 8 to 15 digits, the first of them not 0.
 */
const phone = { type: 'string', pattern: '^\\+[1-9]\\d{7,14}$' };
const email = { type: 'string', maxLength: 255, pattern: '^[^\\s@]+@[^\\s@]+\\.[^\\s@]{2,}$' };
const code = { type: 'string', pattern: '^\\d{4,8}$' };
const pin = { type: 'string', pattern: '^\\d{4}$' };
/** A body that must hold these fields; device facts and the like may come beside them. */
const body = (required: Record<string, object>, optional: Record<string, object> = {}) => ({
  schema: {
    body: { type: 'object', required: Object.keys(required), properties: { ...required, ...optional } },
  },
});

type Contact = 'phone' | 'email';

/** Signing in: one-time codes, tokens, the PIN, and linking a second contact. */
export const area: Area = (app, { world, sessions, switches }) => {
  const ownerOf = (kind: Contact, contact: string) =>
    world.accounts.find((account) => account[kind] === contact);
  // A contact without an owner counts as the account's own, so a free contact and one the account
  // already has both pass. Any other owner means a 409.
  const mustBeFree = (kind: Contact, contact: string, account: Account) => {
    if ((ownerOf(kind, contact) ?? account) === account) return;
    throw new Refusal(409, `This ${kind} belongs to another account.`, { code: 'contact_taken' });
  };

  // Finds the account of a contact or opens one, so signing in and signing up are the same
  // request. Callers must have used the one-time code first, as nothing is checked here.
  const signIn = (
    kind: Contact,
    contact: string,
    codes: { referralCode?: string; affiliateCode?: string },
  ) => {
    const known = ownerOf(kind, contact);
    if (known) return sessions.start(known);
    const account = world.openAccount({ [kind]: contact });
    // Only an answer that made an account tells what became of the codes.
    const join = (code: string | undefined) => (code ? joinBy(world, account, code) : null);
    // The affiliate code goes first, and the referral code is tried only when that gave nothing.
    // At most one of the two flags below is true, even if both codes were sent.
    const program = join(codes.affiliateCode) ?? join(codes.referralCode);
    return {
      ...sessions.start(account),
      referralApplied: program === 'referral',
      affiliateApplied: program === 'affiliate',
    };
  };

  // Gives each kind its four routes. The kind is also the name of the body field and of the
  // account field it fills.
  for (const [kind, format] of [
    ['phone', phone],
    ['email', email],
  ] as const) {
    app.post<{ Body: Record<string, string> }>(
      `/v1/auth/${kind}/send`,
      body({ [kind]: format }),
      ({ body: sent }) => sessions.sendCode(sent[kind]!),
    );
    app.post<{ Body: Record<string, string> }>(
      `/v1/auth/${kind}/verify`,
      body({ [kind]: format, code }, { referralCode: text, affiliateCode: text }),
      ({ body: sent }) => {
        // Before signIn, so that a code that is refused opens no account.
        sessions.useCode(sent[kind]!, sent.code!);
        return signIn(kind, sent[kind]!, sent);
      },
    );
    app.post<{ Body: Record<string, string> }>(
      `/v1/auth/${kind}/link/send`,
      body({ [kind]: format }),
      (request) => {
        const account = sessions.require(request);
        const contact = request.body[kind]!;
        // Asked before sending, so that no code goes out for a contact that cannot be linked.
        mustBeFree(kind, contact, account);
        return sessions.sendCode(contact);
      },
    );
    app.post<{ Body: Record<string, string> }>(
      `/v1/auth/${kind}/link/verify`,
      body({ [kind]: format, code }),
      (request) => {
        const account = sessions.require(request);
        const contact = request.body[kind]!;
        sessions.useCode(contact, request.body.code!);
        // Asked again, because another account may have taken the contact between the sending and
        // this request.
        mustBeFree(kind, contact, account);
        account[kind] = contact;
        return { ok: true };
      },
    );
  }

  app.post<{ Body: { refreshToken: string } }>('/v1/auth/refresh', body({ refreshToken: text }), (request) =>
    sessions.refresh(request.body.refreshToken),
  );
  app.post<{ Body: { refreshToken?: string } | null }>('/v1/auth/sign-out', (request) => {
    // Signing out works without a body or a token too; there is then no session to end, and the
    // answer is the same.
    if (request.body?.refreshToken) sessions.end(request.body.refreshToken);
    return { ok: true };
  });
  // profileOf is declared further down. That works because the handler first runs on a request,
  // after this function has finished.
  app.get('/v1/users/me', (request) => profileOf(sessions.require(request)));

  const profileOf = (account: Account) => ({
    id: String(account.id),
    applicationId: 'velun',
    applicationClientId: 'velun-mobile',
    email: account.email,
    phone: account.phone,
    phoneE164: account.phone,
    emailVerified: account.email !== null,
    emailLinkRequired: !account.email && switches.flags.get('emailLink') === true,
    status: 'active',
    activeSessionCount: sessions.countOf(account),
    sessionsPreview: [],
    roles: ['user'],
  });

  // Shared by the signed-in route and the one that knows only the device. The answer shows the
  // first character and the domain: a name of "asha" before the @ becomes "a•••". The dots are
  // always three, so the length stays hidden too.
  const sendResetCode = (account: Account) => {
    if (!account.email)
      throw new Refusal(409, 'There is no e-mail address to send a code to.', { code: 'pin_reset_no_email' });
    sessions.sendCode(account.email);
    return { destination: account.email.replace(/(?<=^.).*(?=@)/, '•••') }; // anyone at the phone may ask
  };
  // The code is used up before the PIN changes, so a refused code leaves the old PIN in place.
  const useResetCode = (account: Account, sent: { code: string; newPin: string }) => {
    sessions.useCode(account.email ?? '', sent.code);
    sessions.setPin(account, sent.newPin);
  };

  app.get('/v1/auth/pin/status', (request) => ({ pinSet: sessions.hasPin(sessions.require(request)) }));
  app.post<{ Body: { pin: string } }>('/v1/auth/pin/set', body({ pin }), (request) => {
    const account = sessions.require(request);
    // This route sets a first PIN only. Replacing one needs the current PIN or a mailed code.
    if (sessions.hasPin(account))
      throw new Refusal(409, 'A PIN is set already.', { code: 'pin_already_set' });
    sessions.setPin(account, request.body.pin);
    return sessions.rememberDevice(account);
  });
  app.post<{ Body: { pin: string } }>('/v1/auth/pin/device/remember', body({ pin }), (request) => {
    const account = sessions.require(request);
    sessions.checkPin(account, request.body.pin);
    return sessions.rememberDevice(account);
  });
  app.post<{ Body: { currentPin: string; newPin: string } }>(
    '/v1/auth/pin/change',
    body({ currentPin: pin, newPin: pin }),
    (request) => {
      const account = sessions.require(request);
      // Has to pass before the new PIN is stored, or knowing the old one would not matter.
      sessions.checkPin(account, request.body.currentPin);
      sessions.setPin(account, request.body.newPin);
      return { ok: true };
    },
  );
  app.post('/v1/auth/pin/forgot/send', (request) => sendResetCode(sessions.require(request)));
  app.post<{ Body: { code: string; newPin: string } }>(
    '/v1/auth/pin/forgot/verify',
    body({ code, newPin: pin }),
    (request) => {
      const account = sessions.require(request);
      useResetCode(account, request.body);
      // The user is signed in already, so the answer remembers the device and starts no new
      // session.
      return sessions.rememberDevice(account);
    },
  );

  // From here on the device itself is what the user signs in with.
  app.post<{ Body: { deviceKey: string; pin: string } }>(
    '/v1/auth/pin/login',
    body({ deviceKey: text, pin }),
    (request) => {
      // The device key alone tells whose PIN is checked, so no session is needed to get here.
      const account = sessions.accountOfDevice(request.body.deviceKey);
      sessions.checkPin(account, request.body.pin);
      return sessions.start(account);
    },
  );
  app.post<{ Body: { deviceKey: string } }>('/v1/auth/pin/reset/send', body({ deviceKey: text }), (request) =>
    sendResetCode(sessions.accountOfDevice(request.body.deviceKey)),
  );
  app.post<{ Body: { deviceKey: string; code: string; newPin: string } }>(
    '/v1/auth/pin/reset/verify',
    body({ deviceKey: text, code, newPin: pin }),
    (request) => {
      const account = sessions.accountOfDevice(request.body.deviceKey);
      useResetCode(account, request.body);
      // Unlike the signed-in route for a forgotten PIN, this one starts a session, since the
      // caller came with a device key and a code only.
      return sessions.start(account);
    },
  );
  app.post<{ Body: { deviceKey: string } }>(
    '/v1/auth/pin/device/forget',
    body({ deviceKey: text }),
    (request) => {
      // Takes the key alone, so a device can be forgotten after its user has signed out.
      sessions.forgetDevice(request.body.deviceKey);
      return { ok: true };
    },
  );
};
