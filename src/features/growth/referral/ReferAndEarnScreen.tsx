/*
 * Shows the user's referral code, what the programme pays, and the friends who joined with the
 * code. One summary from useReferrals feeds the whole screen; pulling down or retrying asks for it
 * again. The code card switches between showing the code and an editor, which checks the wish,
 * asks for a confirmation and only then sends it. A refusal because the code can no longer be
 * changed closes the editor and reads the summary anew, so the card follows the server's answer.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, type View } from 'react-native';

import { trackAppEvent } from '@/api/analytics';
import type { ReferralRow, ReferralsSummary } from '@/api/referrals';
import { usePatchReferralCode, useReferrals } from '@/api/useReferralClaim';
import { isValidReferralSlug } from '@/auth/referralCodes';
import { ApiError, isNetworkError } from '@/core/errors';
import { timeFormatter } from '@/core/localTime';
import { showAppAlert, useToast } from '@/core/show';
import { requestTimeMs } from '@/features/wallet/history/requestTime';
import { formatMinorToRupees, NO_FIGURE } from '@/market/money';
import { communityProfileByUsernameHref, communityProfileHref } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import type { ColorToken } from '@/theme/palette';
import { IconTile } from '@/ui/badges/IconTile';
import { Button } from '@/ui/buttons/Button';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import type { IconName } from '@/ui/iconGlyphs';
import { lockWhile } from '@/ui/inputs/formLock';
import { TextField } from '@/ui/inputs/TextField';
import { useFormFailure } from '@/ui/inputs/useFormFailure';
import { Box, Card, Text } from '@/ui/primitives';
import { SHARE_ORIGIN } from '@/ui/shareTicket/shareTicket';
import { copyText, shareText } from '@/ui/shareText';

/** What friends open to join with the user's code. */
export const referralShareLink = (code: string): string => `${SHARE_ORIGIN}/r/${encodeURIComponent(code)}`;

/** The user's own code, and the friends it brought. */
export function ReferAndEarnScreen() {
  const { t } = useTranslation();
  const { data, loading, error, refetch } = useReferrals();
  const pull = useUserRefresh(loading, () => void refetch());
  // Before there is an answer a placeholder stands here, since a zero would claim that nobody has
  // joined.
  const joined = data ? String(data.referredCount) : NO_FIGURE;
  const earned = data ? `₹${formatMinorToRupees(data.earnedMinor)}` : NO_FIGURE;
  return (
    <StackSubScreen
      title={t('profile.referAndEarn')}
      avoidKeyboard
      refreshControl={<RefreshControl {...pull} />}
    >
      <Box gap="space4" paddingHorizontal="pageGutter" paddingTop="space4">
        <CodeCard summary={data} refetch={refetch} />
        {data && <Rewards summary={data} />}
        <Box flexDirection="row" gap="space3">
          <Figure label={t('profile.referCount')} value={joined} />
          <Figure label={t('profile.referEarned')} value={earned} />
        </Box>
        <Text variant="label" role="heading">
          {t('profile.referList')}
        </Text>
        {/* Without an answer nobody can say that no friend has joined. */}
        {!data && <ScreenState loading={loading} error={error} onRetry={() => void refetch()} />}
        {data?.referrals.length === 0 && (
          <Text variant="body" color="textSecondary">
            {t('common.nothingHereYet')}
          </Text>
        )}
        {data?.referrals.map((row, place) => (
          <Friend key={row.userNo || place} row={row} />
        ))}
      </Box>
    </StackSubScreen>
  );
}

interface CodeCardProps {
  summary: ReferralsSummary | null;
  refetch: () => Promise<void>;
}

/**
 * Holds whether the code is being edited. The editor is mounted only for that time, so each
 * editing starts from the current code and a cancelled draft is gone.
 */
