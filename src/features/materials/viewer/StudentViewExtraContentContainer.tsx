import { useEffect } from 'react';
import { ScrollView, View } from 'react-native';
import { saveExtraContentView } from '@/actions/materials';
import { logError } from '@/common/reports/log';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { getReceivedExtraContentResourceSelector } from '@/data/selectors/materials/intervalExtraContents';
import { getSyllabusResourceSelector } from '@/data/selectors/syllabus';
import { getRoleSyllabusIntervalsResource } from '@/data/selectors/syllabusIntervals';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import { Header } from '@/kit/headers/Header';
import type { ScreenNavigator } from '@/kit/navigation';
import { EXTRA_CONTENT_EVENTS } from '@/model/materials/materialEvents';
import type { ExtraContentData } from '@/model/records/materials';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';
import { inferSyllabusIntervalFromSyllabusId } from '@/model/syllabi/intervals';
import { useAppDispatch, useAppSelector, useGetState, useIsOnline } from '@/store/hooks';
import { openAttachment } from '@/ui/attachments/openAttachment';
import { ExtraContent } from '@/ui/materials/ExtraContent';
import { SharingCardHeader } from '@/ui/materials/SharingCardHeader';
import { toBoth, trackMaterial, trackOpenedAttachment } from '@/ui/materials/trackMaterials';
import { MaterialGone } from './MaterialGone';
import { MaterialTitle } from './MaterialTitle';

interface StudentViewExtraContentProps {
  navigator: ScreenNavigator;
  syllabusId: string;
  /** Absent for an announcement, which stands in no chapter. */
  chapterId?: string;
  extraContentId: string;
}

/** One material or announcement, as a student reads it. */
export function StudentViewExtraContentContainer(props: StudentViewExtraContentProps) {
  const { navigator, syllabusId, chapterId, extraContentId } = props;
  const syllabus = useAppSelector(getSyllabusResourceSelector(syllabusId));
  const intervals = useAppSelector(getRoleSyllabusIntervalsResource);
  const interval = intervals.data && inferSyllabusIntervalFromSyllabusId(intervals.data, syllabusId);
  const extraContent = useAppSelector(
    (state) => interval && getReceivedExtraContentResourceSelector(interval, extraContentId)(state),
  );
  const close = () => navigator.dismiss();
  return (
    <ResourceDependency
      leave="close"
      onLeave={close}
      renderMissing={() => <MaterialGone onClose={close} />}
      resources={{
        intervals: checkedResource(intervals, (list) => !!inferSyllabusIntervalFromSyllabusId(list, syllabusId)),
        extraContent: checkedResource(extraContent, (one): one is NonNullable<typeof one> => !!one),
        syllabus: checkedResource(syllabus, (one): one is NonNullable<typeof one> => !!one),
      }}
    >
      {(data) => (
        <ReadMaterial
          chapterNumber={chapterId ? getSyllabusChapterNumber(data.syllabus, chapterId) : undefined}
          close={close}
          extraContent={data.extraContent}
          navigator={navigator}
        />
      )}
    </ResourceDependency>
  );
}

interface ReadMaterialProps extends Pick<StudentViewExtraContentProps, 'navigator'> {
  extraContent: ExtraContentData;
  chapterNumber?: number;
  close(): void;
}

function ReadMaterial({ navigator, extraContent, chapterNumber, close }: ReadMaterialProps) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const isOnline = useIsOnline();
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each opening
  useEffect(() => {
    dispatch(saveExtraContentView(extraContent)).catch(logError);
    trackMaterial(getState(), 'Student viewed extra content', extraContent);
  }, []);
  return (
    <View style={styles.screen}>
      <Header
        leftComponent={<CloseButton color={colors.NEUTRAL_XDARK} onPress={close} testID="close-btn" />}
        withBottomBorder
      >
        <MaterialTitle chapterNumber={chapterNumber} />
      </Header>
      <ScrollView contentContainerStyle={styles.content} style={!isOnline && styles.offline}>
        <SharingCardHeader date={extraContent.updatedAt} />
        <ExtraContent
          disabled={!isOnline}
          extraContent={extraContent}
          onAttachmentPress={(attachment) => {
            void openAttachment(attachment, navigator);
            const from = { 'Accessed From': 'Página do material' };
            const names = toBoth(EXTRA_CONTENT_EVENTS.SyllabusExtraContentOpened);
            trackOpenedAttachment(getState(), extraContent, attachment, from, names);
          }}
        />
      </ScrollView>
    </View>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { alignSelf: 'center', maxWidth: layoutConstants.CONTENT_WIDTH, padding: 16, width: '100%' },
  offline: { opacity: 0.6 },
});
