import { padDigits } from '@/common/stringUtils';

/** How far a video is. Its times are in seconds. */
export interface Playback {
  /** How many of its addresses have failed. */
  failures: number;
  currentTime: number;
  duration: number;
  isLoading: boolean;
  /** How many reports in a row told the same position. */
  stillReports: number;
  isPaused: boolean;
  /** Stays true until somebody moves to another position. Positions that Android still reports don't count. */
  hasEnded: boolean;
  rate: number;
}

export type PlaybackEvent =
  // what the video reports
  | { type: 'load start' | 'buffering' | 'end' | 'error' }
  | { type: 'load'; duration: number }
  | { type: 'progress'; seconds: number }
  // what people press
  | { type: 'pause' | 'play' | 'next rate' | 'retry' }
  | { type: 'slide' | 'seek'; seconds: number };

export const atStart: Playback = {
  failures: 0,
  currentTime: 0,
  duration: 0,
  isLoading: true,
  stillReports: 0,
  isPaused: false,
  hasEnded: false,
  rate: 1,
};

const rates = [0.5, 1, 1.5, 2];
/** After so many reports without movement, about 0.7 s, the video counts as loading. */
const stallAfter = 6;

export function playOn(now: Playback, event: PlaybackEvent): Playback {
  switch (event.type) {
    case 'load start':
    case 'buffering':
      return now.hasEnded ? now : { ...now, isLoading: true };
    case 'load':
      // A live stream has no end.
      return { ...now, duration: Number.isFinite(event.duration) ? event.duration : 0 };
    case 'progress':
      return now.isPaused || now.hasEnded ? now : progress(now, event.seconds);
    case 'end':
      return { ...now, currentTime: now.duration, isLoading: false, hasEnded: true };
    case 'error':
      return { ...now, failures: now.failures + 1, isLoading: true, hasEnded: false };
    case 'retry':
      return { ...atStart, rate: now.rate };
    case 'pause':
      return { ...now, isPaused: true };
    case 'play':
      return { ...now, isPaused: false };
    case 'next rate':
      return { ...now, rate: rates[rates.indexOf(now.rate) + 1] ?? 0.5 };
    case 'slide':
      return { ...now, currentTime: event.seconds, isPaused: true, hasEnded: false };
    case 'seek':
      return { ...now, currentTime: event.seconds, isPaused: false, hasEnded: false, stillReports: 0 };
  }
}

function progress(now: Playback, seconds: number): Playback {
  const isStill = seconds === now.currentTime;
  if (!isStill || seconds > now.duration) {
    return { ...now, currentTime: Math.min(seconds, now.duration), isLoading: false, stillReports: 0 };
  }
  return { ...now, isLoading: now.isLoading || now.stillReports >= stallAfter, stillReports: now.stillReports + 1 };
}

/** Whoever moves to the end sees the last half a second again: otherwise nothing would seem to happen. */
export const getSeekPosition = (seconds: number, { duration }: Playback) =>
  Math.max(0, duration - seconds < 0.1 ? seconds - 0.5 : seconds);

export function getControl({ isPaused, hasEnded, duration, currentTime }: Playback): 'play' | 'repeat' | 'pause' {
  if (isPaused) return 'play';
  return hasEnded || (duration > 0 && currentTime >= duration) ? 'repeat' : 'pause';
}

/** If a video lasts an hour or more, its position and its length both show hours. */
export function formatTime(seconds: number, withHours: boolean): string {
  const whole = Math.floor(Math.abs(seconds));
  const parts = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60, whole % 60].slice(withHours ? 0 : 1);
  return parts.map((part) => padDigits(part, 2)).join(':');
}
