import { Text, useWindowDimensions, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { SubmitButton } from '@/kit/buttons/SubmitButton';

export const SheetCloseButton = ({ onPress }: { onPress: () => void }) => (
  <View style={sheetStyles.corner}>
    <CloseButton accessibilityLabel="Fechar modal" color={colors.NEUTRAL_DARK} onPress={onPress} testID="close-btn" />
  </View>
);

interface SheetButtonProps {
  isLoading?: boolean;
  isPlain?: boolean;
  label: string;
  onPress: () => void;
  primaryColor: string;
  testID?: string;
}

export function SheetButton({ isLoading, isPlain = false, label, onPress, primaryColor, testID }: SheetButtonProps) {
  const { width } = useWindowDimensions();
  return (
    <View style={sheetStyles.button}>
      <SubmitButton
        buttonAction={onPress}
        buttonColors={isPlain ? [colors.NEUTRAL_LIGHTEST, colors.NEUTRAL_LIGHTEST] : [primaryColor, primaryColor]}
        height={40}
        loading={isLoading}
        spinnerColor={primaryColor}
        testID={testID}
        width={Math.min(350, width - 32)}
      >
        <Text style={[sheetStyles.buttonLabel, { color: isPlain ? primaryColor : colors.NEUTRAL_LIGHTEST }]}>
          {label}
        </Text>
      </SubmitButton>
    </View>
  );
}

/** For all that the sheet with a chapter's progress can show. */
export const sheetStyles = styleSheet.create({
  corner: { alignItems: 'flex-end', paddingTop: 8 },
  emoji: { fontSize: 40, textAlign: 'center' },
  title: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Bold',
    fontSize: 20,
    marginVertical: 8,
    textAlign: 'center',
  },
  text: {
    color: colors.NEUTRAL_XDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    lineHeight: 22,
    marginBottom: 12,
    textAlign: 'center',
  },
  button: { marginTop: 8 },
  buttonLabel: { fontFamily: 'Lato-Bold', fontSize: 14 },
  middle: { alignItems: 'center', flexGrow: 1, justifyContent: 'center', padding: 16 },
});
