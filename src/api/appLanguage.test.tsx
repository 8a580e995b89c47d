/*
 * Runs the language provider and a small page against the real store and a fake server, to check
 * that phone and server end up in one language. Each test starts signed out in English, installs
 * its server's answers, signs in where needed and presses a language. Fake time then lets requests
 * and effects finish before the screen, the store or the recorded requests are compared. The store
 * outlives each test, so the hooks reset the language and sign out.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useTranslation } from 'react-i18next';
import { Text } from 'react-native';

import { OFFLINE, serve, tokenAnswer, tokens, type FakeAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { setLocale } from '@/core/store/preferences';
import { StoreProviders } from '@/core/store/StoreProviders';

import { I18nProvider, useSetLocale } from './appLanguage';
import { useMePreferences } from './useMePreferences';

const onError = jest.fn();

/**
 * One line of text holds both sides: the translated word shows the phone's language, the rest the
 * server's as the app has it cached. A single lookup thus checks that they agree.
 */
function Page() {
  const { t } = useTranslation();
  const { preferences } = useMePreferences();
  const { setLocale: choose } = useSetLocale({ onError });
  return (
    <>
      <Text>{`${t('common.save')}, server ${preferences?.locale ?? 'unknown'}`}</Text>
      <Text onPress={() => void choose('hi')}>Hindi</Text>
      <Text onPress={() => void choose('en')}>English</Text>
    </>
  );
}

const PATCH = 'PATCH /v1/me/preferences';
const settle = () => act(() => jest.advanceTimersByTimeAsync(50));

async function chooseHindi() {
  fireEvent.press(screen.getByText('Hindi'));
  await settle();
}

/** A server that keeps one language, or refuses every change. */
function serveLocale(
  locale: string,
  refuse: () => FakeAnswer | Promise<FakeAnswer> | undefined = () => undefined,
) {
  // Accepted changes are written into this object, so a later read of the preferences returns the
  // new language.
  const data = { locale };
  return serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'POST /v1/auth/refresh': { body: tokenAnswer('a') },
    'GET /v1/me/preferences': () => ({ body: { ok: true, data } }),
    // An undefined refusal means the change is accepted; a promise holds the answer back until the
    // test resolves it.
    [PATCH]: ({ body }) => refuse() ?? { body: { ok: true, data: Object.assign(data, body) } },
  });
}

async function signIn() {
  await act(async () => void (await store.dispatch(completeSignIn({ ...tokens('a', 0), expiresIn: 900 }))));
  await settle();
}

beforeEach(async () => {
  onError.mockClear();
  store.dispatch(setAuthHydrating(false));
  // Must come before the render, since the provider starts the translations with the language it
  // finds in the store when it mounts.
  store.dispatch(setLocale('en'));
  render(
    <StoreProviders>
      <I18nProvider>
        <Page />
      </I18nProvider>
    </StoreProviders>,
  );
  await settle();
});

afterEach(async () => {
  await act(async () => store.dispatch(signOut()));
});

const sentTo = (requests: ReturnType<typeof serve>) =>
  requests.filter(({ route }) => route === PATCH).map(({ body }) => body);

test('signed out, only the phone changes its language', async () => {
  const requests = serveLocale('en');
  await chooseHindi();
  screen.getByText('सेव करें, server unknown');
  expect(requests).toEqual([]);
});

// Signing out clears the provider's mark that it has synced, so each new session compares again.
// The phone stays in Hindi throughout: servers holding 'en' and 'gu' get one change each, the one
// holding 'hi' gets none.
test('at each sign-in the server takes the language of the phone, once', async () => {
  await chooseHindi();
  const first = serveLocale('en');
  await signIn();
  screen.getByText('सेव करें, server hi');
  expect(sentTo(first)).toEqual([{ locale: 'hi' }]);

  await act(async () => store.dispatch(signOut()));
  const second = serveLocale('gu');
  await signIn();
  expect(sentTo(second)).toEqual([{ locale: 'hi' }]);

  await act(async () => store.dispatch(signOut()));
  const third = serveLocale('hi');
  await signIn();
  expect(sentTo(third)).toEqual([]);
});

// The phone switches before the server is asked, so the refusal has to bring back the text, the
// store and the cached preferences.
test('a change that the server refuses is undone everywhere', async () => {
  serveLocale('en', () => ({ status: 422, body: { message: 'No' } }));
  await signIn();
  await chooseHindi();
  screen.getByText('Save, server en');
  expect(store.getState().preferences.locale).toBe('en');
  expect(onError).toHaveBeenCalledTimes(1);
});

// Only a change that starts while no other is under way notes the language to fall back to. Here
// that is 'en'; the second press must not replace it with the 'hi' that is shown but not yet
// accepted.
test('when all of several quick changes are refused, the language is the one before the first', async () => {
  let refuse = (_answer: FakeAnswer) => {};
  const refusal = new Promise<FakeAnswer>((resolve) => (refuse = resolve));
  serveLocale('en', () => refusal);
  await signIn();
  await chooseHindi();
  fireEvent.press(screen.getByText('English'));
  await settle();
  refuse({ status: 422, body: { message: 'No' } });
  await settle();
  await settle();
  expect(onError).toHaveBeenCalledTimes(2);
  screen.getByText('Save, server en');
});

test('a refused change leaves alone the same language chosen again after it', async () => {
  let refuse = (_answer: FakeAnswer) => {};
  const refusals: (FakeAnswer | Promise<FakeAnswer>)[] = [
    new Promise<FakeAnswer>((resolve) => (refuse = resolve)),
  ];
  serveLocale('en', () => refusals.shift());
  await signIn();
  await chooseHindi();
  // Nothing settles between this press and the next, so the change to English finds a newer one
  // after loading its texts and ends without telling the server.
  fireEvent.press(screen.getByText('English'));
  await chooseHindi();
  // Refuses the first Hindi only; the list is empty by then, so the second Hindi is accepted and
  // becomes the language that holds.
  refuse({ status: 422, body: { message: 'No' } });
  await settle();
  await settle();
  screen.getByText('सेव करें, server hi');
});

// The server never answers this change. A failure that comes after the session has changed is not
// treated as a refusal, so Hindi is kept on the phone.
test('a sign-out while the server is being told leaves the phone in the language chosen', async () => {
  serveLocale('en', () => new Promise<FakeAnswer>(() => {}));
  await signIn();
  await chooseHindi();
  await act(async () => store.dispatch(signOut()));
  await settle();
  screen.getByText('सेव करें, server unknown');
});

test('a language that was saved unseen gives way to the one that the app went back to', async () => {
  const data = { locale: 'en' };
  let isDown = false;
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'GET /v1/me/preferences': () => (isDown ? OFFLINE : { body: { ok: true, data } }),
    [PATCH]: ({ body }) => {
      // Read before the assignment: the first change finds 'en', is saved and loses its answer;
      // the next finds 'hi' and is answered.
      const isLost = data.locale === 'en';
      Object.assign(data, body);
      return isLost ? OFFLINE : { body: { ok: true, data } };
    },
  });
  await signIn();
  isDown = true;
  await chooseHindi();
  await act(() => jest.advanceTimersByTimeAsync(11_000));
  screen.getByText('Save, server en');
  expect(onError).toHaveBeenCalledTimes(1);
  isDown = false;
  // Once preferences can be read again they say 'hi' while the phone shows 'en'. As the outcome of
  // the first change was unknown, the provider compares once more and sends 'en'.
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  screen.getByText('Save, server en');
  expect(sentTo(requests)).toEqual([{ locale: 'hi' }, { locale: 'en' }]);
});
