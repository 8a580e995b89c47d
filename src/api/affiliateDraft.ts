/** What an applicant for the affiliate programme fills in, and what is wrong with it. */

export const AFFILIATE_CHANNELS = [
  'telegram',
  'instagram',
  'facebook',
  'twitter',
  'youtube',
  'other',
] as const;

export type AffiliateChannel = (typeof AFFILIATE_CHANNELS)[number];

export interface AffiliateDraft {
  name: string;
  email: string;
  mobile: string;
  state: string;
  city: string;
  channel: string;
  /** Only for the channel "other". */
  otherChannel: string;
  communitySize: string;
  communityName: string;
  communityUrl: string;
}

export const emptyAffiliateDraft = (): AffiliateDraft => ({
  name: '',
  email: '',
  mobile: '',
  state: '',
  city: '',
  channel: '',
  otherChannel: '',
  communitySize: '',
  communityName: '',
  communityUrl: '',
});

const atMost = (length: number) => (text: string) => text.length <= length;

const isEmail = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

/** Each for the trimmed text, which is not empty. */
const IS_VALID: Record<keyof AffiliateDraft, (text: string) => boolean> = {
  name: atMost(120),
  email: (text) => text.length <= 255 && isEmail(text),
  // Any way of writing a number will do; a person reads it.
  mobile: (text) => text.length >= 8 && text.length <= 20,
  state: atMost(80),
  city: atMost(80),
  channel: (text) => (AFFILIATE_CHANNELS as readonly string[]).includes(text),
  otherChannel: () => true,
  communitySize: (text) => /^[0-9]+$/.test(text),
  communityName: atMost(160),
  communityUrl: atMost(500),
};

export type AffiliateDraftErrors = Partial<Record<keyof AffiliateDraft, 'required' | 'invalid'>>;

/** Null for a draft that can be sent. */
export function affiliateDraftErrors(draft: AffiliateDraft): AffiliateDraftErrors | null {
  const errors: AffiliateDraftErrors = {};
  for (const field of Object.keys(IS_VALID) as (keyof AffiliateDraft)[]) {
    if (field === 'otherChannel' && draft.channel !== 'other') continue;
    const text = draft[field].trim();
    if (text === '') errors[field] = 'required';
    else if (!IS_VALID[field](text)) errors[field] = 'invalid';
  }
  return Object.keys(errors).length > 0 ? errors : null;
}

export interface AffiliateApplicationBody extends Omit<AffiliateDraft, 'otherChannel' | 'communitySize'> {
  otherChannel?: string;
  communitySize: number;
}

/** Of a draft without errors. */
export function affiliateDraftToBody(draft: AffiliateDraft): AffiliateApplicationBody {
  return {
    name: draft.name.trim(),
    email: draft.email.trim(),
    mobile: draft.mobile.trim(),
    state: draft.state.trim(),
    city: draft.city.trim(),
    channel: draft.channel,
    ...(draft.channel === 'other' && { otherChannel: draft.otherChannel.trim() }),
    communitySize: Number(draft.communitySize.trim()),
    communityName: draft.communityName.trim(),
    communityUrl: draft.communityUrl.trim(),
  };
}
