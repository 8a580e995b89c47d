/*
 * Collects an affiliate application, checks it and sends it. The account fills the draft once,
 * edits change the draft and clear the messages they concern, and submitting either moves to a
 * wrong field or sends the body under a shared key. After a success, or when an application is
 * already open, the account is read again so that its new status can replace the form.
 */
import { type ComponentProps, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { TextInput } from 'react-native';

import type { AffiliateAccount } from '@/api/affiliate';
import {
  AFFILIATE_CHANNELS,
  type AffiliateDraft,
  type AffiliateDraftErrors,
  affiliateDraftErrors,
  affiliateDraftToBody,
  emptyAffiliateDraft,
} from '@/api/affiliateDraft';
import { holdOnce, useIsUnderWay } from '@/api/changesUnderWay';
import { readAffiliateAgain, useSubmitAffiliateApplication } from '@/api/useAffiliate';
import { ApiError, getErrorMessage } from '@/core/errors';
import { Button } from '@/ui/buttons/Button';
import { QuickPickChip } from '@/ui/controls/QuickPickChip';
import { FormFields, lockWhile } from '@/ui/inputs/formLock';
import { TextField } from '@/ui/inputs/TextField';
import { digitsOf } from '@/ui/inputs/typedNumber';
import { useFormFailure } from '@/ui/inputs/useFormFailure';
import { Box, Text } from '@/ui/primitives';

/**
 * Email and mobile are taken from the account in every case, the rest only after a refusal, so
 * that the user can correct what was sent. Fields of the draft that the account doesn't fill keep
 * their empty start.
 */
function draftOf({ status, application }: AffiliateAccount): AffiliateDraft {
  // These four are taken out of `rest` because they need their own handling: two are always used,
  // and two may be null where the inputs need text. A size of 500 becomes '500', null an empty
  // text, and 0 stays '0'.
  const { email, mobile, otherChannel, communitySize, ...rest } = application;
  const isRejected = status === 'rejected';
  return {
    ...emptyAffiliateDraft(),
    ...(isRejected && {
      ...rest,
      otherChannel: otherChannel ?? '',
      communitySize: communitySize === null ? '' : String(communitySize),
    }),
    email,
    mobile,
  };
}

/**
 * Sending and the check for a running send must use this same key, or the form would not see its
 * own request.
 */
const APPLICATION = 'affiliateApplication';

/**
 * The channel is picked from chips, not typed, so it has no text input.
 */
type Field = Exclude<keyof AffiliateDraft, 'channel'>;
type Input = Omit<ComponentProps<typeof TextField>, 'value' | 'onChangeText' | 'label'>;

const PLAIN: Input = { autoCapitalize: 'none', autoCorrect: false };
/**
 * Label key and input settings by field, drawn in this order. The `satisfies` check refuses a name
 * that the draft doesn't have.
 */
const PERSON = {
  name: ['profile.affiliateName', { autoComplete: 'name' }],
  email: ['profile.affiliateEmail', { ...PLAIN, keyboardType: 'email-address', autoComplete: 'email' }],
  mobile: ['profile.affiliateMobile', { keyboardType: 'phone-pad', autoComplete: 'tel' }],
  state: ['profile.affiliateState', {}],
  city: ['profile.affiliateCity', {}],
} as const satisfies Partial<Record<Field, readonly [string, Input]>>;
const COMMUNITY = {
  communitySize: ['profile.affiliateCommunitySize', { keyboardType: 'number-pad' }],
  communityName: ['profile.affiliateCommunityName', {}],
  communityUrl: ['profile.affiliateCommunityUrl', { ...PLAIN, keyboardType: 'url' }],
} as const satisfies Partial<Record<Field, readonly [string, Input]>>;

/** Asks to be taken into the programme, or asks again after a refusal. */
export function AffiliateApplicationForm({ mine }: { mine: AffiliateAccount }) {
  const { t } = useTranslation();
  const { mutateAsync } = useSubmitAffiliateApplication();
  const isSending = useIsUnderWay(APPLICATION);
  // The initializer runs at the first render only, so an account that is read again doesn't
  // overwrite what the user has typed.
  const [draft, setDraft] = useState(() => draftOf(mine));
  const [errors, setErrors] = useState<AffiliateDraftErrors>({});
  const { failure, setFailure, tellFailure } = useFormFailure(t('profile.becomeAffiliate'));
  // Filled by the refs of the grouped fields, to find the input that needs focus. It is a ref
  // because a change in it needs no new render.
  const inputs = useRef(new Map<string, TextInput | null | undefined>());
  const isRejected = mine.status === 'rejected';

  const edit = lockWhile(isSending)((field: keyof AffiliateDraft, text: string) => {
    setDraft((held) => ({ ...held, [field]: text }));
    // Only the edited field loses its error: with email and city wrong, a change to city leaves
    // the message at email until the next submit.
    setErrors(({ [field]: _mended, ...others }) => others);
    setFailure(null);
  });
  const errorOf = (field: keyof AffiliateDraft) => {
    const error = errors[field];
    if (!error) return null;
    // Every error other than 'required' reads as invalid.
    return t(error === 'required' ? 'profile.affiliateFieldRequired' : 'profile.affiliateFieldInvalid');
  };

  async function submit() {
    const found = affiliateDraftErrors(draft);
    setErrors(found ?? {});
    setFailure(null);
    if (found) {
      // The form is longer than the screen.
      const wrong = Object.keys(found).find((field) => inputs.current.has(field));
      // Focus goes to the first error whose input is in the map; an error without one there moves
      // no focus and shows only its message.
      inputs.current.get(wrong ?? '')?.focus();
      return;
    }
    await holdOnce(APPLICATION, async () => {
      try {
        await mutateAsync(affiliateDraftToBody(draft));
      } catch (error) {
        // A 409 is told as an application that is already open, and then goes on to read the
        // account, since its status is out of date here. Other failures return and leave the draft
        // in place for another try.
        const isOpen = error instanceof ApiError && error.status === 409;
        tellFailure(isOpen ? t('profile.affiliateAlreadyOpen') : getErrorMessage(error));
        if (!isOpen) return;
      }
      await readAffiliateAgain(); // its status takes the place of this form
    });
  }

  // Draws one group in the order of its keys. The community size keeps only what `digitsOf` leaves
  // of the text, while other fields take it as typed. The settings are spread last, and their type
  // leaves out label, value and change handler, so they can't replace those.
  const fields = (group: typeof PERSON | typeof COMMUNITY) =>
    Object.entries(group).map(([name, [label, input]]) => {
      // `Object.entries` widens the keys to plain strings; the cast holds because both groups are
      // checked against `Field`.
      const field = name as Field;
      return (
        <TextField
          key={field}
          ref={(input) => void inputs.current.set(field, input)}
          label={t(label)}
          value={draft[field]}
          error={errorOf(field)}
          onChangeText={(text) => edit(field, field === 'communitySize' ? digitsOf(text) : text)}
          {...input}
        />
      );
    });
  const channelError = errorOf('channel');
  return (
    <Box gap="space4">
      {isRejected && (
        <Box gap="space1">
          <Text variant="bodyStrong" color="no700">
            {t('profile.affiliateRejected')}
          </Text>
          {mine.rejectionReason && <Text variant="caption">{mine.rejectionReason}</Text>}
        </Box>
      )}
      <FormFields isSending={isSending} gap="space4">
        {fields(PERSON)}
        <Box gap="space2">
          <Text variant="label">{t('profile.affiliateChannel')}</Text>
          <Box flexDirection="row" flexWrap="wrap" gap="space2">
            {AFFILIATE_CHANNELS.map((channel) => (
              <QuickPickChip
                key={channel}
                label={t(`profile.affiliateChannel_${channel}`)}
                selected={draft.channel === channel}
                onPress={() => edit('channel', channel)}
              />
            ))}
          </Box>
          {channelError !== null && (
            <Text variant="caption" color="no700">
              {channelError}
            </Text>
          )}
        </Box>
        {draft.channel === 'other' && (
          <TextField
            label={t('profile.affiliateOtherChannel')}
            value={draft.otherChannel}
            error={errorOf('otherChannel')}
            onChangeText={(text) => edit('otherChannel', text)}
          />
        )}
        {fields(COMMUNITY)}
      </FormFields>
      {failure !== null && (
        <Text variant="caption" color="no700" aria-live="polite">
          {failure}
        </Text>
      )}
      <Button
        title={t(isRejected ? 'profile.affiliateResubmit' : 'profile.affiliateApply')}
        size="lg"
        loading={isSending}
        onPress={() => void submit()}
      />
    </Box>
  );
}
