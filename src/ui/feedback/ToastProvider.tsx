import { useSegments } from 'expo-router';
import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import Animated, { FadeInDown, FadeOutDown, ReduceMotion } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getMaintenanceGate, subscribeMaintenanceGate } from '@/core/maintenanceGate';
import { useModuleStore } from '@/core/moduleStore';
import { type ToastApi, ToastContext, toastSession } from '@/core/show';
import { useTabPinnedFooterHeight, useToastBottomAnchorHeight } from '@/core/store/ui';
import { createToastQueue, type ToastRequest } from '@/core/toastQueue';
import { registerUserEventToastBridge } from '@/realtime/userChannel';
import { motion, motionEasing, useMotionDuration } from '@/theme/motion';

import { BOTTOM_NAV_HEIGHT } from '../controls/BottomNav';
import { Toast } from './Toast';
import { useSheetFootHeight } from './toastFloor';

const LEAVE_MS = 180;

type ToastQueue = ReturnType<typeof createToastQueue>;

/**
 * Above the foot of a sheet that asks for it, else above the fixed bar of a screen, above the tab bar and what a tab
 * pins to it, or above the screen's edge. At the top while a sheet needs all of its room.
 */
function useToastPlace(): { top: number } | { bottom: number } {
  const sheetFoot = useSheetFootHeight();
  const anchor = useToastBottomAnchorHeight();
  const pinned = useTabPinnedFooterHeight();
  const { top, bottom } = useSafeAreaInsets();
  const hasTabBar = useSegments().some((part) => part === '(tabs)'); // also in the fantasy area
  if (sheetFoot === Infinity) return { top: Math.max(top, 8) };
  if (sheetFoot > 0) return { bottom: sheetFoot + 8 };
  if (anchor > 0) return { bottom: anchor + 8 };
  return { bottom: hasTabBar ? bottom + BOTTOM_NAV_HEIGHT + pinned + 8 : bottom + 16 };
}

function ToastHost({ queue }: { queue: ToastQueue }) {
  const toast = useModuleStore(queue.shown);
  const place = useToastPlace();
  const enterMs = useMotionDuration(motion.motionDefault);
  const leaveMs = useMotionDuration(LEAVE_MS);
  return (
    // Stays while there is no toast: readers announce what appears inside a live region, not a new region.
    <View testID="toasts" aria-live="polite" style={styles.host}>
      {toast && (
        <Animated.View
          key={toast.id}
          testID="toast"
          accessibilityRole={Platform.OS === 'web' ? undefined : 'summary'} // there it would name a part of the page
          entering={FadeInDown.duration(enterMs).easing(motionEasing).reduceMotion(ReduceMotion.Never)}
          exiting={FadeOutDown.duration(leaveMs).easing(motionEasing).reduceMotion(ReduceMotion.Never)}
          style={[styles.toast, place]} // not the host's: in a browser it leaves from where it was last drawn
        >
          <Toast
            kind={toast.kind}
            actionLabel={toast.actionLabel}
            onAction={toast.onAction && (() => queue.act(toast))}
          >
            {toast.message}
          </Toast>
        </Animated.View>
      )}
    </View>
  );
}

/** Shows toasts above everything that it holds. */
export function ToastProvider({ children }: { children: ReactNode }) {
  const [queue] = useState(createToastQueue);
  const session = useModuleStore(toastSession);
  const api = useMemo<ToastApi>(() => {
    const request = (toast: ToastRequest) => {
      if (session === toastSession.get()) queue.request(toast);
    };
    return { show: (message, kind = 'success') => request({ message, kind }), showWithAction: request };
  }, [queue, session]);

  useEffect(() => {
    // Several orders may be filled in one go, and each is news.
    registerUserEventToastBridge({
      show: (message, kind) => api.showWithAction({ message, kind, queue: true }),
    });
    return () => registerUserEventToastBridge(null);
  }, [api]);
  useEffect(() => {
    const followGate = () => queue.setCovered(getMaintenanceGate().active);
    const stopFollowing = subscribeMaintenanceGate(followGate);
    const stopListening = toastSession.subscribe(() => queue.clear());
    return () => {
      stopFollowing();
      stopListening();
      queue.clear();
    };
  }, [queue]);

  return (
    <ToastContext value={api}>
      {children}
      <ToastHost queue={queue} />
    </ToastContext>
  );
}

const styles = StyleSheet.create({
  // As high as the screen and not as the toast: a toast that leaves would fall with the host's edge.
  host: { ...StyleSheet.absoluteFill, zIndex: 100, pointerEvents: 'box-none' },
  toast: { position: 'absolute', left: 0, right: 0, pointerEvents: 'box-none' },
});
