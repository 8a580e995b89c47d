/*
 * Talks to the auth service over HTTP. The client builds one transport from its options and hands
 * it to three groups of endpoints, whose methods fix only the HTTP method, path and body. Each
 * request then takes the same path: the transport joins the URL, adds the headers and bearer
 * token, sends, and reads the whole answer as text. An accepted answer comes back as parsed JSON
 * or plain text, typed `unknown`, so the caller has to check its shape. A refused one is thrown as
 * a `VelunAuthError` with its status and raw body.
 */
import { isRecord } from '@/core/read';

export interface AuthClientOptions {
  baseUrl: string;
  fetch?: typeof fetch;
  defaultHeaders?: Record<string, string>;
  credentials?: RequestCredentials;
  /** Asked at every request; it wins over `accessToken`. */
  getAccessToken?: () => string | null | undefined;
  accessToken?: string;
}

/** A refusal of the auth service. Failures of the network itself pass as they come. */
export class VelunAuthError extends Error {
  override name = 'VelunAuthError';

  constructor(
    message: string,
    readonly status: number,
    readonly body: string,
    /** The body as JSON, or the text where it is none. */
    readonly payload?: unknown,
  ) {
    super(message);
  }
}

type Method = 'GET' | 'POST' | 'PATCH' | 'DELETE';
type Headers = Record<string, string>;

export class HttpTransport {
  readonly baseUrl: string;
  private readonly staticAccessToken: string | undefined;

  constructor(private readonly options: AuthClientOptions) {
    this.baseUrl = options.baseUrl.replace(/\/$/, '');
    // A blank token becomes undefined, so that no empty `Bearer` header is ever built from it.
    this.staticAccessToken = options.accessToken?.trim() || undefined;
  }

  resolveBearer(): string | undefined {
    // Asked anew at each call, so a token renewed meanwhile is used at once. When the getter is
    // missing or gives null or blank text, the fixed token takes over.
    return this.options.getAccessToken?.()?.trim() || this.staticAccessToken;
  }

  url(path: string): string {
    return `${this.baseUrl}${path.startsWith('/') ? '' : '/'}${path}`;
  }

  /** The answer as JSON; as text where it is none. */
  async requestJson(method: Method, path: string, body?: unknown, headers?: Headers): Promise<unknown> {
    // Only undefined means no body. A null is sent, as the JSON text "null".
    const hasBody = body !== undefined;
    // The content type is spread first, so a default or given header spelled the same way replaces
    // it.
    const { text, response } = await this.send(path, {
      method,
      headers: { ...(hasBody && { 'Content-Type': 'application/json' }), ...this.headers(headers) },
      body: hasBody ? JSON.stringify(body) : undefined,
    });
    // Parsed before the status is checked, because a refusal may carry its `message` in JSON too.
    // An empty answer is no JSON and stays ''.
    const payload = parseOrKeep(text);
    if (response.ok) return payload;
    // The server's own message is preferred; without one the error names only the status, such as
    // "Request failed with status 502" for a gateway's HTML page.
    const told = isRecord(payload) && typeof payload.message === 'string' ? payload.message : null;
    throw new VelunAuthError(told ?? refusal(response), response.status, text, payload);
  }

  /**
   * Returns the text untouched, so an answer such as "12" stays a string. Its errors carry no
   * `payload`.
   */
  async getText(path: string): Promise<string> {
    const { text, response } = await this.send(path, { method: 'GET', headers: this.headers() });
    if (response.ok) return text;
    throw new VelunAuthError(refusal(response), response.status, text);
  }

  private headers(given?: Headers): Headers {
    // Later spreads win: headers given for one request replace defaults of the same spelling.
    const headers = { ...this.options.defaultHeaders, ...given };
    const bearer = this.resolveBearer();
    // Header names ignore case, so an "authorization" from the defaults or the caller also counts.
    // Adding a second one would make fetch join both values into one header.
    const named = Object.keys(headers).some((name) => name.toLowerCase() === 'authorization');
    return bearer && !named ? { ...headers, Authorization: `Bearer ${bearer}` } : headers;
  }

  private async send(path: string, init: RequestInit): Promise<{ text: string; response: Response }> {
    // The global fetch is looked up at each request rather than once at construction, so a
    // replacement installed later, as tests do, takes effect.
    const { credentials, fetch: send = fetch } = this.options;
    // The key is left out when no credentials are set, which leaves the platform's own default in
    // force.
    const request = credentials ? { ...init, credentials } : init;
    // Browsers refuse a fetch that is called as a method of something else.
    const response = await send.call(globalThis, this.url(path), request);
    return { response, text: await response.text() };
  }
}

const refusal = ({ status }: Response) => `Request failed with status ${status}`;

/**
 * Never throws. Whatever parses is taken as JSON, so "12" becomes the number 12, while "<html>"
 * and '' come back as they are.
 */
export function parseOrKeep(text: string): unknown {
  try {
    return JSON.parse(text) as unknown;
  } catch {
    return text;
  }
}

export class AuthApi {
  constructor(readonly http: HttpTransport) {}

