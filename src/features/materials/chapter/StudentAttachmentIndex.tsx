import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { sortBy } from 'es-toolkit';
import { useCallback, useMemo } from 'react';
import { Text, View } from 'react-native';
import { saveExtraContentView } from '@/actions/materials';
import { logError } from '@/common/reports/log';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { getChapterDescriptionFromCollection } from '@/data/selectors/collections';
import { getAllExtraContentsResourceSelector } from '@/data/selectors/materials/intervalExtraContents';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { getTabViews } from '@/kit/gates/getTabViews';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { FlatListWithSVP } from '@/kit/lists/FlatListWithSVP';
import type { Attachment } from '@/model/records/attachment';
import type { ExtraContentData } from '@/model/records/materials';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';
import { useAppDispatch, useAppSelector, useGetState, useIsOnline } from '@/store/hooks';
import { openAttachment } from '@/ui/attachments/openAttachment';
import type { BodyProps } from '@/ui/BodiesContext';
import { trackOpenedAttachment, trackOpenedChapter } from '@/ui/materials/trackMaterials';
import { SharingCard } from './SharingCard';

/** The tab "Materiais" of a chapter for students: what their teachers sent them, the latest change first. */
export function StudentAttachmentIndex(props: BodyProps['student-chapter-materials']) {
  const { chapterId, syllabusId, scrollableViewProps } = props;
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const navigator = useNavigator();
  const isOnline = useIsOnline();
  const extraContents = useAppSelector((state) => {
    const interval = getSelectedSyllabusInterval(state);
    return interval && getAllExtraContentsResourceSelector(interval)(state);
  });
  const syllabus = useAppSelector(getSyllabusWithSubjectsResourceSelector(syllabusId));
  const collectionId = syllabus.data?.collectionId ?? '';
  const isInBook = useAppSelector((state) => !!getChapterDescriptionFromCollection(state, { chapterId, collectionId }));
  const listed = useMemo(
    () =>
      sortBy(extraContents?.data?.filter((one) => one.syllabusId === syllabusId && one.chapterId === chapterId) ?? [], [
        ({ updatedAt }) => -Number(updatedAt ?? 0),
      ]),
    [extraContents?.data, syllabusId, chapterId],
  );

  const openOne = useCallback(
    (extraContent: ExtraContentData, attachment: Attachment) => {
      void openAttachment(attachment, navigator);
      dispatch(saveExtraContentView(extraContent)).catch(logError);
      trackOpenedAttachment(getState(), extraContent, attachment, { 'Accessed From': 'Aba do Capítulo' });
    },
    [dispatch, getState, navigator],
  );
  const open = useCallback(
    (extraContentId: string) =>
      navigator.present({ screen: 'StudentViewExtraContent', props: { syllabusId, chapterId, extraContentId } }),
    [navigator, syllabusId, chapterId],
  );
  const openChapter = useCallback(() => {
    navigator.push({ screen: 'ChapterOverview', props: { syllabusId, chapterId, initialTab: 'content' } });
    trackOpenedChapter(getState(), syllabusId, chapterId);
  }, [getState, navigator, syllabusId, chapterId]);

  return (
    <ResourceDependency {...getTabViews(scrollableViewProps)} resources={{ extraContents, syllabus }}>
      {(data) => (
        <FlatListWithSVP
          contentContainerStyle={styles.content}
          data={listed}
          keyExtractor={({ id }) => id}
          ListEmptyComponent={EmptyList}
          renderItem={({ item }) => (
            <SharingCard
              chapterNumber={data.syllabus ? getSyllabusChapterNumber(data.syllabus, chapterId) : 0}
              disabled={!isOnline}
              extraContent={item}
              onAttachmentPress={openOne}
              onChapterPress={isInBook ? openChapter : undefined}
              onExtraContentPress={open}
            />
          )}
          onRefresh={data.requestRefresh}
          refreshing={data.isRefreshing}
          scrollableViewProps={scrollableViewProps}
        />
      )}
    </ResourceDependency>
  );
}

const EmptyList = () => (
  <View style={styles.empty}>
    <MaterialCommunityIcons color={colors.NEUTRAL_LIGHT} name="inbox" size={84} />
    <Text style={styles.emptyText}>Você ainda não recebeu nenhum material</Text>
    <Text style={styles.text}>Quando você receber, ele irá aparecer aqui.</Text>
  </View>
);

const styles = styleSheet.create({
  content: {
    alignSelf: 'center',
    gap: 16,
    maxWidth: layoutConstants.LANDSCAPE_DEFAULT_MAX_WIDTH,
    padding: 16,
    width: '100%',
  },
  empty: { alignItems: 'center', gap: 12, paddingVertical: 40 },
  emptyText: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 16, maxWidth: 250, textAlign: 'center' },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14, textAlign: 'center' },
});