function CodeCard({ summary, refetch }: CodeCardProps) {
  const { t } = useTranslation();
  const toast = useToast();
  const [isEditing, setEditing] = useState(false);
  const edit = useRef<View>(null);
  // Who goes on by keyboard does so from where the editing began.
  useEffect(() => (isEditing ? () => edit.current?.focus() : undefined), [isEditing]);
  const code = summary?.code ?? '';
  // Only an explicit false forbids the change. While the summary is still missing the usual hint
  // is shown, but the edit link waits for the summary itself.
  const canChange = summary?.canChangeCode !== false;

  // Serves both buttons. Copying puts the bare code on the clipboard, while sharing sends an
  // invitation with the link and the code.
  async function share(via: 'copy' | 'share') {
    if (!code) return;
    // True from the start for a copy. For a share it becomes true only if shareText answers
    // 'copied', so the toast about copying isn't shown after an ordinary share.
    let isCopied = via === 'copy';
    try {
      if (isCopied) await copyText(code);
      else {
        const invitation = t('profile.referShareCode', { link: referralShareLink(code), code });
        isCopied = (await shareText(invitation)) === 'copied';
      }
    } catch {
      // A failed copy is told, a failed share ends quietly. Both return here, so neither is
      // counted as a share below.
      if (via === 'copy') toast.show(t('common.somethingWentWrong'), 'error');
      return;
    }
    trackAppEvent('referral_shared', { via });
    if (isCopied) toast.show(t('profile.referCopied'), 'success');
  }
  return (
    <Card gap="space3">
      <Box flexDirection="row" justifyContent="space-between">
        <Text variant="label">{t('profile.referEditCode')}</Text>
        {!isEditing && summary && canChange && (
          <Pressable
            ref={edit}
            role="button"
            aria-label={t('common.edit')}
            hitSlop={14}
            onPress={() => setEditing(true)}
          >
            <Text variant="label" color="brand600">
              {t('common.edit')}
            </Text>
          </Pressable>
        )}
      </Box>
      {isEditing ? (
        <CodeEditor code={code} refetch={refetch} onDone={() => setEditing(false)} />
      ) : (
        <>
          <Text variant="h1" selectable numberOfLines={1} adjustsFontSizeToFit>
            {code || NO_FIGURE}
          </Text>
          <Text variant="caption">
            {t(canChange ? 'profile.referEditHint' : 'profile.referCodeChangedInfo')}
          </Text>
        </>
      )}
      <Box flexDirection="row" gap="space3">
        <Button
          title={t('profile.referCopy')}
          variant="secondary"
          disabled={!code}
          style={{ flex: 1 }}
          onPress={() => void share('copy')}
        />
        <Button
          title={t('profile.referInvite')}
          icon="share"
          disabled={!code}
          style={{ flex: 1 }}
          onPress={() => void share('share')}
        />
      </Box>
    </Card>
  );
}

/**
 * Edits the code in a draft of its own. The path runs from save, through the confirmation, to
 * change, and a failure ends in tellRefusal. Calling onDone unmounts this component, and the draft
 * goes with it.
 */
function CodeEditor({
  code,
  refetch,
  onDone,
}: {
  code: string;
  refetch: () => Promise<void>;
  onDone: () => void;
}) {
  const { t } = useTranslation();
  const { mutateOnce, isPending } = usePatchReferralCode();
  const [entered, setEntered] = useState(code);
  const form = useFormFailure(t('profile.referEditCode'));
  const { failure: error, setFailure: setError, tellFailure, show } = form;

  // Sorts a refusal by whether another attempt with different text can help. A taken or invalid
  // code is told through the form and the editor stays open; other failures, such as a lost
  // network, are shown as a message and leave the draft as it was.
  function tellRefusal(failure: unknown) {
    // Failures that didn't come as an ApiError get 0, which matches none of the cases and falls
    // through to the last one.
    const status = failure instanceof ApiError ? failure.status : 0;
    // No other text would be accepted now, so the editor closes. The new read lets the card learn
    // that the code is fixed and drop its edit link.
    if (status === 403) {
      onDone();
      show(t('profile.referCodeChangedInfo'), 'info');
      void refetch();
    } else if (status === 409) tellFailure(t('profile.referSlugTaken'));
    else if (status === 400) tellFailure(t('profile.referSlugInvalid'));
    else show(isNetworkError(failure) ? failure : t('common.somethingWentWrong'), 'error');
  }
  async function change(wanted: string) {
    const changing = mutateOnce(wanted);
    // Without a promise no request was started by this call, so there is no outcome to report.
    if (!changing) return;
    try {
      await changing;
      onDone();
      show(t('profile.referSlugSaved'), 'success');
    } catch (failure) {
      tellRefusal(failure);
    }
  }
  // Nothing is sent from here directly: the wish is trimmed, checked and compared, and the request
  // leaves only from the dialog's save button.
  function save() {
    const wanted = entered.trim();
    if (!isValidReferralSlug(wanted)) {
      setError(t('profile.referSlugInvalid'));
    } else if (wanted.toLowerCase() === code.toLowerCase()) {
      // Case doesn't count as a change: with the code "Asha7", entering "asha7" closes the editor
      // without a question or a request.
      onDone();
    } else {
      // The dialog's button carries the trimmed text that was checked, not whatever the field may
      // hold later.
      showAppAlert(t('profile.referEditCode'), t('profile.referSlugConfirm'), [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('common.save'), onPress: () => void change(wanted) },
      ]);
    }
  }
  return (
    <>
      <TextField
        autoFocus
        accessibilityLabel={t('profile.referEditCode')}
        value={entered}
        error={error}
        autoCapitalize="none"
        autoCorrect={false}
        onChangeText={lockWhile(isPending)((text: string) => {
          setEntered(text);
          // The error spoke of the earlier text, so it goes as soon as the text changes.
          setError(null);
        })}
      />
      <Box flexDirection="row" gap="space3">
        <Button title={t('common.cancel')} variant="secondary" style={{ flex: 1 }} onPress={onDone} />
        <Button title={t('common.save')} loading={isPending} style={{ flex: 1 }} onPress={save} />
      </Box>
    </>
  );
}

interface RewardTileProps {
  icon: IconName;
  tint: ColorToken;
  iconColor: ColorToken;
  label: string;
  amount: string;
  hint: string;
}

/**
 * The amount comes already formatted; the tile only puts the rupee sign before it. Long amounts
 * shrink to stay on one line.
 */
