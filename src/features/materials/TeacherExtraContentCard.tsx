import { memo } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { styleSheet } from '@/common/styles/styleSheet';
import type { TeacherExtraContent } from '@/model/materials/extraContentClasses';
import type { Attachment } from '@/model/records/attachment';
import { ExtraContentPreview } from '@/ui/materials/ExtraContent';
import { TeacherExtraContentHeader } from './TeacherExtraContentHeader';

export interface TeacherExtraContentCardProps {
  extraContent: TeacherExtraContent;
  /** Set while offline: the material can be read, but its attachments and its menu stay closed. */
  disabled: boolean;
  /** Only its own teacher may change a material, and only in the current interval. */
  isCardReadOnly: boolean;
  primaryColor: string;
  showClassTags?: boolean;
  showViewersCount?: boolean;
  onAttachmentPress(attachment: Attachment): void;
  onExtraContentPress?(id: string): void;
  onEditExtraContentPress?(extraContent: TeacherExtraContent): void;
  onDeleteExtraContentPress?(extraContent: TeacherExtraContent): void;
  onOpenStudentReportPress?(id: string): void;
}

/** A material of a chapter, as teachers see it in a list. */
export const TeacherExtraContentCard = memo(function TeacherExtraContentCard(props: TeacherExtraContentCardProps) {
  const { extraContent, disabled, onAttachmentPress, onExtraContentPress } = props;
  return (
    <View style={[styles.card, disabled && styles.disabled]} testID={extraContent.id}>
      <TeacherExtraContentHeader {...props} />
      <ExtraContentPreview
        disabled={disabled}
        extraContent={extraContent}
        numberOfAttachmentsToDisplay={3}
        onAttachmentPress={onAttachmentPress}
        onExtraContentPress={onExtraContentPress && (({ id }) => onExtraContentPress(id))}
      />
    </View>
  );
});

const styles = styleSheet.create({
  card: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 8,
    gap: 12,
    marginBottom: 16,
    padding: 16,
    ...dropShadow({ opacity: 0.3 }),
  },
  disabled: { opacity: 0.6 },
});
