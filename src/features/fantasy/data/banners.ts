/*
 * Reads banners from the server's answer, either a bare list or one under `data`, and tells what a
 * tap on one does. Links are sorted out while reading, so `fantasyBannerAction` only has to choose
 * between a page of the app and an outside address.
 */
import { isRecord, readList, readText } from '@/core/read';

import { isPictureAddress } from './fields';

export interface FantasyBanner {
  id: string;
  title: string;
  mediaType: 'image' | 'video';
  mediaUrl: string;
  posterUrl: string | null;
  /** A page of the app, or an address outside it. */
  linkUrl: string | null;
}

export type FantasyBannerAction = { kind: 'route'; href: string } | { kind: 'url'; url: string };

/**
 * Two slashes begin an address on another host, not a path in the app.
 */
const isRoute = (link: string) => link.startsWith('/') && !link.startsWith('//');

export const asFantasyBanners = (value: unknown): FantasyBanner[] =>
  readList(isRecord(value) ? value.data : value, (row) => {
    const title = readText(row.title);
    const mediaUrl = readText(row.mediaUrl);
    const posterUrl = readText(row.posterUrl);
    const linkUrl = readText(row.linkUrl);
    // Without an id, a title or a usable picture address there is no banner; a bad poster or link
    // only becomes null.
    if (typeof row.id !== 'string' || !row.id || !title || !isPictureAddress(mediaUrl)) return null;
    return {
      id: row.id,
      title,
      mediaType: row.mediaType === 'video' ? 'video' : 'image',
      mediaUrl,
      posterUrl: isPictureAddress(posterUrl) ? posterUrl : null,
      linkUrl: isRoute(linkUrl) || linkUrl.startsWith('https://') ? linkUrl : null,
    };
  });

/** What a tap does; a video without a link is played, a picture without one does nothing. */
export function fantasyBannerAction({
  linkUrl,
  mediaType,
  mediaUrl,
}: FantasyBanner): FantasyBannerAction | null {
  if (linkUrl) return isRoute(linkUrl) ? { kind: 'route', href: linkUrl } : { kind: 'url', url: linkUrl };
  return mediaType === 'video' ? { kind: 'url', url: mediaUrl } : null;
}