  /**
   * The endpoints are arrow functions held in fields, so they keep their `this` when passed around
   * on their own.
   */
  signUp = (body: unknown) => this.http.requestJson('POST', '/v1/auth/sign-up', body);
  signIn = (body: unknown) => this.http.requestJson('POST', '/v1/auth/sign-in', body);
  signInWithPersonalAccessToken = (body: unknown) =>
    this.http.requestJson('POST', '/v1/auth/sign-in/personal-access-token', body);
  /**
   * Without an argument this still posts "{}" with a JSON content type, not an empty request.
   */
  refresh = (body: unknown = {}) => this.http.requestJson('POST', '/v1/auth/refresh', body);
  signOut = (body: unknown = {}) => this.http.requestJson('POST', '/v1/auth/sign-out', body);
  sendPhoneOtp = (body: unknown) => this.http.requestJson('POST', '/v1/auth/phone/send-otp', body);
  verifyPhone = (body: unknown) => this.http.requestJson('POST', '/v1/auth/phone/verify', body);
  m2mToken = (body: unknown) => this.http.requestJson('POST', '/v1/auth/m2m/token', body);
}

/** Encodes the ids in it, or one with a slash would name another operation. */
const path = (texts: TemplateStringsArray, ...ids: string[]) =>
  String.raw({ raw: texts }, ...ids.map(encodeURIComponent));

const PERSONAL_TOKENS = '/v1/users/me/personal-access-tokens';

export class UsersApi {
  constructor(readonly http: HttpTransport) {}

  me = () => this.http.requestJson('GET', '/v1/users/me');
  listPersonalAccessTokens = () => this.http.requestJson('GET', PERSONAL_TOKENS);
  createPersonalAccessToken = (body: unknown) => this.http.requestJson('POST', PERSONAL_TOKENS, body);
  /**
   * Only the id goes through the encoding tag; the constant's own slashes must stay slashes. An id
   * "a/b" ends the path as "/a%2Fb".
   */
  revokePersonalAccessToken = (id: string) => this.http.requestJson('DELETE', PERSONAL_TOKENS + path`/${id}`);
}

export interface ListUsersQuery {
  page?: number;
  limit?: number;
  applicationId?: string;
  search?: string;
}

/** The applications of the auth service, with their roles, permissions and users. */
const app = (texts: TemplateStringsArray, ...ids: string[]) => `/v1/admin/applications${path(texts, ...ids)}`;

export class AdminApi {
  constructor(readonly http: HttpTransport) {}

  listUsers = ({ page, limit, applicationId, search }: ListUsersQuery = {}) => {
    // Values that are missing, blank or 0 are dropped, so the server applies its own defaults. {
    // page: 2, limit: 0, search: ' ann ' } asks for "?page=2&search=ann".
    const asked = Object.entries({ page, limit, applicationId, search: search?.trim() })
      .map(([name, value]) => [name, String(value ?? '')])
      .filter(([, value]) => value !== '' && value !== '0');
    const query = new URLSearchParams(asked).toString();
    // With nothing asked the query is '', and the path then carries no lone "?".
    return this.http.requestJson('GET', `/v1/admin/users${query && `?${query}`}`);
  };

  /**
   * The empty template gives the bare collection path, "/v1/admin/applications".
   */
  listApplications = () => this.http.requestJson('GET', app``);
  createApplication = (body: unknown) => this.http.requestJson('POST', app``, body);
  patchApplication = (id: string, body: unknown) => this.http.requestJson('PATCH', app`/${id}`, body);
  deleteApplication = (id: string) => this.http.requestJson('DELETE', app`/${id}`);

  listRolesForApplication = (id: string) => this.http.requestJson('GET', app`/${id}/roles`);
  createApplicationRole = (id: string, body: unknown) =>
    this.http.requestJson('POST', app`/${id}/roles`, body);
  updateApplicationRole = (id: string, roleId: string, body: unknown) =>
    this.http.requestJson('PATCH', app`/${id}/roles/${roleId}`, body);
  deleteApplicationRole = (id: string, roleId: string) =>
    this.http.requestJson('DELETE', app`/${id}/roles/${roleId}`);

  listPermissionsForApplication = (id: string) => this.http.requestJson('GET', app`/${id}/permissions`);
  createPermission = (id: string, body: unknown) =>
    this.http.requestJson('POST', app`/${id}/permissions`, body);
  deletePermission = (id: string, permissionId: string) =>
    this.http.requestJson('DELETE', app`/${id}/permissions/${permissionId}`);

  createApplicationUser = (id: string, body: unknown) =>
    this.http.requestJson('POST', app`/${id}/users`, body);
  getApplicationUser = (id: string, userId: string) =>
    this.http.requestJson('GET', app`/${id}/users/${userId}`);
  patchApplicationUser = (id: string, userId: string, body: unknown) =>
    this.http.requestJson('PATCH', app`/${id}/users/${userId}`, body);
  setUserRolesForApplication = (id: string, userId: string, body: unknown) =>
    this.http.requestJson('PATCH', app`/${id}/users/${userId}/roles`, body);
}

export class VelunAuthClient {
  readonly http: HttpTransport;
  readonly auth: AuthApi;
  readonly users: UsersApi;
  readonly admin: AdminApi;

  constructor(options: AuthClientOptions) {
    // Must come first: the three groups below share this one transport, and with it the base URL,
    // default headers and token source.
    this.http = new HttpTransport(options);
    this.auth = new AuthApi(this.http);
    this.users = new UsersApi(this.http);
    this.admin = new AdminApi(this.http);
  }

  getHealth = () => this.http.getText('/health');
}

export const createVelunAuthClient = (options: AuthClientOptions) => new VelunAuthClient(options);
