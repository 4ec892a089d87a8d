import { useState } from 'react';
import { Text, TextInput, useWindowDimensions, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';

interface CustomOptionProps {
  onConfirm: (seconds: number) => void;
  onBack: () => void;
}

export function CustomOption({ onConfirm, onBack }: CustomOptionProps) {
  const [minutes, setMinutes] = useState(0);
  const [seconds, setSeconds] = useState(0);
  const total = minutes * 60 + seconds;
  return (
    <View style={styles.column}>
      <Text style={styles.text}>Escolha um tempo para cronometrar</Text>
      <View style={styles.row}>
        <TimerInput value={minutes} placeholder="min" label="Minutos" onTimeChange={setMinutes} />
        <Text style={styles.figures}>:</Text>
        <TimerInput value={seconds} placeholder="seg" label="Segundos" onTimeChange={setSeconds} />
      </View>
      <View style={styles.buttons}>
        <ChipButton size="LARGE" label="COMEÇAR" disabled={total === 0} onPress={() => onConfirm(total)} />
        <ChipButton type="TEXT_ONLY" label="VOLTAR" onPress={onBack} />
      </View>
    </View>
  );
}

interface TimerInputProps {
  value: number;
  placeholder: string;
  label: string;
  onTimeChange: (value: number) => void;
}

function TimerInput({ value, placeholder, label, onTimeChange }: TimerInputProps) {
  const { fontScale } = useWindowDimensions();
  return (
    <TextInput
      accessibilityLabel={label}
      clearTextOnFocus
      // Android can't clear the field on focus. Unless its two digits are selected, no others could be typed.
      selectTextOnFocus
      keyboardType="numeric"
      maxLength={2}
      onChangeText={(text) => onTimeChange(Number(text.replace(/\D/g, '')))}
      placeholder={placeholder}
      placeholderTextColor={colors.NEUTRAL_DARK}
      style={[styles.figures, styles.input, { width: 72 * fontScale }]}
      value={value ? String(value) : ''}
    />
  );
}

const styles = styleSheet.create({
  column: { alignItems: 'center', gap: 12 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  row: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  figures: { color: colors.BLUE, fontFamily: 'Lato-Black', fontSize: 32 },
  input: {
    borderBottomColor: colors.NEUTRAL_MEDIUM,
    borderBottomWidth: 1,
    paddingVertical: 4,
    textAlign: 'center',
  },
  buttons: { gap: 4, maxWidth: '100%', width: layoutConstants.SUBMIT_BUTTON_WIDTH },
});
