import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface CommentThreadInfoButtonProps {
  commentCount: number;
  onCommentThreadInfoPress(): void;
}

export const CommentThreadInfoButton = ({ commentCount, onCommentThreadInfoPress }: CommentThreadInfoButtonProps) => (
  <View style={styles.place}>
    <NativeTouchable onPress={onCommentThreadInfoPress}>
      <View style={styles.button}>
        <MaterialCommunityIcons color={colors.BLUE_TWO} name="comment-text-outline" size={16} />
        <Text style={styles.text}>
          {`Ver ${commentCount > 99 ? '99+' : commentCount} ${pluralize(commentCount, 'comentário')}`}
        </Text>
      </View>
    </NativeTouchable>
  </View>
);

const styles = styleSheet.create({
  place: { alignItems: 'flex-end' },
  button: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 32 },
  text: { color: colors.BLUE_TWO, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 14 },
});
