import { exception, message, type Report } from '@/platform/services/crashReports';

type ReportOptions = Report;

/** `tags.location` names the place that reports, `extra.context` says in English what failed. */
export const captureException = (error: unknown, options: ReportOptions) => exception(error, options);

export const captureMessage = (text: string, options: ReportOptions) => message(text, options);
