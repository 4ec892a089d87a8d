import { useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/colors';
import { styleSheet } from '@/common/styleSheet';
import { CheckBox } from '@/ui/forms/CheckBox';
import { VTextInput } from '@/ui/forms/VTextInput';
import { FieldRow } from '../FieldRow';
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
      <FieldRow icon="lock" iconColor={hasError ? colors.GOLD : undefined}>
        <VTextInput
          autoCapitalize="none"
          autoCorrect={false}
          hasError={hasError}
          onChangeText={onChange}
          onSubmitEditing={onSubmit}
          placeholder={label}
          placeholderTextErrorColor={colors.GOLD}
          placeholderTextFocusColor={colors.NEUTRAL_LIGHTEST}
          returnKeyType="done"
          secureTextEntry={!showPassword}
          testID="password-input"
          underlineErrorColor={colors.GOLD}
          underlineFocusColor={colors.NEUTRAL_LIGHTEST}
          value={value}
        />
      </FieldRow>
      <View style={styles.show}>
        <CheckBox checked={showPassword} containerStyles={styles.left} onPress={() => setShowPassword(!showPassword)}>
          <StyledText style={styles.showText}>Mostrar senha</StyledText>
        </CheckBox>
      </View>
    </>
  );
}

const styles = styleSheet.create({
  show: { flexDirection: 'row', marginLeft: 46 },
  left: { justifyContent: 'flex-start' },
  showText: { color: colors.NEUTRAL_LIGHTEST, fontSize: 14 },
});
