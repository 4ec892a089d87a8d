/*
 * Draws one answer inside a gray bordered card: header and optional menu in a top row, the text
 * below, attachments last. Header and menu arrive as ready nodes, so the card itself knows nothing
 * of authors or rights. The remaining props go on unchanged to the attachment list, which is left
 * out with its title when there are no attachments.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { GrayBorderedCard } from '@/kit/cards/GrayBorderedCard';
import type { Attachment } from '@/model/records/attachment';
import { AttachmentBox } from '@/ui/attachments/AttachmentBox';

interface PublicAnswerCardProps extends AttachmentListProps {
  answerText: string;
  Header: ReactNode;
  /**
   * Without a menu the header takes the whole row, since its box has `flex: 1`.
   */
  KebabMenu?: ReactNode;
}

export const PublicAnswerCard = ({ answerText, Header, KebabMenu, ...list }: PublicAnswerCardProps) => {
  const styles = sheet.get(list.fontScale);
  return (
    <GrayBorderedCard>
      <View style={styles.top}>
        <View style={styles.author}>{Header}</View>
        {KebabMenu}
      </View>
      <Text style={styles.answer}>{answerText}</Text>
      {list.attachments.length > 0 && <AttachmentList {...list} />}
    </GrayBorderedCard>
  );
};

interface AttachmentListProps {
  attachments: readonly Attachment[];
  fontScale: number;
  /**
   * When this is absent, a press on a box does nothing, owing to the optional call.
   */
  onAttachmentPress?(attachment: Attachment): void;
}

/**
 * Mounted by the card only for a non-empty list. Of three attachments, the one at index 2 gets
 * `last`.
 */
const AttachmentList = ({ attachments, fontScale, onAttachmentPress }: AttachmentListProps) => (
  <View>
    <Text style={sheet.get(fontScale).label}>Materiais adicionados</Text>
    {attachments.map((attachment, index) => (
      <AttachmentBox
        // biome-ignore lint/suspicious/noArrayIndexKey: the same file may be there twice
        key={index}
        attachment={attachment}
        last={index === attachments.length - 1}
        onPress={() => onAttachmentPress?.(attachment)}
      />
    ))}
  </View>
);

const sheet = ScalableStyleSheet.create({
  top: { alignItems: 'flex-start', flexDirection: 'row', justifyContent: 'space-between' },
  author: { flex: 1 },
  answer: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, lineHeight: 24, marginTop: 12 },
  label: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 14, marginBottom: 8, marginTop: 16 },
});
