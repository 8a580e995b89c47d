import NetInfo from '@react-native-community/netinfo';
import { randomUUID } from 'expo-crypto';
import * as Device from 'expo-device';

import { readRecord } from '@/core/read';

import { describeDevice } from './describeDevice';

export async function getVpnActive(): Promise<boolean> {
  try {
    const { type, details } = await NetInfo.fetch();
    return type === 'vpn' || readRecord(details).isVpn === true;
  } catch {
    return false;
  }
}

/** Short name of the phone, which the user finds again in the list of their devices. */
export const getDeviceLabel = (): string | null => describeDevice(Device);

export const newUuid = (): string => randomUUID();
