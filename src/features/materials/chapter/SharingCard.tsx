import { memo } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { styleSheet } from '@/common/styles/styleSheet';
import type { Attachment } from '@/model/records/attachment';
import type { ExtraContentData } from '@/model/records/materials';
import { ExtraContentPreview } from '@/ui/materials/ExtraContent';
import { SharingCardHeader } from '@/ui/materials/SharingCardHeader';

interface SharingCardProps {
  extraContent: ExtraContentData;
  chapterNumber: number;
  disabled: boolean;
  /** Absent for a chapter that left its book. */
  onChapterPress?(): void;
  onAttachmentPress(extraContent: ExtraContentData, attachment: Attachment): void;
  onExtraContentPress(id: string): void;
}

/** A material, as the students get it. */
export const SharingCard = memo(function SharingCard(props: SharingCardProps) {
  const { extraContent, chapterNumber, disabled, onChapterPress, onAttachmentPress, onExtraContentPress } = props;
  return (
    <View style={[styles.card, disabled && styles.disabled]} testID={extraContent.id}>
      <SharingCardHeader
        chapterNumber={chapterNumber}
        date={extraContent.updatedAt}
        disabled={disabled}
        onChapterPress={onChapterPress}
      />
      <ExtraContentPreview
        disabled={disabled}
        extraContent={extraContent}
        numberOfAttachmentsToDisplay={3}
        onAttachmentPress={(attachment) => onAttachmentPress(extraContent, attachment)}
        onExtraContentPress={({ id }) => onExtraContentPress(id)}
      />
    </View>
  );
});

const styles = styleSheet.create({
  card: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 8,
    padding: 16,
    ...dropShadow({ opacity: 0.2 }),
  },
  disabled: { opacity: 0.6 },
});
