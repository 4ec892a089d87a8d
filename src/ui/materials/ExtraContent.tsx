import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo, useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { Attachment } from '@/model/records/attachment';
import type { ExtraContentData } from '@/model/records/materials';
import { AttachmentBox } from '../attachments/AttachmentBox';

interface ExtraContentProps {
  extraContent: ExtraContentData;
  onAttachmentPress(attachment: Attachment): void;
  /** True while the device is offline: the attachments open nothing then, but all texts can be read. */
  disabled?: boolean;
}

interface ExtraContentBaseProps extends ExtraContentProps {
  onExtraContentPress?(extraContent: ExtraContentData): void;
  /** A press on "Ver mais" shows the other attachments. 0 is no limit. */
  numberOfAttachmentsToDisplay?: number;
  showFullText?: boolean;
  showTitle?: boolean;
}

/** The whole of a material or an announcement. */
export const ExtraContent = (props: ExtraContentProps & { showTitle?: boolean }) => (
  <ExtraContentBase {...props} showFullText />
);

/** The beginning of a material or an announcement, on a card. */
export const ExtraContentPreview = (props: Omit<ExtraContentBaseProps, 'showFullText' | 'showTitle'>) => (
  <ExtraContentBase {...props} />
);

const ExtraContentBase = memo(function ExtraContentBase(props: ExtraContentBaseProps) {
  const { extraContent, onAttachmentPress, onExtraContentPress, disabled = false } = props;
  const { numberOfAttachmentsToDisplay: limit = 0, showFullText = false, showTitle = true } = props;
  const { attachments, isAnnouncement, text, title } = extraContent;
  const [isTruncated, setTruncated] = useState(true);
  const hasMore = limit > 0 && attachments.length > limit;
  const shown = hasMore && isTruncated ? attachments.slice(0, limit) : attachments;
  return (
    <View style={styles.content}>
      {showTitle && !!title && <Text style={styles.title}>{title}</Text>}
      {!!text && (
        <Text ellipsizeMode="tail" numberOfLines={showFullText ? undefined : 3} style={styles.text}>
          {text}
        </Text>
      )}
      {shown.length > 0 && (
        <View>
          {shown.map((attachment, index) => (
            <AttachmentBox
              // biome-ignore lint/suspicious/noArrayIndexKey: the same file may be there twice
              key={index}
              attachment={attachment}
              isDisabled={disabled}
              last={index === shown.length - 1}
              onPress={() => onAttachmentPress(attachment)}
            />
          ))}
        </View>
      )}
      {hasMore && (
        <NativeTouchable onPress={() => setTruncated(!isTruncated)}>
          <View style={styles.more}>
            <Text style={styles.action}>{isTruncated ? `Ver mais (${attachments.length - limit})` : 'Ver menos'}</Text>
            <MaterialCommunityIcons
              color={colors.BLUE_TWO}
              name={isTruncated ? 'chevron-down' : 'chevron-up'}
              size={20}
            />
          </View>
        </NativeTouchable>
      )}
      {onExtraContentPress && (
        <View style={styles.open}>
          <NativeTouchable onPress={() => onExtraContentPress(extraContent)} testID="see-extra-content-button">
            <View style={styles.button}>
              <Text style={styles.action}>{isAnnouncement ? 'Ver recado' : 'Ver material'}</Text>
            </View>
          </NativeTouchable>
        </View>
      )}
    </View>
  );
});

const styles = styleSheet.create({
  content: { gap: 12 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, lineHeight: 24 },
  more: { alignItems: 'center', flexDirection: 'row', gap: 4, minHeight: 32 },
  action: { color: colors.BLUE_TWO, fontFamily: 'Lato-Bold', fontSize: 14, textTransform: 'uppercase' },
  open: { alignItems: 'flex-end' },
  button: { justifyContent: 'center', minHeight: 32 },
});
