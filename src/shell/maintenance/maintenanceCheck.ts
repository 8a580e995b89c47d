import { useEffect, useRef } from 'react';

import { invalidateEverything } from '@/api/invalidation';
import {
  clearMaintenanceGate,
  getMaintenanceGate,
  setMaintenanceGate,
  subscribeMaintenanceRecheck,
  useMaintenanceGate,
} from '@/core/maintenanceGate';
import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { useAccessToken } from '@/core/store/auth';
import { subscribeToAppActive } from '@/realtime/appActive';

import { fetchMaintenanceStatus, type MaintenanceStatus } from './maintenanceStatus';

export const MAINTENANCE_RECHECK_BASE_MS = 20_000;
/** All phones were closed out in the same moment; they must not come back in one. */
export const MAINTENANCE_RECHECK_JITTER_MS = 5000;
export const MAINTENANCE_MAX_MISSES = 3;

let misses = 0;
let openedAtMs = 0;

function open(): void {
  if (getMaintenanceGate().active) openedAtMs = Date.now();
  clearMaintenanceGate();
}

function settle(status: MaintenanceStatus | null): void {
  if (status) {
    misses = 0;
    const { enabled, bypass, message, eta } = status;
    if (enabled && !bypass) setMaintenanceGate({ active: true, notice: { message, eta } });
    else open();
    return;
  }
  // A status that cannot be had must not keep the app closed for good: some request will say whether all is well.
  misses = getMaintenanceGate().active ? misses + 1 : 0;
  if (misses < MAINTENANCE_MAX_MISSES) return;
  misses = 0;
  open();
}

const running = createModuleStore<Promise<void> | null>(null);

/** Asks the server and opens or closes the gate; whoever asks meanwhile gets the same check. */
export function checkMaintenance(): Promise<void> {
  const check =
    running.get() ??
    fetchMaintenanceStatus()
      .then(settle)
      .finally(() => running.set(null));
  running.set(check);
  return check;
}

/** A request has been told of maintenance. */
function onRefused(): void {
  misses = 0; // this was the server's word, though on another address
  // Where the status says one thing and the other addresses another, the app would open and close with every answer.
  if (Date.now() - openedAtMs >= MAINTENANCE_RECHECK_BASE_MS) void checkMaintenance();
}

/** Checks again and again, each time some seconds after the last answer. Returns the function that ends it. */
function keepChecking(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isWanted = true;
  const wait = () => {
    if (!isWanted) return;
    const delayMs = MAINTENANCE_RECHECK_BASE_MS + Math.random() * MAINTENANCE_RECHECK_JITTER_MS;
    timer = setTimeout(() => void checkMaintenance().then(wait), delayMs);
  };
  wait();
  return () => {
    isWanted = false;
    clearTimeout(timer);
  };
}

/** Keeps the gate in step with the server, and everything on screen with the gate. */
export function useMaintenanceCheck() {
  const accessToken = useAccessToken();
  const isClosed = useMaintenanceGate().active;
  const wasClosed = useRef(isClosed);

  // Another account may be let through.
  useEffect(() => void checkMaintenance(), [accessToken]);
  useEffect(() => subscribeMaintenanceRecheck(onRefused), []);
  useEffect(() => subscribeToAppActive((isActive) => void (isActive && checkMaintenance())), []);
  useEffect(() => (isClosed ? keepChecking() : undefined), [isClosed]);

  useEffect(() => {
    // Whatever was asked for meanwhile has failed.
    if (wasClosed.current && !isClosed) invalidateEverything();
    wasClosed.current = isClosed;
  }, [isClosed]);

  return { check: checkMaintenance, checking: useModuleStore(running) !== null };
}
