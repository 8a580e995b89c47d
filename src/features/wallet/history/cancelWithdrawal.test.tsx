import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';

import { type FakeAnswer, HTML_PAGE, OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn } from '@/auth/sessionOperations';
import { ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import { aMovement } from '../../../../sandbox/samples/money';
import { AgentWalletRequestsSection } from './AgentWalletRequestsSection';

jest.mock('expo-font', () => ({ useFonts: () => [true, null] }));
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => ({
  ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
  measureParentSize: () => ({ x: 0, y: 0, width: 400, height: 800 }),
  measureFirstChildLayout: () => ({ x: 0, y: 0, width: 400, height: 0 }),
  measureItemLayout: () => ({ x: 0, y: 0, width: 400, height: 100 }),
}));
beforeAll(() => initI18n('en'));

const movement = (fields: Parameters<typeof aMovement>[0]) => aMovement({ reviewState: null, ...fields });
const done = { status: 'cancelled' } as const;
const open = { reviewState: 'awaiting_review' };
const answer = (outcome: unknown) => ({ body: { outcome } });

test.each<[string, FakeAnswer, Parameters<typeof aMovement>[0] | null, string]>([
  ['done', answer('ok'), done, 'Withdrawal cancelled'],
  ['done before', answer('already_done'), done, 'Withdrawal cancelled'],
  [
    'the money follows',
    answer('release_pending'),
    done,
    'Withdrawal cancelled. Your balance will update shortly.',
  ],
  [
    'somebody looks at it',
    answer('operator_attention'),
    open,
    'We are reviewing this withdrawal. Please contact support.',
  ],
  ['refused', { status: 409, body: { code: 'paid' } }, open, 'Could not cancel this withdrawal.'],
  ['a word that nobody knows', answer('later'), open, 'Could not cancel this withdrawal.'],
  ['no answer, but done', OFFLINE, done, 'Withdrawal cancelled'],
  ['no answer, and paid out', OFFLINE, { status: 'approved' }, 'Withdrawal · Success'],
  ['a gateway’s answer, and still open', { status: 502 }, open, 'Withdrawal · Pending'],
  ['a hotel’s answer, but done', HTML_PAGE, done, 'Withdrawal cancelled'],
  ['no line at all', OFFLINE, null, 'Network request failed, please check your network'],
])('a withdrawal taken back: %s', async (_case, reply, afterwards, toast) => {
  let row: FakeAnswer = { body: { data: [movement(open)], total: 1 } };
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/wallet/movements': () => row,
    'POST /v1/pay/withdrawals/pr-1/cancel': () => {
      row = afterwards ? { body: { data: [movement(afterwards)], total: 1 } } : OFFLINE;
      return reply;
    },
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const show = jest.fn();
  render(
    <StoreProviders>
      <VelunThemeProvider>
        <ToastContext value={{ show, showWithAction: jest.fn() }}>
          <AgentWalletRequestsSection kind="withdraw" onRefresh={() => {}} />
        </ToastContext>
      </VelunThemeProvider>
    </StoreProviders>,
  );
  const button = await screen.findByRole('button', { name: 'Cancel' });
  fireEvent.press(button);
  fireEvent.press(button);
  await waitFor(() => expect(show.mock.calls).toEqual([[toast, expect.anything()]]));
});
