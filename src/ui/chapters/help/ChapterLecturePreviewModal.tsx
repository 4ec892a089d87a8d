import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { BottomModal } from '@/kit/modals/BottomModal';
import type { Chapter } from '@/model/models/Chapter';
import type { ContentCard } from '@/model/models/ContentCard';
import { ChapterLecturePreview } from '../../pages/ChapterLecturePreview';
import type { PagePreviewLook } from '../../pages/PagePreview';

interface ChapterLecturePreviewModalProps extends PagePreviewLook {
  /** Absent while it loads. */
  chapter?: Chapter | null;
  visible: boolean;
  onDismissRequest(): void;
  onCardPress(card: ContentCard): void;
}

/** The pages of a chapter in a sheet, to look something up. */
export const ChapterLecturePreviewModal = ({
  chapter,
  visible,
  onDismissRequest,
  onCardPress,
  ...look
}: ChapterLecturePreviewModalProps) => (
  <BottomModal backgroundColor={colors.NEUTRAL_XXLIGHT} visible={visible} onDismissRequest={onDismissRequest}>
    <View style={styles.body}>
      <Text accessibilityRole="header" style={[styles.title, { color: look.primaryColor }]}>
        Relembrar sempre ajuda
      </Text>
      {chapter ? (
        <ChapterLecturePreview
          {...look}
          cards={chapter.cards}
          onCardPress={(card) => {
            onCardPress(card);
            onDismissRequest();
          }}
        />
      ) : (
        <View style={styles.loading}>
          <BaseSpinner />
        </View>
      )}
    </View>
  </BottomModal>
);

const styles = styleSheet.create({
  body: { paddingBottom: 30, paddingTop: 20 },
  title: { fontFamily: 'Lato-Bold', fontSize: 18, marginBottom: 16, paddingHorizontal: 16 },
  loading: { alignItems: 'center', height: layoutConstants.PREVIEW_CARD.HEIGHT, justifyContent: 'center' },
});
