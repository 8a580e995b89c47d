import { timeFormatter } from '@/core/localTime';

const formatTime = timeFormatter(
  { day: '2-digit', month: 'short', hour: '2-digit', minute: '2-digit', hour12: true },
  'en-IN',
);

/** Some databases write 2026-01-05 10:00:00.123456+00, which the phone's engine can't read. */
const repaired = (createdAt: string) =>
  createdAt
    .replace(/\s/, 'T')
    .replace(/(\.\d{3})\d+/, '$1')
    .replace(/([+-]\d\d)$/, '$1:00');

/** Epoch milliseconds of the time that is shown. */
export function requestTimeMs(createdAt: string): number | null {
  const written = createdAt.trim();
  const timeMs = [repaired(written), written].map((text) => Date.parse(text)).find(Number.isFinite);
  return timeMs ?? null;
}

/** 05 Jan, 10:00 am; what can't be read stands as it came, without its fractions. */
export function formatRequestTime(createdAt: string): string {
  const timeMs = requestTimeMs(createdAt);
  return timeMs === null ? createdAt.trim().replace(/\.\d.*$/, '') : formatTime(new Date(timeMs));
}
