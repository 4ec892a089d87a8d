import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { describeHowManyDaysAgo } from '@/common/dateUtils';
import { getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import type { Member } from '@/model/records/people';

export type HighlightAuthor = Pick<Member, 'name' | 'profilePictureURI'>;

interface ActionAuthorAndTimestampIndicatorProps {
  author?: HighlightAuthor;
  actionText: string;
  timestamp?: Date | string;
  style?: StyleProp<ViewStyle>;
}

const unknownAuthor: HighlightAuthor = { name: 'Autor Desconhecido' };

/** "Lia comentou um trecho", and how long ago. */
export const ActionAuthorAndTimestampIndicator = ({
  author = unknownAuthor,
  actionText,
  timestamp,
  style,
}: ActionAuthorAndTimestampIndicatorProps) => (
  <View style={[styles.row, style]}>
    <ProfilePicture pictureSize={42} pictureURI={author.profilePictureURI} memberName={author.name} />
    <View style={styles.lines}>
      <Text style={styles.action}>{`${getFirstPart(author.name)} ${actionText}`}</Text>
      <Text style={styles.age}>{timestamp ? describeHowManyDaysAgo(timestamp) : ''}</Text>
    </View>
  </View>
);

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', flexShrink: 1, gap: 8 },
  lines: { flexShrink: 1 },
  action: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 13 },
  age: { color: colors.NEUTRAL_DARK, fontFamily: 'Lato-Italic', fontSize: 13 },
});
