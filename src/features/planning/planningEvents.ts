import { type NameConfig, track } from '@/common/reports/track';
import type { ChapterDescription } from '@/model/records/chapter';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { getPeriodName } from '@/model/syllabi/planningRows';
import { getSyllabusSubjectNamesForLogging } from '@/model/syllabi/presentation';
import { getYearName } from '@/model/tags/tagUtils';

/** As the school holds it, never with what somebody is changing. */
type StoredPlan = Pick<JoinedSyllabus, 'periods' | 'schoolYearId' | 'subjects' | 'title'>;
type Titled = Pick<ChapterDescription, 'title'>;

const tellOfPlan = (names: NameConfig, plan: StoredPlan, more: Record<string, string | number> = {}) =>
  track(names, () => ({
    ...more,
    Subject: getSyllabusSubjectNamesForLogging(plan),
    Syllabus: plan.title,
    Year: getYearName(plan.schoolYearId),
  }));

export const logOpenSyllabusEvent = (plan: StoredPlan) =>
  tellOfPlan({ Mixpanel: 'Planning - Open Syllabus Planning', Intercom: 'Opened Syllabus Planning' }, plan);

export const logPeriodsUpdateEvent = (plan: StoredPlan) =>
  tellOfPlan(
    { Mixpanel: 'Planning - Change Chapter Order', Intercom: 'Changed Chapter Order In Syllabus Planning' },
    plan,
  );

export const logChangeDurationEvent = (plan: StoredPlan, chapter: Titled, duration: number) =>
  tellOfPlan(
    { Mixpanel: 'Planning - Change Chapter Duration', Intercom: 'Changed Chapter Duration In Syllabus Planning' },
    plan,
    { 'Chapter Title': chapter.title, Duration: duration },
  );

export const logRemoveChapterEvent = (plan: StoredPlan, chapter: Titled) =>
  tellOfPlan({ Mixpanel: 'Planning - Remove Chapter', Intercom: 'Removed Chapter From Syllabus Planning' }, plan, {
    'Chapter Title': chapter.title,
  });

export function logAddedChaptersEvent(plan: StoredPlan, chapters: readonly Titled[], periodIndex: number) {
  const titles = chapters.map(({ title }) => title);
  const facts = {
    'Chapter Count': titles.length,
    Syllabus: plan.title,
    Period: `${periodIndex + 1} ${getPeriodName(plan)}`,
    'Year Name': getYearName(plan.schoolYearId),
  };
  track('Planning - Add Chapters', { ...facts, 'Chapter Titles': titles });
  // Joined with semicolons: titles hold commas.
  track({ Intercom: 'Added Chapters to Syllabus Planning' }, { ...facts, 'Chapter Titles': titles.join('; ') });
}

export const logOpenReceiptEvent = (plan: StoredPlan) =>
  tellOfPlan({ Mixpanel: 'Planning - Open Receipt', Intercom: 'Opened Syllabus Planning Receipt' }, plan);

export const logExportSyllabusEvent = (plan: StoredPlan) =>
  tellOfPlan({ Mixpanel: 'Planning - Export Syllabus', Intercom: 'Exported Syllabus to Drive' }, plan);
