import { useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CheckBox } from '@/kit/forms/CheckBox';
import { SignOnInput } from '../SignOnInput';
import { StyledText } from '../StyledText';

interface PasswordFieldProps {
  label: string;
  value: string;
  hasError: boolean;
  onChange(text: string): void;
  onSubmit(): void;
}

export function PasswordField({ label, value, hasError, onChange, onSubmit }: PasswordFieldProps) {
  const [showPassword, setShowPassword] = useState(false);
  return (
    <>
      <SignOnInput
        icon="lock"
        iconColor={hasError ? colors.GOLD : undefined}
        hasError={hasError}
        onChangeText={onChange}
        onSubmitEditing={onSubmit}
        placeholder={label}
        placeholderTextFocusColor={colors.NEUTRAL_LIGHTEST}
        secureTextEntry={!showPassword}
        testID="password-input"
        underlineFocusColor={colors.NEUTRAL_LIGHTEST}
        value={value}
      />
      <View style={styles.show}>
        <CheckBox
          checked={showPassword}
          containerStyles={styles.left}
          iconStyles={styles.box}
          onPress={() => setShowPassword(!showPassword)}
        >
          <StyledText style={styles.showText}>Mostrar senha</StyledText>
        </CheckBox>
      </View>
    </>
  );
}

const styles = styleSheet.create({
  show: { flexDirection: 'row', marginLeft: 46 },
  // The row is too low for a finger, so touches above and below it count, too.
  left: { justifyContent: 'flex-start', marginVertical: -11, paddingVertical: 11 },
  box: { color: colors.NEUTRAL_LIGHTEST },
  showText: { color: colors.NEUTRAL_LIGHTEST, fontSize: 14 },
});
