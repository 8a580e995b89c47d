/** Between the request cache and the clients: a call's result, or its failure, in the form that the cache keeps. */
import { ApiError, coerceErrorMessageText, RequestTimeoutError, toUserFacingError } from '@/core/errors';
import { isMaintenanceError } from '@/core/maintenanceGate';
import { watchLine } from '@/core/network';
import { isRecord, readAmount, readRecord } from '@/core/read';
import type { RequestFailure } from '@/core/requestCache';
import type { OperationParameters, OperationResult } from '@/core/userApiClient';

interface InvokeSpec extends OperationParameters {
  body?: unknown;
}

interface InvokeArgs<Spec> {
  parameters: Omit<Spec, 'body'>;
  body?: Spec extends { body: infer Body } ? Body : undefined;
}

/** The one argument of an operation of the typed client. */
export function qraftInvokeArgs<const Spec extends InvokeSpec>(spec: Spec): InvokeArgs<Spec> {
  const { body, ...groups } = spec;
  const parameters = Object.fromEntries(Object.entries(groups).filter(([, values]) => Boolean(values)));
  return { parameters, ...(body !== undefined && { body }) } as InvokeArgs<Spec>;
}

const ENVELOPE_KEYS = ['data', 'response', 'error'];

/** The payload in the typed client's envelope; a page, which has `data` and more, is a payload itself. */
export function unwrapQraftPayload(value: unknown): unknown {
  if (!isRecord(value) || !('data' in value)) return value;
  return Object.keys(value).every((key) => ENVELOPE_KEYS.includes(key)) ? value.data : value;
}

export type QueryResult<Data> =
  | { data: Data; error?: undefined }
  | { error: RequestFailure; data?: undefined };

/** An operation's answer is still to be read; a hand-written client's is typed already. */
type Payload<Result> = Result extends OperationResult ? unknown : Result;

/**
 * Runs the call of a mutation, once. `read` makes the typed value out of an operation's payload:
 * `qraftQueryFn(() => userApi().v1.walletControllerWallet(), coerceWallet)`.
 */
export function qraftQueryFn<Data>(
  call: () => Promise<unknown>,
  read: (payload: unknown) => Data,
): Promise<QueryResult<Data>>;
export function qraftQueryFn<Result>(call: () => Promise<Result>): Promise<QueryResult<Payload<Result>>>;
export async function qraftQueryFn(
  call: () => Promise<unknown>,
  read: (payload: unknown) => unknown = (payload) => payload,
): Promise<QueryResult<unknown>> {
  try {
    return { data: read(unwrapQraftPayload(await call())) };
  } catch (error) {
    return { error: { status: error instanceof ApiError ? error.status : 0, data: error } };
  }
}

const RETRY_DELAYS_MS = [1000, 2000];

/** Nobody else asks for the same meanwhile, so it ends as soon as the connection is back. */
const pause = (ms: number) =>
  new Promise<void>((resolve) => {
    const end = () => {
      clearTimeout(timer);
      stopWatching();
      resolve();
    };
    const timer = setTimeout(end, ms);
    const stopWatching = watchLine((isUp) => isUp && end());
  });

/** Runs the call of a query, and again while the server or the network fails. Takes `read` as `qraftQueryFn` does. */
export function qraftReadFn<Data>(
  call: () => Promise<unknown>,
  read: (payload: unknown) => Data,
): Promise<QueryResult<Data>>;
export function qraftReadFn<Result>(call: () => Promise<Result>): Promise<QueryResult<Payload<Result>>>;
export async function qraftReadFn(
  call: () => Promise<unknown>,
  read: (payload: unknown) => unknown = (payload) => payload,
): Promise<QueryResult<unknown>> {
  let result = await qraftQueryFn(call, read);
  for (const delayMs of RETRY_DELAYS_MS) {
    if (!result.error || !isWorthRepeating(result.error)) break;
    await pause(delayMs);
    result = await qraftQueryFn(call, read);
  }
  return result;
}

function isWorthRepeating({ status, data }: RequestFailure): boolean {
  if (status !== 0 && status < 500) return false;
  const aborted = data instanceof Error && data.name === 'AbortError';
  // Half a minute of waiting is enough; whoever still wants it asks again.
  return !aborted && !(data instanceof RequestTimeoutError) && !isMaintenanceError(data);
}

/** What a query keeps as its error, or a mutation rejects with, as an error whose message may be shown. */
export function unwrapRtkError(error: unknown): Error | null {
  if (error === undefined || error === null) return null;
  const data = isRecord(error) && !(error instanceof Error) ? error.data : undefined;
  if (data instanceof Error) return toUserFacingError(data);
  if (!isRecord(data) || !('message' in data)) return toUserFacingError(error);
  const status = readAmount(data.status ?? readRecord(error).status);
  return toUserFacingError(new ApiError(coerceErrorMessageText(data.message), status, data));
}
