/** What the app is told about itself, signed in or not: its newest release, and what the editors announce in it. */
import {
  readList,
  readOneOf,
  readRecord,
  readText,
  readTextOrNull,
  readTimeMs,
  type UnknownRecord,
} from '@/core/read';
import { userApi } from '@/core/requestCache';
import { isSafeAddress } from '@/core/safeAddress';
import { noteServersTime } from '@/core/serversTime';
import { getUserApiBaseUrl } from '@/core/settings';

import { qraftReadFn } from './adapters';
import { getPublicJson } from './publicJson';

export interface AppRelease {
  versionName: string;
  downloadUrl: string;
  releaseNotes: string | null;
}

export function coerceActiveAppRelease(body: unknown): AppRelease | null {
  const data = readRecord(readRecord(body).data);
  const latest = readRecord(data.latest);
  const versionName = readText(latest.versionName);
  const url = readText(latest.downloadUrl) || readText(data.latestDownloadUrl);
  if (!versionName || !url) return null;
  const isOurs = url.startsWith('/');
  if (!isOurs && !isSafeAddress(url)) return null;
  const downloadUrl = isOurs ? getUserApiBaseUrl() + url : url;
  return { versionName, downloadUrl, releaseNotes: readTextOrNull(latest.releaseNotes) };
}

/** Always leads to the newest package. */
export const latestAndroidApkUrl = () => `${getUserApiBaseUrl()}/v1/app/releases/android/latest/download`;

/** A pop-up or a banner. */
export interface PromoPlacement {
  id: number;
  title: string | null;
  body: string | null;
  imageUrl: string | null;
  /** Only with a countdown. */
  countdownLabel: string | null;
  /** On the clock of this device. */
  countdownEndsAtMs: number | null;
  /** Label and address of the button come together or not at all. */
  ctaLabel: string | null;
  ctaUrl: string | null;
  /** Where a tap on the placement itself leads. */
  clickUrl: string | null;
  /** The path of the screen that shows it. */
  displayPath: string | null;
  showFrequency: 'once' | 'every_session';
  updatedAt: string;
}

export interface LoginPlacements {
  popup: PromoPlacement | null;
  homeBanners: PromoPlacement[];
  loginBanners: PromoPlacement[];
  pathBanners: PromoPlacement[];
  affiliateBanners: PromoPlacement[];
}

const matching = (pattern: RegExp, value: unknown) => {
  const text = readText(value);
  return pattern.test(text) ? text : null;
};

const IMAGE_URL = /^https?:\/\/\S+$/;
/** A path of the app, or a page elsewhere that nobody can have altered on the way. */
const TARGET = /^(\/(?![/\\])|https:\/\/)/;
const SCREEN_PATH = /^(?=.{2,200}$)\/[a-z0-9][a-z0-9_-]*(\/[a-z0-9_-]+)*$/;

const readTime = (value: unknown) => Date.parse(readText(value));

/** How far the clock of this device runs ahead of the server's; null when the announcements don't tell. */
function readClockAheadMs(data: UnknownRecord, nowMs: number): number | null {
  const serverMs = readTime(data.serverTime);
  return Number.isNaN(serverMs) ? null : nowMs - serverMs;
}

/** `skewMs`: how far the clock of this device runs ahead of the server's. */
function coercePlacement(row: UnknownRecord, skewMs: number): PromoPlacement | null {
  const { id } = row;
  if (typeof id !== 'number' || !Number.isSafeInteger(id)) return null;

  const endsAtMs = readTime(row.countdownEndsAt);
  const countdownEndsAtMs = Number.isNaN(endsAtMs) ? null : endsAtMs + skewMs;
  const ctaLabel = readTextOrNull(row.ctaLabel);
  const ctaUrl = matching(TARGET, row.ctaUrl);
  const hasButton = ctaLabel !== null && ctaUrl !== null;
  const shown = {
    title: readTextOrNull(row.title),
    body: readTextOrNull(row.body),
    imageUrl: matching(IMAGE_URL, row.imageUrl),
    countdownEndsAtMs,
    ctaLabel: hasButton ? ctaLabel : null,
    ctaUrl: hasButton ? ctaUrl : null,
    clickUrl: matching(TARGET, row.clickUrl),
  };
  if (Object.values(shown).every((value) => value === null)) return null;
  return {
    id,
    ...shown,
    countdownLabel: countdownEndsAtMs === null ? null : readTextOrNull(row.countdownLabel),
    displayPath: matching(SCREEN_PATH, readText(row.displayPath).toLowerCase()),
    showFrequency: readOneOf(row.showFrequency, ['once'] as const, 'every_session'),
    updatedAt: readText(row.updatedAt),
  };
}

export function coerceLoginPlacements(body: unknown, nowMs = Date.now()): LoginPlacements {
  const data = readRecord(readRecord(body).data);
  const skewMs = readClockAheadMs(data, nowMs) ?? 0;
  const read = (rows: unknown) => readList(rows, (row) => coercePlacement(row, skewMs));
  /** Older servers send one banner under its own name. */
  const readBanners = (banners: unknown, banner: unknown) =>
    read(Array.isArray(banners) ? banners : [banner]);
  return {
    popup: read([data.popup])[0] ?? null,
    homeBanners: readBanners(data.homeBanners, data.homeBanner),
    loginBanners: readBanners(data.loginBanners, data.loginBanner),
    pathBanners: read(data.pathBanners).filter(({ displayPath }) => displayPath !== null),
    affiliateBanners: read(data.affiliateBanners),
  };
}

export const coerceLoginPopup = (body: unknown, nowMs?: number) => coerceLoginPlacements(body, nowMs).popup;

export const getActiveAndroidRelease = async () =>
  coerceActiveAppRelease(await getPublicJson('/v1/app/releases?platform=android'));

export async function getLoginPlacements(): Promise<LoginPlacements> {
  const askedMs = Date.now();
  const body = await getPublicJson('/v1/app/login-popup');
  noteServersTime(readTimeMs(readRecord(readRecord(body).data).serverTime), askedMs);
  return coerceLoginPlacements(body);
}

export const getLoginPopup = async () => (await getLoginPlacements()).popup;

export const releasesApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getActiveAppRelease: build.query({
      queryFn: (_none: void) => qraftReadFn(getActiveAndroidRelease),
    }),
    getLoginPopup: build.query({ queryFn: (_none: void) => qraftReadFn(getLoginPopup) }),
    getLoginPlacements: build.query({ queryFn: (_none: void) => qraftReadFn(getLoginPlacements) }),
  }),
});

export const { useGetActiveAppReleaseQuery, useGetLoginPopupQuery, useGetLoginPlacementsQuery } = releasesApi;
