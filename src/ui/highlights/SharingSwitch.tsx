import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { SwitchSelector } from '@/kit/forms/SwitchSelector';
import { Platform } from '@/platform/Platform';

interface SharingSwitchProps {
  isShared: boolean;
  onChange: (isShared: boolean) => void;
  primaryColor: string;
  question?: string;
}

/** Whether a teacher's classes see a highlight. */
export function SharingSwitch({
  isShared,
  onChange,
  primaryColor,
  question = 'Quem deve ver isso:',
}: SharingSwitchProps) {
  const color = isShared ? primaryColor : colors.NEUTRAL_DARK;
  return (
    <View style={styles.row}>
      <SwitchSelector
        accessibilityLabel="Compartilhar com minhas turmas"
        leftColor={colors.NEUTRAL_DARK}
        onValueChange={onChange}
        rightColor={primaryColor}
        scale={Platform.OS === 'ios' ? 0.7 : 1}
        value={isShared}
      />
      <MaterialIcons name={isShared ? 'lock-open' : 'lock-outline'} size={20} color={color} />
      <View style={styles.texts}>
        <Text maxFontSizeMultiplier={1.3} style={styles.question}>
          {question}
        </Text>
        <Text maxFontSizeMultiplier={1.3} style={[styles.answer, { color }]}>
          {isShared ? 'Minhas turmas' : 'Somente eu'}
        </Text>
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 4 },
  texts: { flexShrink: 1 },
  question: { color: colors.NEUTRAL_DARK, fontFamily: 'Lato-Regular', fontSize: 10 },
  answer: { fontFamily: 'Lato-Bold', fontSize: 12 },
});
