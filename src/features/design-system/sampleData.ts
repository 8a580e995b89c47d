/*
 * Supplies fixed sample values for showing components: lists of variants, an event and two
 * profiles. The lists are checked against the component types but keep their literal values. The
 * dates are all counted from one moment, read when the module loads, so the event and the profiles
 * agree with each other. Both profiles pass through aProfile, which fills the fields they share.
 */
import type { MeProfile } from '@/api/me';
import type { AlertKind } from '@/core/toastQueue';
import type { EventRow } from '@/market/types';
import { presetStorageValue } from '@/ui/badges/avatars';
import type { ButtonSize, ButtonVariant } from '@/ui/buttons/Button';
import type { RaisedButtonVariant } from '@/ui/buttons/raisedPalette';

/**
 * Pairs each variant with the text to show for it. The array order is the order a caller gets when
 * it maps over the list.
 */
export const STANDARD_BUTTON_VARIANTS = [
  { variant: 'primary', label: 'Primary' },
  { variant: 'secondary', label: 'Secondary' },
  { variant: 'ghost', label: 'Ghost' },
  { variant: 'danger', label: 'Danger' },
  { variant: 'yes', label: 'Yes' },
  { variant: 'no', label: 'No' },
] as const satisfies { variant: ButtonVariant; label: string }[];

export const BUTTON_SIZES = ['sm', 'md', 'lg'] as const satisfies ButtonSize[];

/**
 * A misspelled variant fails the type check, but one that is missing from the list does not.
 */
export const RAISED_BUTTON_VARIANTS = [
  { variant: 'primary', label: 'Primary' },
  { variant: 'brandSoft', label: 'Brand soft' },
  { variant: 'neutral', label: 'Neutral' },
  { variant: 'neutralSoft', label: 'Neutral soft' },
  { variant: 'yes', label: 'Yes' },
  { variant: 'yesSoft', label: 'Yes soft' },
  { variant: 'yesOutline', label: 'Yes outline' },
  { variant: 'no', label: 'No' },
  { variant: 'noSoft', label: 'No soft' },
  { variant: 'noOutline', label: 'No outline' },
  { variant: 'danger', label: 'Danger' },
  { variant: 'disabled', label: 'Disabled' },
] as const satisfies { variant: RaisedButtonVariant; label: string }[];

/**
 * FeedbackSection maps over this list and treats 'loading' apart from the rest, so the order here
 * is the order on the page.
 */
export const ALERT_KINDS = [
  'success',
  'error',
  'warning',
  'info',
  'neutral',
  'loading',
] as const satisfies AlertKind[];

const HOUR_MS = 3_600_000;
/**
 * Read once, not per call. Otherwise dates built a few milliseconds apart would no longer differ
 * by whole hours.
 */
const loadedAtMs = Date.now();
/**
 * Negative hours give the past: -10 subtracts 36,000,000 ms. The result is an ISO string in UTC.
 */
const hoursFromNow = (hours: number) => new Date(loadedAtMs + hours * HOUR_MS).toISOString();

/**
 * The event starts 20 hours after loading and ends at 44, so it lasts a full day. The amounts are
 * decimal strings, while the counts are numbers.
 */
export const SAMPLE_EVENT: EventRow = {
  eventNo: 'ev_qa_1024',
  topicId: 'cpi-march',
  eventType: 'general_event',
  title: 'Inflation > 5% in March CPI print',
  status: 'closing',
  metadata: {},
  externalFixtureId: null,
  featuredMarket: null,
  gaugeMarket: null,
  primaryMarket: null,
  bannerUrl: null,
  settledAt: null,
  featured: false,
  homeCardStyle: 'auto',
  previewMarkets: [],
  marketCount: 0,
  tradeCount: 0,
  tradeAmount: '600000.00',
  tradeVolume: '600000.00',
  startsAt: hoursFromNow(20),
  endsAt: hoursFromNow(44),
  createdAt: hoursFromNow(-10),
  updatedAt: hoursFromNow(0),
};

/**
 * The given fields are spread last and would win over a default of the same name. The Pick type
 * asks for exactly the five that have no default here.
 */
const aProfile = (
  fields: Pick<MeProfile, 'id' | 'userNo' | 'username' | 'phone' | 'avatarUrl'>,
): MeProfile => ({
  bio: null,
  createdAt: hoursFromNow(0),
  kycStatus: 1,
  followerCount: 0,
  followingCount: 0,
  ...fields,
});

export const SAMPLE_PROFILE_PRESET = aProfile({
  id: 'profile-preset',
  userNo: '1024',
  username: 'Asha',
  phone: '+919876543210',
  avatarUrl: presetStorageValue('wallet'),
});

/**
 * Differs from the preset profile in its avatar as well as its identity, and the avatar value is
 * built by the same function.
 */
export const SAMPLE_PROFILE_INITIALS = aProfile({
  id: 'profile-initials',
  userNo: '2048',
  username: 'Rohan',
  phone: '+919876543211',
  avatarUrl: presetStorageValue('none'),
});

export const SAMPLE_LEADERBOARD_AVATAR_PRESET_URL = presetStorageValue('star');
export const SAMPLE_LEADERBOARD_AVATAR_FALLBACK_URL = presetStorageValue('none');
