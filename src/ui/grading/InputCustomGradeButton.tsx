import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useLayoutEffect, useRef, useState } from 'react';
import { Text, TextInput, useWindowDimensions, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { holdUnsavedWork } from '@/common/unsavedWork';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { LiveText } from '@/kit/feedback/LiveText';
import { noBrowserOutline } from '@/kit/noBrowserOutline';
import { useLineInView } from '@/kit/typing/useLineInView';
import { useLatest } from '@/kit/useLatest';
import { chipIcon, filledChip } from './GradeButton';

const isPercentage = (text: string) => /^\d*$/.test(text) && Number(text) <= 100;

interface InputCustomGradeButtonProps {
  /** Called with the accepted digits at each change, even if none is left. */
  onType(digits: string): void;
  onFinish(digits: string): void;
  /** Called instead of `onFinish` if the editing ends without a confirmation: the digits count all the same. */
  onLeave(digits: string): void;
}

/** The input for a grade of the teacher's own. */
export function InputCustomGradeButton({ onType, onFinish, onLeave }: InputCustomGradeButtonProps) {
  const [digits, setDigits] = useState('');
  const [isRefused, setRefused] = useState(false);
  const [isFocused, setFocused] = useState(false);
  const line = useLineInView(isFocused);
  const { fontScale } = useWindowDimensions();

  const change = (text: string) => {
    setRefused(!isPercentage(text));
    if (!isPercentage(text)) return;
    setDigits(text);
    onType(text);
  };
  const isOver = useRef(false);
  const end = (tell: (digits: string) => void) => {
    if (!digits || isOver.current) return;
    isOver.current = true;
    tell(digits);
  };
  const confirm = () => end(onFinish);
  const leave = useLatest(() => end(onLeave));
  useLayoutEffect(() => {
    const release = holdUnsavedWork(() => leave.current());
    return () => {
      release();
      leave.current();
    };
  }, [leave]);
  return (
    <View {...line.area} style={styles.block}>
      <View style={styles.row}>
        <View style={styles.box}>
          <TextInput
            accessibilityLabel="Nota em porcentagem"
            autoFocus
            inputMode="numeric"
            onBlur={() => setFocused(false)}
            onChangeText={change}
            onFocus={() => setFocused(true)}
            onSubmitEditing={confirm}
            style={[styles.input, { width: 36 * fontScale }]}
            testID="CustomGradeInput"
            underlineColorAndroid={colors.TRANSPARENT}
            value={digits}
          />
          <Text style={styles.text}>%</Text>
        </View>
        <ChipButton
          {...filledChip}
          icon={<MaterialCommunityIcons name="check" style={chipIcon} />}
          label="Confirmar"
          onPress={confirm}
        />
      </View>
      {isRefused && <LiveText style={[styles.text, styles.refusal]}>Utilize apenas números entre 0 e 100.</LiveText>}
    </View>
  );
}

const styles = styleSheet.create({
  block: { gap: 4 },
  row: { alignItems: 'center', flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  box: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 16,
    flexDirection: 'row',
    minHeight: 32,
    paddingHorizontal: 12,
  },
  input: {
    ...noBrowserOutline,
    borderBottomColor: colors.BLUE,
    borderBottomWidth: 1,
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 14,
    padding: 0,
    textAlign: 'center',
  },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  refusal: { color: colors.ERROR_RED },
});