export function RewardTile({ icon, tint, iconColor, label, amount, hint }: RewardTileProps) {
  return (
    <Box flex={1} gap="space1" padding="space4" borderRadius="lg" backgroundColor={tint}>
      <IconTile icon={icon} color={iconColor} ground="surfaceCard" size={36} iconSize={18} />
      <Text variant="caption">{label}</Text>
      <Text variant="h2" numberOfLines={1} adjustsFontSizeToFit fontVariant={['tabular-nums']}>
        {`₹${amount}`}
      </Text>
      <Text variant="caption">{hint}</Text>
    </Box>
  );
}

/**
 * Promises only what is paid: a side whose bonus is zero gets no tile, and the other tile then
 * takes the full width.
 */
function Rewards({ summary }: { summary: ReferralsSummary }) {
  const { t } = useTranslation();
  const { programEnabled, referrerBonusMinor, refereeBonusMinor } = summary;
  // With the programme switched off the bonuses don't matter, and with it switched on at least one
  // must be above zero. Otherwise a single card says that rewards are still to come.
  if (!programEnabled || (referrerBonusMinor <= 0 && refereeBonusMinor <= 0)) {
    return (
      <Card>
        <Text variant="body">{t('profile.referComingSoon')}</Text>
      </Card>
    );
  }
  return (
    <Box flexDirection="row" gap="space3">
      {referrerBonusMinor > 0 && (
        <RewardTile
          icon="award"
          tint="brand50"
          iconColor="brand500"
          label={t('profile.referYouEarnLabel')}
          amount={formatMinorToRupees(referrerBonusMinor)}
          hint={t('profile.referYouEarnHint')}
        />
      )}
      {refereeBonusMinor > 0 && (
        <RewardTile
          icon="users"
          tint="yes50"
          iconColor="yes500"
          label={t('profile.referTheyEarnLabel')}
          amount={formatMinorToRupees(refereeBonusMinor)}
          hint={t('profile.referTheyEarnHint')}
        />
      )}
    </Box>
  );
}

const Figure = ({ label, value }: { label: string; value: string }) => (
  <Card flex={1}>
    <Text variant="caption">{label}</Text>
    <Text variant="h3" numberOfLines={1} adjustsFontSizeToFit fontVariant={['tabular-nums']}>
      {value}
    </Text>
  </Card>
);

/**
 * Each entry holds the translation key, the background and the text colour, in the order Friend
 * reads them. The const assertion keeps the exact strings, so they still fit the types of the
 * colour props.
 */
const BADGES = {
  pending: ['profile.referStatus_pending', 'warning50', 'warning700'],
  failed: ['profile.referStatus_failed', 'no50', 'no700'],
} as const;

/**
 * Any other status gives null, and the row then has no badge.
 */
const badgeOf = (status: ReferralRow['status']) =>
  status === 'pending' || status === 'failed' ? BADGES[status] : null;

const formatDay = timeFormatter({ day: 'numeric', month: 'short' }, 'en-IN');

/**
 * A time that can't be read leaves the caption empty instead of printing an invalid date.
 */
function dayOf(createdAt: string): string {
  const timeMs = requestTimeMs(createdAt);
  return timeMs === null ? '' : formatDay(new Date(timeMs));
}

/**
 * One friend's row: name, day, badge and amount. The list keys rows by userNo, or by their place
 * where that is empty.
 */
function Friend({ row }: { row: ReferralRow }) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  const { userNo, phoneLast4, createdAt, status, amountMinor } = row;
  const username = row.username?.trim();
  // An empty string must fall through as well, hence || and not ??: a username of blanks is
  // trimmed to nothing, and the last four digits of the phone stand in. Without those either, the
  // placeholder is shown.
  const name = username || (phoneLast4 ? `••••${phoneLast4}` : NO_FIGURE);
  // The number is preferred to the username. A friend known only by phone digits has no profile
  // address, so the name is plain text and can't be pressed.
  const href = userNo
    ? communityProfileHref(userNo)
    : username
      ? communityProfileByUsernameHref(username)
      : null;
  const badge = badgeOf(status);
  const title = (
    <Text variant="bodyStrong" numberOfLines={1}>
      {name}
    </Text>
  );
  return (
    <Card flexDirection="row" alignItems="center" gap="space3">
      <Box flex={1} minWidth={0}>
        {href ? (
          <Pressable role="link" aria-label={name} hitSlop={12} onPress={() => push(href)}>
            {title}
          </Pressable>
        ) : (
          title
        )}
        <Text variant="caption">{dayOf(createdAt)}</Text>
      </Box>
      {badge && (
        <Box
          paddingHorizontal="space2"
          paddingVertical="space1"
          borderRadius="full"
          backgroundColor={badge[1]}
        >
          <Text variant="microStrong" color={badge[2]}>
            {t(badge[0])}
          </Text>
        </Box>
      )}
      <Text variant="bodyStrong" fontVariant={['tabular-nums']}>
        {`₹${formatMinorToRupees(amountMinor)}`}
      </Text>
    </Card>
  );
}
