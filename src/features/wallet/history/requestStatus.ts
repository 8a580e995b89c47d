import type { WalletMovement } from '@/api/wallet';
import type { TextKey } from '@/i18n/types';
import type { ColorToken } from '@/theme/palette';

/** How a request to pay in or out stands, in words and colour. */
export const REQUEST_STATUS = {
  pending: ['wallet.statusPending', 'warning500'],
  approved: ['wallet.statusApproved', 'yes500'],
  rejected: ['wallet.statusRejected', 'no500'],
  failed: ['wallet.statusFailed', 'no500'],
  cancelled: ['wallet.statusCancelled', 'textSecondary'],
} as const satisfies Record<WalletMovement['status'], readonly [TextKey, ColorToken]>;
