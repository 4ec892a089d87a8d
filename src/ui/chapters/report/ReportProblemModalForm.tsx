import { useState } from 'react';
import { Text, TextInput, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { useLineInView } from '@/kit/typing/useLineInView';

interface ReportProblemModalFormProps {
  errorText: string;
  report: string;
  isSubmitting: boolean;
  onChange: (report: string) => void;
  onSubmit: () => void;
}

export function ReportProblemModalForm({ errorText, report, isSubmitting, ...on }: ReportProblemModalFormProps) {
  const [isEditing, setEditing] = useState(false);
  const line = useLineInView(isEditing);
  return (
    <View {...line.area} onTouchStart={line.touch} style={styles.form}>
      <Text style={styles.title}>Reporte</Text>
      <Text numberOfLines={3} style={styles.prompt}>
        {errorText}
      </Text>
      <TextInput
        accessibilityLabel="Reporte"
        multiline
        numberOfLines={13}
        onBlur={() => setEditing(false)}
        onChangeText={on.onChange}
        onFocus={() => setEditing(true)}
        placeholder="Descreva detalhadamente sua sugestão"
        placeholderTextColor={colors.NEUTRAL_DARK}
        style={styles.input}
        testID="report-problem-modal-form-input"
        textAlignVertical="top"
        value={report}
      />
      <ChipButton
        size="LARGE"
        accessibilityLabel="Enviar reporte"
        label={isSubmitting ? '' : 'Enviar reporte'}
        disabled={!report}
        loading={isSubmitting}
        onPress={on.onSubmit}
        testID="report-problem-modal-form-btn"
      />
    </View>
  );
}

const lineHeight = 22;
const styles = styleSheet.create({
  form: {
    alignSelf: 'center',
    gap: 16,
    maxWidth: layoutConstants.FORM_CONTENT_MAX_WIDTH,
    padding: 24,
    width: '100%',
  },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  prompt: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, lineHeight },
  input: {
    borderColor: colors.NEUTRAL_MEDIUM,
    borderRadius: 8,
    borderWidth: 1,
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    height: 13 * lineHeight,
    lineHeight,
    padding: 12,
  },
});
