import { isRecord, readRecord, type UnknownRecord } from './read';

/** A request that failed. `status` is the HTTP status, or 0 when no answer came; `body` what the server said, or the cause. */
export class ApiError extends Error {
  override name = 'ApiError';

  constructor(
    message: string,
    readonly status: number,
    readonly body?: unknown,
  ) {
    super(message);
  }
}

/** The server knows no such thing, or no longer: it may have been deleted on another phone. */
export const isMissing = (error: unknown): boolean => error instanceof ApiError && error.status === 404;

export const MAINTENANCE_CODE = 'maintenance_mode';

/** A request that was not sent, since the servers are in maintenance. */
export class MaintenanceBlockedError extends ApiError {
  override name = 'MaintenanceBlockedError';

  constructor(notice?: { message: string | null; eta: string | null } | null) {
    const message = notice?.message ?? 'The app is under maintenance.';
    super(message, 503, { statusCode: 503, code: MAINTENANCE_CODE, message, eta: notice?.eta ?? null });
  }
}

export const NETWORK_REQUEST_FAILED_MESSAGE = 'Network request failed, please check your network';

/** A request that had no whole answer within its time. The server may have got it all the same. */
export class RequestTimeoutError extends ApiError {
  override name = 'RequestTimeoutError';

  constructor() {
    super(NETWORK_REQUEST_FAILED_MESSAGE, 0);
  }
}

export const NOT_SENT_CODE = 'not_sent';

/** A request that never left the phone, since there was no token for it. */
export class NotSentError extends ApiError {
  override name = 'NotSentError';

  constructor(reason: unknown) {
    const { message = '', status = 401 } = readRecord(reason);
    super(String(message), Number(status), { code: NOT_SENT_CODE });
  }
}

const GENERIC_MESSAGE = 'Something went wrong. Please try again.';

const MAX_DEPTH = 8;

/** The text in an error payload of any shape: a text, a list, or a record with `message`, `error` or validation errors. */
export function coerceErrorMessageText(value: unknown): string {
  return walk(value, 0, new Set());
}

/** `open` holds the lists and records that are being walked, so a cycle ends and a shared record is read twice. */
function walk(value: unknown, depth: number, open: Set<object>): string {
  if (typeof value === 'string') return value;
  if (depth >= MAX_DEPTH) return '';
  if (typeof value === 'number' || typeof value === 'boolean') return String(value);
  if (typeof value !== 'object' || value === null || open.has(value)) return '';

  open.add(value);
  const text = Array.isArray(value)
    ? joinTexts(value.map((item) => walk(item, depth + 1, open)))
    : walkRecord(value as UnknownRecord, depth, open);
  open.delete(value);
  return text;
}

function walkRecord(record: UnknownRecord, depth: number, open: Set<object>): string {
  const main = walk(record.message === undefined ? record.error : record.message, depth + 1, open);
  if (main !== '' && main.trim().toLowerCase() !== 'bad request') return main;

  const errors = isRecord(record.details) ? record.details.validationErrors : null;
  if (!Array.isArray(errors)) return main;
  return joinTexts(errors.map((item) => (isRecord(item) ? walk(item.message, depth + 1, open) : ''))) || main;
}

const joinTexts = (texts: string[]) => texts.filter((text) => text !== '').join(', ');

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

function textOf(value: unknown): string {
  if (value instanceof ApiError) return coerceErrorMessageText(parseBody(value.body)) || value.message;
  return value instanceof Error ? value.message : coerceErrorMessageText(value);
}

function parseBody(body: unknown): unknown {
  return typeof body === 'string' && /^\s*[{[]/.test(body) ? (parseJson(body) ?? body) : body;
}

/** How the phone's, the browser's and Node's HTTP clients word a failure of the network. */
const NETWORK_WORDING = new RegExp(
  [
    'fetch failed|failed to fetch|load failed|network ?error|network request failed|network is unreachable',
    'the network connection was lost|not connected to internet|\\boffline\\b|timed out|timeout',
    'connection[ _](refused|reset|closed)|could not connect to the server',
    'a server with the specified hostname could not be found|unable to resolve host|no address associated with hostname',
    'unknownhostexception|connectexception|nsurlerrordomain|kcfurlerror',
    'enotfound|econnrefused|econnreset|ehostunreach|enetunreach|eai_again',
    'net::err_|err_(internet_disconnected|name_not_resolved|connection_timed_out|network_changed|address_unreachable)',
  ].join('|'),
  'i',
);

/** Whether the network failed, as opposed to a server that answered. */
export function isNetworkError(value: unknown): boolean {
  return isNetworkFailure(value, new Set());
}

function isNetworkFailure(value: unknown, seen: Set<object>): boolean {
  if (isRecord(value)) {
    if (seen.has(value)) return false;
    seen.add(value);
    const { status, originalStatus, name, cause } = value;
    if (status === 0 || status === 'FETCH_ERROR' || status === 'TIMEOUT_ERROR') return true;
    if (originalStatus === 0 || name === 'AbortError') return true;
    if (name === 'AsyncRequireError') return true; // code that the browser fetches on demand
    if (cause !== undefined && cause !== null && isNetworkFailure(cause, seen)) return true;
  }
  return NETWORK_WORDING.test(textOf(value));
}

/** Whether a user would see markup, JSON or an object dump in this text. */
function isUnsafeToShow(text: string): boolean {
  if (/\[object (object|error)\]/i.test(text)) return true;
  if (/<!doctype\s+html|<html[\s>]|^<[a-z]\w*[\s>]/i.test(text)) return true;
  if (/^[{[]|[}\]]$/.test(text) || holdsInOrder(text, '{', '}') || holdsInOrder(text, '[', ']')) return true;
  if (/["'][\w-]+["']\s*:\s*["'\d{[]/.test(text)) return true;
  const opening = text.search(/[{[]/);
  // A key begins where a word begins; without that condition a long word would be tried from each of its letters.
  if (opening >= 0 && /[^\w$-][\d-]*[a-z_$][\w$-]*["']?\s*:/i.test(text.slice(opening))) return true;
  return parseJson(text) !== undefined;
}

function holdsInOrder(text: string, opening: string, closing: string): boolean {
  const from = text.indexOf(opening);
  return from >= 0 && text.includes(closing, from);
}

/** The one line that a user sees of any failure; never empty, never raw data. */
export function getErrorMessage(value: unknown): string {
  if (isNetworkError(value)) return NETWORK_REQUEST_FAILED_MESSAGE;
  const text = textOf(value).trim();
  return text === '' || isUnsafeToShow(text) ? GENERIC_MESSAGE : text;
}

/** An error whose message may be shown. It is the very same one when its message already was. */
export function toUserFacingError(value: unknown): Error {
  const text = getErrorMessage(value);
  if (!(value instanceof Error)) return new Error(text);
  if (value.message === text) return value;
  if (value instanceof ApiError) return new ApiError(text, value.status, value.body);
  const error = new Error(text);
  error.name = value.name;
  return error;
}
