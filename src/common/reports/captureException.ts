import { exception, message, type Report } from '@/platform/services/crashReports';
import { outline } from './outline';

type ReportOptions = Report;

const outlined = ({ extra, ...report }: ReportOptions): Report => ({
  ...report,
  ...(extra && { extra: outline(extra) }),
});

/** `tags.location` names the place that reports, `extra.context` says in English what failed. */
export const captureException = (error: unknown, options: ReportOptions) => exception(error, outlined(options));

export const captureMessage = (text: string, options: ReportOptions) => message(text, outlined(options));
