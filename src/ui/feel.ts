import * as Haptics from 'expo-haptics';

const { ImpactFeedbackStyle: Impact, NotificationFeedbackType: Notice } = Haptics;

/** Phones without a motor for it refuse, and nobody needs to know. */
const quietly = (buzz: () => Promise<void>) => () => void buzz().catch(() => {});

/** What the hand feels. */
export const feel = {
  selection: quietly(() => Haptics.selectionAsync()),
  lightTap: quietly(() => Haptics.impactAsync(Impact.Light)),
  heavyHit: quietly(() => Haptics.impactAsync(Impact.Heavy)),
  success: quietly(() => Haptics.notificationAsync(Notice.Success)),
  warning: quietly(() => Haptics.notificationAsync(Notice.Warning)),
};
