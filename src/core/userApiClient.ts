import { ApiError, coerceErrorMessageText } from './errors';
import {
  assertMaintenanceOpen,
  getMaintenanceOpeningNo,
  isOrderCancelRequest,
  observeMaintenanceResponse,
} from './maintenanceGate';
import { v1Service, type OperationSchema } from './operations';
import { payloadEncFetch } from './payloadEnc';
import { pick, readAmountOrNull, readRecord } from './read';
import { getSessionNo, requestAccessToken } from './session';
import { getCmsScreenPath, getUserApiBaseUrl } from './settings';

/**
 * Fetch for the user API: refused during maintenance, with the bearer token when there is one, and repeated once with
 * a new token after a 401. It takes no `Request`, whose headers and body would not survive the repeat.
 */
export async function userApiFetch(input: string | URL, init?: RequestInit): Promise<Response> {
  if (!isOrderCancelRequest(input, init)) assertMaintenanceOpen();

  const attempt = async (force: boolean) => {
    const headers = new Headers(init?.headers);
    try {
      const { accessToken } = await requestAccessToken(force ? { force } : undefined);
      headers.set('Authorization', `Bearer ${accessToken}`);
    } catch {
      // Signed out, or no token to be had now: whether the request needs one is for the server to say.
    }
    const openingNo = getMaintenanceOpeningNo();
    const response = await payloadEncFetch(input, { ...init, headers });
    observeMaintenanceResponse(response, openingNo);
    return response;
  };

  const mine = getSessionNo();
  const first = await attempt(false);
  // Sent again after a sign-out, an order would be placed with the next user's token.
  const mayRepeat = first.status === 401 && mine === getSessionNo();
  return mayRepeat ? attempt(true) : first;
}

type PathNames<Url extends string> = Url extends `${string}{${infer Name}}${infer Rest}`
  ? Name | PathNames<Rest>
  : never;

/** What an operation is called with; `path` holds a value for each name in braces. */
export interface OperationParameters {
  path?: Record<string, string | number>;
  /** Fields without a value are left out. */
  query?: object;
  header?: Record<string, string>;
}

export interface OperationInvocation {
  parameters?: OperationParameters;
  body?: unknown;
}

export interface OperationResult {
  /** The parsed answer, for a reader to make sense of; undefined when the answer was empty. */
  data: unknown;
  response: Response;
}

type Body<Schema extends OperationSchema> = Schema extends { mediaType: unknown } ? unknown : undefined;

type Operation<Schema extends OperationSchema> = [PathNames<Schema['url']>] extends [never]
  ? (invocation?: { parameters?: OperationParameters; body?: Body<Schema> }) => Promise<OperationResult>
  : (invocation: {
      parameters: OperationParameters & { path: Record<PathNames<Schema['url']>, string | number> };
      body?: Body<Schema>;
    }) => Promise<OperationResult>;

type Operations = typeof v1Service;

export interface UserApiClient {
  v1: { [Name in keyof Operations]: Operation<Operations[Name]['schema']> } & {
    /** A published content screen. The server's own list of operations leaves it out. */
    cmsControllerGetPublished: Operation<{ method: 'get'; url: '{key}' }>;
  };
}

export type OperationRequest = (
  schema: OperationSchema,
  invocation: OperationInvocation & { baseUrl: string },
) => Promise<OperationResult>;

/** A client with one callable for each operation; every call runs through `request`. */
export function createAPIClient(request: OperationRequest, baseUrl: string): UserApiClient {
  const screen: OperationSchema = { method: 'get', url: getCmsScreenPath() };
  const operations = { ...v1Service, cmsControllerGetPublished: { schema: screen } };
  const callables = Object.entries(operations).map(([name, { schema }]) => [
    name,
    (invocation?: OperationInvocation) => request(schema, { ...invocation, baseUrl }),
  ]);
  return { v1: Object.fromEntries(callables) as UserApiClient['v1'] };
}

/** Each value becomes one segment: ids come from links and messages, and must not lead to another operation. */
function fillPath(template: string, path: OperationParameters['path'] = {}): string {
  return template.replace(/\{(\w+)\}/g, (_braces, name: string) => {
    const value = String(path[name] ?? '');
    // Encoding leaves dots alone, and the URL would climb.
    if (['', '.', '..'].includes(value)) throw new ApiError('Not found', 404, null);
    return encodeURIComponent(value);
  });
}

function operationUrl(baseUrl: string, template: string, { path, query }: OperationParameters): string {
  const pairs = Object.entries(query ?? {})
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`);
  return baseUrl + fillPath(template, path) + (pairs.length > 0 ? `?${pairs.join('&')}` : '');
}

/** Any failure of a call as an `ApiError`: a thrown error, or what the server answered. */
export function toApiError(value: unknown, fallbackStatus: number): ApiError {
  if (value instanceof ApiError) return value;
  if (value instanceof Error) return new ApiError(value.message, fallbackStatus, value);
  const body = readRecord(value);
  const ownStatus = pick(body, 'statusCode', 'status') ?? readRecord(body.upstream).statusCode;
  const status = readAmountOrNull(ownStatus) ?? fallbackStatus;
  const message = coerceErrorMessageText(body.message) || `HTTP ${status === 0 ? 'error' : status}`;
  return new ApiError(message, status, value);
}

/** The parsed answer; the text where it is no JSON. */
async function readAnswer(response: Response): Promise<{ isJson: boolean; answer: unknown }> {
  const text = await response.text();
  if (text === '') return { isJson: true, answer: undefined };
  try {
    return { isJson: true, answer: JSON.parse(text) };
  } catch {
    return { isJson: false, answer: text };
  }
}

const requestOperation: OperationRequest = async (schema, { baseUrl, parameters = {}, body }) => {
  try {
    const headers = new Headers({ Accept: 'application/json', ...parameters.header });
    const hasBody = schema.mediaType !== undefined && body !== undefined;
    if (hasBody) headers.set('Content-Type', 'application/json');

    const response = await userApiFetch(operationUrl(baseUrl, schema.url, parameters), {
      method: schema.method.toUpperCase(),
      headers,
      body: hasBody ? JSON.stringify(body) : undefined,
    });
    const { isJson, answer } = await readAnswer(response);
    if (!response.ok) throw toApiError(answer, response.status);
    // A public network's sign-in page answers 200 to everything; read as data it would be an empty wallet.
    if (!isJson) throw new ApiError('The answer is not from the server', 0, answer);
    return { data: answer, response };
  } catch (error) {
    throw toApiError(error, 0);
  }
};

export const createUserApiClient = () => createAPIClient(requestOperation, getUserApiBaseUrl());

let shared: UserApiClient | null = null;

/** The one client of the app. */
export function userApi(): UserApiClient {
  shared ??= createUserApiClient();
  return shared;
}
