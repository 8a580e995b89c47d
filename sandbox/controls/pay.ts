/*
 * Lets a deposit wait for an account and decides its deposits and withdrawals, answering with how
 * many are still pending.
 */
import { accountOf, type Controls } from '../control';
import { awaitDeposit, decide } from '../payments';
import { movementsOf, type Movement } from '../saved';

export const controls: Controls = {
  help: {
    'POST movements':
      '{ phone, status: "approved" | "rejected" | "failed" | "cancelled" } decides all deposits and withdrawals that wait; { phone, depositMinor } lets one wait',
  },
  area(app, { world }) {
    type Wanted = { phone: string; status?: Exclude<Movement['status'], 'pending'>; depositMinor?: number };
    app.post<{ Body: Wanted }>('/movements', ({ body: { phone, status, depositMinor } }) => {
      const account = accountOf(world, phone);
      // This comes before the decisions, so a body with both fields has its deposit made first.
      // The comparison with undefined lets an amount of 0 through.
      if (depositMinor !== undefined) awaitDeposit(world, account, depositMinor);
      // Nothing is filtered here: decide is handed movements of whatever status.
      if (status) for (const movement of movementsOf(account)) decide(world, account, movement, status);
      // Fetched again so that the count reflects the decisions just made.
      return { pending: movementsOf(account).filter((one) => one.status === 'pending').length };
    });
  },
  flags: {
    deposits: 'false: nobody can pay in',
    withdrawals: 'false: nobody can withdraw',
    cryptoDeposits: 'false: not in crypto',
    depositDelayMs: 'how long a paid deposit takes to arrive',
    withdrawalNeeds: '"email" or "phone": what must be linked first',
    cancelOutcome: 'what a cancelled withdrawal is answered: "release_pending" or "operator_attention"',
  },
};
