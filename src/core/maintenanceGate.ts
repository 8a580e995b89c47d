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

let openingNo = 0;

/** Goes up each time the gate opens. Kept from when a request is sent, it tells whether its answer is still news. */
export const getMaintenanceOpeningNo = () => openingNo;

/** Keeps the held value when the new one says the same, so that nobody is told of nothing. */
export function setMaintenanceGate(next: MaintenanceGate): void {
  const held = gate.get();
  const same =
    next.active === held.active &&
    next.notice?.message === held.notice?.message &&
    next.notice?.eta === held.notice?.eta;
  if (same) return;
  if (!next.active) openingNo += 1;
  gate.set(next.active ? next : OPEN);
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

/** What a server in maintenance says in place of an answer; null when this is something else. */
export function readMaintenanceNotice(body: unknown): MaintenanceNotice | null {
  if (!isRecord(body) || body.code !== MAINTENANCE_CODE) return null;
  return { message: nonBlankText(body.message), eta: nonBlankText(body.eta) };
}

export function isMaintenanceError(value: unknown): boolean {
  return value instanceof ApiError && readMaintenanceNotice(value.body) !== null;
}

/**
 * Closes the gate when this is a maintenance answer. It reads a copy, so the caller may still read the body.
 * `sentAtOpeningNo` is from before the request was sent: an answer that was on its way when the gate opened is old.
 */
export function observeMaintenanceResponse(response: Response, sentAtOpeningNo: number): void {
  if (response.status !== 503) return;
  const closeGate = (body: unknown) => {
    const notice = readMaintenanceNotice(body);
    if (!notice || sentAtOpeningNo !== openingNo) return;
    setMaintenanceGate({ active: true, notice });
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
