import { ApiError, MAINTENANCE_CODE, MaintenanceBlockedError } from './errors';
import { createModuleStore, useModuleStore } from './moduleStore';
import { isRecord } from './read';
import { requestPath } from './requestPath';
import { createSignal } from './signal';

export interface MaintenanceNotice {
  message: string | null;
  /** Expected end, as the server wrote it. */
  eta: string | null;
}

export interface MaintenanceGate {
  /** While true, requests are refused instead of sent. */
  active: boolean;
  notice: MaintenanceNotice | null;
}

const OPEN: MaintenanceGate = { active: false, notice: null };
const gate = createModuleStore(OPEN);

export const getMaintenanceGate = gate.get;
export const subscribeMaintenanceGate = gate.subscribe;
export const useMaintenanceGate = () => useModuleStore(gate);

/** Keeps the held value when the new one says the same, so that nobody is told of nothing. */
export function setMaintenanceGate(next: MaintenanceGate): void {
  const held = gate.get();
  const same =
    next.active === held.active &&
    next.notice?.message === held.notice?.message &&
    next.notice?.eta === held.notice?.eta;
  if (!same) gate.set(next.active ? next : OPEN);
}

export const clearMaintenanceGate = () => setMaintenanceGate(OPEN);

const recheck = createSignal();

/** Asks whoever polls the maintenance status to poll now. */
export const requestMaintenanceRecheck = recheck.emit;
export const subscribeMaintenanceRecheck = recheck.subscribe;

export function assertMaintenanceOpen(): void {
  const { active, notice } = gate.get();
  if (active) throw new MaintenanceBlockedError(notice);
}

export function nonBlankText(value: unknown): string | null {
  return typeof value === 'string' ? value.trim() || null : null;
}

function isMaintenanceBody(body: unknown): body is Record<string, unknown> {
  return isRecord(body) && body.code === MAINTENANCE_CODE;
}

export function isMaintenanceError(value: unknown): boolean {
  return value instanceof ApiError && isMaintenanceBody(value.body);
}

/** Closes the gate when this is a maintenance answer. It reads a copy, so the caller may still read the body. */
export function observeMaintenanceResponse(response: Response): void {
  if (response.status !== 503) return;
  const closeGate = (body: unknown) => {
    if (!isMaintenanceBody(body)) return;
    setMaintenanceGate({
      active: true,
      notice: { message: nonBlankText(body.message), eta: nonBlankText(body.eta) },
    });
    requestMaintenanceRecheck();
  };
  // A body that is no JSON is another kind of failure, which the caller reports.
  response
    .clone()
    .json()
    .then(closeGate, () => {});
}

const CANCEL_PATH = /^\/v1\/trading\/orders\/(batch-cancel|[^/]+\/cancel)$/;

/** Users may take back their orders during maintenance too. */
export function isOrderCancelRequest(input: RequestInfo | URL, init?: RequestInit): boolean {
  const ownMethod = typeof input === 'object' && 'method' in input ? input.method : 'GET';
  if ((init?.method ?? ownMethod).toUpperCase() !== 'POST') return false;
  return CANCEL_PATH.test(requestPath(input) ?? '');
}
