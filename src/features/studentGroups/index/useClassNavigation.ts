import { useMemo } from 'react';
import { track } from '@/common/reports/track';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import type { ScreenNavigator } from '@/kit/navigation';
import { openLink } from '@/kit/openLink';
import type { SyllabusStudentGroup } from '@/model/studentGroups/syllabusStudentGroups';
import { getChapterScreenName } from '@/model/syllabi/getChapterScreenName';
import { isFeatureEnabled } from '@/store/features/isFeatureEnabled';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { openWhereItLies } from '../openWhereItLies';

const logEvent = (name: string, properties: object = {}) =>
  track(name, { 'Accessed From': 'StudentGroupIndex', ...properties });

const describe = ({ syllabus, studentGroupEntity, syllabusTitle }: SyllabusStudentGroup) => ({
  syllabusId: syllabus.id,
  syllabusName: syllabus.title,
  studentGroup: studentGroupEntity.name,
  studentGroupCardTitle: syllabusTitle,
});

/** What the list of classes leads to. The functions stay the same: else every card would be drawn again. */
export function useClassNavigation(navigator: ScreenNavigator) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  return useMemo(() => {
    const openOverview = (card: SyllabusStudentGroup, initialTabKey: 'syllabus-feed' | 'content') =>
      navigator.present({
        screen: 'StudentGroupOverview',
        props: { initialSyllabusId: card.syllabus.id, initialStudentGroupId: card.studentGroupId, initialTabKey },
      });
    const openCover = (card: SyllabusStudentGroup, chapterId: string) => {
      const state = getState();
      const screen = getChapterScreenName(
        getSelectedSyllabusInterval(state),
        state.user,
        isFeatureEnabled(state, 'enable-full-chapter-overview-for-coordinators'),
      );
      const props = {
        syllabusId: card.syllabus.id,
        chapterId,
        initialTab: 'content',
        ...(screen === 'ChapterOverview' && { studentGroupTags: card.studentGroupTags }),
        studentGroupId: card.studentGroupId,
      };
      navigator.push({ screen, props });
    };
    return {
      navigateToStudentGroupSyllabusFeed(card: SyllabusStudentGroup) {
        openOverview(card, 'syllabus-feed');
        logEvent('StudentGroupCard SyllabusFeedButtonClicked', describe(card));
      },
      navigateToStudentGroupContent(card: SyllabusStudentGroup) {
        openOverview(card, 'content');
        logEvent('StudentGroupCard contentShortcutClicked', describe(card));
      },
      navigateToCurrentChapter(card: SyllabusStudentGroup) {
        if (!card.currentChapter) return;
        const { chapterDescription } = card.currentChapter;
        void dispatch(openWhereItLies(chapterDescription, () => openCover(card, chapterDescription.id)));
        logEvent('StudentGroupCard CurrentChapterShortcutClicked', describe(card));
      },
      navigateToStudentGroupVideoConference(card: SyllabusStudentGroup) {
        const { videoConferenceExternalLink: link } = card;
        if (!link) return;
        void openLink(link);
        logEvent('StudentGroupCard VideoConferenceLinkClicked', describe(card));
        logEvent('VideoConference Joined', { link, ...describe(card) });
      },
      navigateToSearchChapter() {
        logEvent('SearchChapter Opened');
        navigator.present({ screen: 'SearchChapter' });
      },
      navigateToQRCodeScanner() {
        navigator.present({ screen: 'QRCodeScanner' });
        logEvent('QRCodeScanner Opened');
      },
    };
  }, [dispatch, navigator, getState]);
}

export type ClassNavigation = ReturnType<typeof useClassNavigation>;
