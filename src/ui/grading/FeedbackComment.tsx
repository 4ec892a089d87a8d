import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { GhostButton } from '@/kit/buttons/GhostButton';
import { useSegmentFont } from '@/kit/contexts/SegmentContext';
import { ExpandableTextInput } from '@/kit/forms/ExpandableTextInput';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { fingertip } from '@/kit/touch/useTouchRoom';
import { useTypedText } from '@/kit/typing/useTypedText';

interface FeedbackCommentProps {
  place: string;
  comment: string | null;
  onChange: (comment: string) => void;
  onFinish: () => void;
}

const buttons = {
  none: { label: 'COMENTAR', icon: undefined },
  editing: { label: 'SALVAR COMENTÁRIO', icon: 'content-save' },
  written: { label: 'EDITAR COMENTÁRIO', icon: 'pencil' },
} as const;

/** What the teacher writes under an answer. The input is only there while somebody writes, not under each answer. */
export function FeedbackComment({ place, comment, onChange, onFinish }: FeedbackCommentProps) {
  const fontFamily = useSegmentFont();
  const typed = useTypedText({
    place,
    storedText: comment,
    onStore: onChange,
    onEnd: (_, isChanged) => isChanged && onFinish(),
  });
  const { label, icon } = buttons[typed.isEditing ? 'editing' : typed.text ? 'written' : 'none'];
  return (
    <View {...typed.area} style={styles.area}>
      {typed.isEditing && (
        <ExpandableTextInput
          {...typed.input}
          accessibilityLabel="Comentário"
          borderBottomColor={colors.BLUE_TWO}
          lineHeight={styles.text.lineHeight}
          placeholder="Ressalte pontos positivos e de melhoria"
          placeholderTextColor={colors.NEUTRAL_XDARK}
          textStyles={[styles.text, { fontFamily }]}
        />
      )}
      {!typed.isEditing && !!typed.text && (
        <NativeTouchable accessibilityRole="button" onPress={typed.start}>
          <View style={styles.written}>
            <Text style={[styles.text, { fontFamily }]}>{typed.text}</Text>
          </View>
        </NativeTouchable>
      )}
      <View style={styles.end}>
        <GhostButton
          disabled={typed.isEditing && !typed.text}
          icon={icon && <MaterialCommunityIcons name={icon} style={styles.icon} />}
          label={label}
          onPress={typed.toggle}
        />
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  area: { gap: 8 },
  written: {
    borderBottomColor: colors.BLUE_TWO,
    borderBottomWidth: 1,
    justifyContent: 'flex-end',
    minHeight: fingertip,
    padding: 2,
  },
  text: { color: colors.NEUTRAL_XXDARK, fontSize: 14, lineHeight: 18 },
  end: { alignItems: 'flex-end' },
  icon: { fontSize: 16 },
});
