import type { useNavigationContainerRef } from 'expo-router';

/** Only a browser keeps pages by their addresses; see its version. */
export const noteFirstPage = (_container: ReturnType<typeof useNavigationContainerRef>): void => {};
