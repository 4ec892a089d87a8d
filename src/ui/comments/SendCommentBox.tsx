import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { ExpandableTextInput } from '@/kit/forms/ExpandableTextInput';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface SendCommentBoxProps {
  commentText: string;
  setCommentText(text: string): void;
  onSendCommentPress(): void;
  canSubmit?: boolean;
  isSubmitting?: boolean;
  shouldBeReadyToType?: boolean;
}

const placeholder = 'Adicione um comentário...';

export function SendCommentBox(props: SendCommentBoxProps) {
  const { commentText, setCommentText, canSubmit = true, isSubmitting = false, shouldBeReadyToType = false } = props;
  return (
    <View style={styles.box}>
      <View style={styles.field}>
        <ExpandableTextInput
          accessibilityLabel={placeholder}
          autoFocus={shouldBeReadyToType}
          borderBottomColor={isSubmitting ? colors.NEUTRAL_DARK : colors.BLUE_TWO}
          editable={!isSubmitting}
          lineHeight={22}
          maxHeight={200}
          onChangeText={setCommentText}
          placeholder={placeholder}
          placeholderTextColor={colors.NEUTRAL_XDARK}
          textStyles={styles.text}
          value={commentText}
        />
      </View>
      <SendButton
        isDisabled={!canSubmit || isSubmitting}
        isSubmitting={isSubmitting}
        onPress={props.onSendCommentPress}
      />
    </View>
  );
}

/** Looks like the field for a comment, but only leads to the thread, where people write. */
export const SendCommentBoxAsButton = ({ onPress }: { onPress(): void }) => (
  <NativeTouchable accessibilityLabel={placeholder} onPress={onPress}>
    <View style={styles.box}>
      <View style={[styles.field, styles.lookalike]}>
        <Text style={[styles.text, styles.placeholder]}>{placeholder}</Text>
      </View>
      <View style={[styles.round, styles.off]}>
        <SendIcon isDisabled />
      </View>
    </View>
  </NativeTouchable>
);

const SendIcon = ({ isDisabled }: { isDisabled: boolean }) => (
  <MaterialIcons color={isDisabled ? colors.NEUTRAL_DARK : colors.BLUE_TWO} name="send" size={18} />
);

type SendButtonProps = { isDisabled: boolean; isSubmitting: boolean; onPress(): void };

function SendButton({ isDisabled, isSubmitting, onPress }: SendButtonProps) {
  if (useIsBigScreen()) {
    return (
      <ChipButton
        color={colors.BLUE_TWO}
        disabled={isDisabled}
        icon={<MaterialIcons name="send" />}
        label="Enviar"
        loading={isSubmitting}
        loadingLabel="Enviando"
        onPress={onPress}
        type="BORDERED"
      />
    );
  }
  return (
    <NativeTouchable accessibilityLabel="Enviar" disabled={isDisabled} onPress={onPress}>
      <View style={[styles.round, isDisabled && styles.off]}>
        {isSubmitting ? (
          <BaseSpinner color={colors.NEUTRAL_DARK} radius={6} thickness={2} />
        ) : (
          <SendIcon isDisabled={isDisabled} />
        )}
      </View>
    </NativeTouchable>
  );
}

const styles = styleSheet.create({
  box: {
    alignItems: 'flex-end',
    backgroundColor: colors.LIGHT_BLUE,
    borderRadius: 8,
    flexDirection: 'row',
    gap: 12,
    padding: 12,
  },
  field: { flex: 1 },
  text: { fontFamily: 'Lato-Regular', fontSize: 16 },
  lookalike: { borderBottomColor: colors.BLUE_TWO, borderBottomWidth: 1, justifyContent: 'center', minHeight: 32 },
  placeholder: { color: colors.NEUTRAL_XDARK },
  round: {
    alignItems: 'center',
    borderColor: colors.BLUE_TWO,
    borderRadius: 16,
    borderWidth: 1,
    height: 32,
    justifyContent: 'center',
    width: 32,
  },
  off: { borderColor: colors.NEUTRAL_DARK },
});
