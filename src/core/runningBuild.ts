import Constants, { ExecutionEnvironment } from 'expo-constants';

export const APP_VERSION: string = Constants.expoConfig?.version ?? '2.4.4';

/** In the generic preview app, which lacks push messages and updates of ours. */
export const isPreviewClient = (): boolean =>
  Constants.executionEnvironment === ExecutionEnvironment.StoreClient;
