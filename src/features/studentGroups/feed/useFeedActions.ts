import { useMemo } from 'react';
import { saveExtraContentView } from '@/actions/materials';
import { logError } from '@/common/reports/log';
import { track } from '@/common/reports/track';
import { getChapterSummariesResourceSelector } from '@/data/selectors/chapterSummaries';
import { getChapterDescriptionFromCollection } from '@/data/selectors/collections';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import type { ScreenNavigator } from '@/kit/navigation';
import { openLink } from '@/kit/openLink';
import type { ChapterTabKey } from '@/model/chapters/chapterTabs';
import type { Attachment } from '@/model/records/attachment';
import type { ExtraContentData } from '@/model/records/materials';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import type { TagData } from '@/model/records/tags';
import type { FeedPost, HighlightsPost } from '@/model/studentGroups/feedPosts';
import { getStudentGroupShortName } from '@/model/tags/tagUtils';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { openAttachment } from '@/ui/attachments/openAttachment';
import { trackOpenedAttachment } from '@/ui/materials/trackMaterials';
import { useExtraContentRemoval } from '@/ui/materials/useExtraContentRemoval';
import { useChapterActions } from '../chapterIndex/useChapterActions';

interface Shown {
  navigator: ScreenNavigator;
  syllabus: Syllabus;
  studentGroup: StudentGroup;
  studentGroupTags: TagData[];
}

const question = {
  title: 'Deseja excluir a postagem?',
  pronoun: 'ela',
  cancel: 'Cancelar',
} as const;

/** What can be done on the wall. The functions stay the same: else every post would be drawn again. */
export function useFeedActions(shown: Shown) {
  const { navigator, syllabus, studentGroup, studentGroupTags } = shown;
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const { openPublished } = useChapterActions(shown);
  const remove = useExtraContentRemoval(question);
  return useMemo(() => {
    const place = { syllabusId: syllabus.id, studentGroupId: studentGroup.id };
    const from = {
      'Accessed From': 'SyllabusFeed',
      'Student Group': getStudentGroupShortName(studentGroupTags, studentGroup),
    };
    const logEvent = (name: string, properties: object = {}) =>
      track(name, {
        ...properties,
        syllabusId: syllabus.id,
        syllabusName: syllabus.title,
        studentGroup: from['Student Group'],
        'Accessed From': from['Accessed From'],
      });

    function openChapter(chapterId: string, tab: ChapterTabKey = 'content') {
      const state = getState();
      const { collectionId } = syllabus;
      const chapterDescription = getChapterDescriptionFromCollection(state, { chapterId, collectionId });
      const interval = getSelectedSyllabusInterval(state);
      const summaries = interval && getChapterSummariesResourceSelector(interval)(state).data;
      const chapterSummary = summaries?.[syllabus.id]?.[chapterId];
      if (chapterDescription) void openPublished({ chapterDescription, chapterSummary }, tab);
    }

    return {
      openChapter,
      openHighlights({ highlights: [newest, ...others], chapter }: HighlightsPost) {
        if (others.length > 0) return openChapter(chapter.id, 'highlights');
        if (!newest) return;
        logEvent('Highlight Clicked');
        navigator.present({
          screen: 'HighlightOpener',
          props: { syllabusId: syllabus.id, highlight: newest, studentGroupTags },
        });
      },
      openAttachment(extraContent: ExtraContentData, attachment: Attachment) {
        void openAttachment(attachment, navigator);
        dispatch(saveExtraContentView(extraContent)).catch(logError);
        trackOpenedAttachment(getState(), extraContent, attachment, from);
      },
      create: (extraContentType: 'extraContent' | 'announcement') =>
        navigator.push({ screen: 'ExtraContentCreation', props: { action: 'create', extraContentType, ...place } }),
      edit: (baseExtraContent: ExtraContentData) =>
        navigator.push({
          screen: 'ExtraContentCreation',
          props: {
            action: 'update',
            baseExtraContent,
            extraContentType: baseExtraContent.chapterId ? 'extraContent' : 'announcement',
            ...place,
          },
        }),
      remove,
      joinMeeting(link: string) {
        logEvent('VideoConference Joined', { link });
        void openLink(link);
      },
      tellOpened(posts: readonly FeedPost[], { calendarYear }: SyllabusInterval) {
        const extraContentsCount = posts.filter(({ kind }) => kind === 'material').length;
        const highlightsCount = posts.length - extraContentsCount;
        logEvent('SyllabusFeed Opened', { extraContentsCount, highlightsCount, selectedYear: calendarYear });
      },
    };
  }, [dispatch, getState, navigator, openPublished, remove, syllabus, studentGroup, studentGroupTags]);
}

export type FeedActions = ReturnType<typeof useFeedActions>;
