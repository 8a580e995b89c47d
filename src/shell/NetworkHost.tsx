import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { AppState, Platform } from 'react-native';

import { getUserApiBaseUrl } from '@/core/settings';
import { useToast } from '@/core/show';
import { useAppDispatch } from '@/core/store';
import { selectIsOffline, setNetworkStatus } from '@/core/store/network';
import { useStableCallback } from '@/core/useStableCallback';

function watchNetwork(onChange: (state: NetInfoState) => void) {
  NetInfo.configure({
    // Phones call some networks offline that reach our servers, and others online that don't.
    useNativeReachability: false,
    // Any answer will do. In the browser the page's own server is asked, which needs no leave for it.
    ...(Platform.OS !== 'web' && {
      reachabilityUrl: getUserApiBaseUrl(),
      reachabilityTest: () => Promise.resolve(true),
    }),
  });
  const stopListening = NetInfo.addEventListener(onChange); // told the present state too
  const foreground = AppState.addEventListener('change', (state) => {
    if (state === 'active') void NetInfo.refresh();
  });
  return () => {
    stopListening();
    foreground.remove();
  };
}

/** Keeps the app told of its connection, and the user of its return. */
export function NetworkHost() {
  const { t } = useTranslation();
  const toast = useToast();
  const dispatch = useAppDispatch();
  const wasOffline = useRef(false);

  const onChange = useStableCallback(({ isConnected, isInternetReachable }: NetInfoState) => {
    const network = { isConnected, isInternetReachable };
    dispatch(setNetworkStatus(network));
    const isOffline = selectIsOffline({ network });
    if (wasOffline.current && !isOffline && isConnected) toast.show(t('common.backOnline'), 'info');
    wasOffline.current = isOffline;
  });
  useEffect(() => watchNetwork((state) => onChange(state)), [onChange]);

  return null;
}
