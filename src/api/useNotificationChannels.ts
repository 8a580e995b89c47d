/*
 * Joins two server resources: the list of notification channels, and the switches for them, which
 * are part of the user's preferences. Switching a channel patches the preferences and then
 * invalidates the channel tags, so that cached answers carrying those tags are renewed. The
 * remaining hooks are one-line mutations, to be called by whichever screen starts, confirms or
 * ends a channel.
 */
import { useCallback } from 'react';

import { userApi } from '@/core/requestCache';
import { useAppDispatch } from '@/core/store';

import { type ChannelName, channelsApi, type NotificationChannel } from './channels';
import { notificationChannelInvalidateTags } from './invalidation';
import { usePatchMePreferences } from './useMePreferences';
import { useServerChange } from './useServerChange';
import { useSignedInRead } from './useSignedInRead';

/**
 * One shared array, so `channels` keeps its identity between renders while there is no answer.
 */
const NONE: readonly NotificationChannel[] = [];
const SWITCHES = { email: 'emailEnabled', telegram: 'telegramEnabled' } as const;

/** The e-mail and the bot that bring the user's alerts. */
export function useNotificationChannels() {
  const dispatch = useAppDispatch();
  const { mutateAsync: patch } = usePatchMePreferences();
  const read = useSignedInRead(channelsApi.endpoints.getNotificationChannels, undefined);
  const channels = read.data ?? NONE;

  /** After anything that changes both the channels and their switches. */
  const invalidate = useCallback(
    () => void dispatch(userApi.util.invalidateTags(notificationChannelInvalidateTags())),
    [dispatch],
  );
  /** Shows at once, and goes back alone when the server refuses it. */
  const setChannelEnabled = useCallback(
    async (channel: ChannelName, enabled: boolean) => {
      // `setChannelEnabled('email', false)` sends `{ emailEnabled: false }`. A refusal rejects
      // here, so the invalidation is skipped and the caller has to handle the error.
      await patch({ [SWITCHES[channel]]: enabled });
      invalidate();
    },
    [patch, invalidate],
  );

  return {
    channels,
    isKnown: read.data !== undefined,
    email: channels.find(({ channel }) => channel === 'email'),
    telegram: channels.find(({ channel }) => channel === 'telegram'),
    loading: read.fetching,
    error: read.error,
    refetch: read.refetch,
    setChannelEnabled,
    invalidate,
  };
}

const { endpoints } = channelsApi;
export const useStartEmailChannel = () => useServerChange(endpoints.startEmailChannel);
export const useStartTelegramChannel = () => useServerChange(endpoints.startTelegramChannel);
/**
 * No subject is passed, so unlinking the e-mail and unlinking the bot count as the same change:
 * `isPending` is true for both while either is under way.
 */
export const useUnlinkNotificationChannel = () => useServerChange(endpoints.unlinkNotificationChannel);
export const useConfirmEmailChannel = () => useServerChange(endpoints.confirmEmailChannel);
export const useUnsubscribeEmailChannel = () => useServerChange(endpoints.unsubscribeEmailChannel);
