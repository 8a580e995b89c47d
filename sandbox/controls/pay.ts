import type { Controls } from '../control';

export const controls: Controls = {
  flags: {
    deposits: 'false: nobody can pay in',
    withdrawals: 'false: nobody can withdraw',
    cryptoDeposits: 'false: not in crypto',
    depositDelayMs: 'how long a paid deposit takes to arrive',
    withdrawalNeeds: '"email" or "phone": what must be linked first',
    cancelOutcome: 'what a cancelled withdrawal is answered: "release_pending" or "operator_attention"',
  },
};
