/*
 * Turns one activity, the records shared by the list and an optional report into the props of a
 * TeacherActivityCard. The row is memoized and compares its four props by identity, so the parent
 * must keep actions and records the same objects between renders. It works out here what a card
 * may show and do, and leaves the drawing to the card.
 */
import { memo } from 'react';
import type { StudentGroupActivityReport } from '@/data/graphql/studentGroupActivityReports';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import {
  type Circumstances,
  type EnabledActivityActions,
  getActivityOptions,
  getCardPress,
} from '@/model/activities/cardActions';
import type { TagsAndStudentGroup } from '@/model/activities/joinTagsAndStudentGroup';
import type { NumberedChapter } from '@/model/activities/labels';
import type { Activity } from '@/model/records/activity';
import type { Member } from '@/model/records/people';
import { getStudentGroupShortName } from '@/model/tags/tagUtils';
import { TeacherActivityCard } from '@/ui/activities/TeacherActivityCard';
import { getKebabOptions } from '../actions/getKebabOptions';

/**
 * The tags and the class are joined to the activity beforehand; the row needs both for the short
 * name of the class.
 */
export type ListedActivity = Activity & TagsAndStudentGroup;

/** What all cards of a list share. It stays the same object until something of it changes. */
export interface CardRecords {
  circumstances: Circumstances;
  /**
   * A function and not a boolean: it is asked at the moment of use, so going offline doesn't
   * change the records and redraw the cards.
   */
  isOnline(): boolean;
  /**
   * Has an answer for unknown ids too, so the row can map over chapterIds without a check.
   */
  getChapter(id: string): NumberedChapter;
  /**
   * Partial, because an author may have left: the lookup then gives undefined and the card gets no
   * name.
   */
  membersById: Readonly<Partial<Record<string, Member>>>;
  isSchoolChain: boolean;
  syllabusColor: string;
  /** Which cards show whether their activity is fully corrected. */
  tellsGrading: 'never' | 'of graded ones' | 'always';
}

/**
 * Passing whole maps or new closures here would defeat the memo, as each would differ at every
 * render of the list.
 */
interface TeacherActivityRowProps {
  activity: ListedActivity;
  actions: EnabledActivityActions;
  records: CardRecords;
  /** The report comes after the card, and may not come at all. */
  report?: StudentGroupActivityReport;
}

/** One activity in the list of a class. */
export const TeacherActivityRow = memo(function TeacherActivityRow({
  activity,
  actions,
  records,
  report,
}: TeacherActivityRowProps) {
  const { circumstances, getChapter, isOnline, isSchoolChain, membersById, syllabusColor, tellsGrading } = records;
  // With 'of graded ones' an ungraded activity gives false, and the card then gets undefined for
  // isActivityFullyGraded even if its report says true.
  const isGradingTold = tellsGrading === 'always' || (tellsGrading === 'of graded ones' && activity.isGraded);
  // Without a press for this reader onPress stays undefined, rather than being a function that
  // does nothing.
  const canBePressed = getCardPress(activity, circumstances.reader) !== null;
  // The fallbacks use ?? so that a real 0 survives: a delivery rate of 0 reaches the card as 0,
  // and only a missing value becomes null.
  return (
    <CenteredGrid>
      <TeacherActivityCard
        activity={activity}
        activityDeliveryRate={report?.deliveryRate ?? null}
        activityGradeAverage={report?.gradeAverage ?? null}
        activityMaxGrade={report?.maxGrade ?? null}
        authorName={activity.authorId ? membersById[activity.authorId]?.name : undefined}
        chapters={activity.chapterIds.map(getChapter)}
        isActivityFullyGraded={isGradingTold ? report?.isFullyGraded : undefined}
        isSchoolChain={isSchoolChain}
        isSyllabusIntervalCurrent={circumstances.isIntervalCurrent}
        kebabOptions={getKebabOptions(activity, getActivityOptions(activity, circumstances), actions, isOnline)}
        onPress={canBePressed ? () => actions.onHomeworkCardPress(activity, 'Aba de atividades') : undefined}
        studentGroupName={getStudentGroupShortName(activity.tags, activity.studentGroup)}
        syllabusColor={syllabusColor}
      />
    </CenteredGrid>
  );
});
