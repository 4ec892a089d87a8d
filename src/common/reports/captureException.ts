import { exception, message, type Report } from '@/platform/services/crashReports';
import { outline } from './outline';

const outlined = ({ extra, ...report }: Report): Report => ({
  ...report,
  ...(extra && { extra: outline(extra) }),
});

/** `tags.location` names the place that reports, `extra.context` says in English what failed. */
export const captureException = (error: unknown, options: Report) => exception(error, outlined(options));

export const captureMessage = (text: string, options: Report) => message(text, outlined(options));
