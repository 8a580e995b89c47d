/** Pull to refresh, the platform's own. */
export { RefreshControl } from 'react-native';
