import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useContext, useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { FormFieldContext } from '@/kit/forms/FormFieldContext';
import { type FormTextInputProps, TextInput } from '@/kit/forms/TextInput';

type PasswordInputProps = Pick<
  FormTextInputProps,
  | 'value'
  | 'onChange'
  | 'onEndEditing'
  | 'onSubmitEditing'
  | 'placeholder'
  | 'ref'
  | 'returnKeyType'
  | 'size'
  | 'primaryColor'
  | 'allowFontScaling'
> & {
  /** Whether "VER SENHA" is written beside the icon of an eye. */
  showLabel?: boolean;
};

export function PasswordInput({ showLabel = true, allowFontScaling = true, ...input }: PasswordInputProps) {
  const { label = input.placeholder ?? 'Senha' } = useContext(FormFieldContext);
  const [isShown, setShown] = useState(false);
  const [toggleWidth, setToggleWidth] = useState(0);
  const does = isShown ? 'OCULTAR SENHA' : 'VER SENHA';
  return (
    <View>
      <TextInput
        {...input}
        accessibilityLabel={label}
        allowFontScaling={allowFontScaling}
        autoCapitalize="none"
        autoCorrect={false}
        extraStyles={{ paddingRight: toggleWidth }}
        secureTextEntry={!isShown}
        testID="password-input"
      />
      <View
        onLayout={({ nativeEvent }) => setToggleWidth(nativeEvent.layout.width)}
        pointerEvents="box-none"
        style={styles.toggle}
      >
        <ChipButton
          accessibilityLabel={does}
          allowFontScaling={allowFontScaling}
          color={showLabel ? colors.LIGHT_BLUE : colors.TRANSPARENT}
          icon={<MaterialCommunityIcons name={isShown ? 'eye-off' : 'eye'} style={styles.eye} />}
          iconSide={showLabel ? 'left' : 'right'}
          label={showLabel ? does : ''}
          maskColor={colors.DARK_BLUE}
          onPress={() => setShown(!isShown)}
          size={showLabel ? 'MINIATURE' : 'LARGE'}
        />
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  toggle: {
    bottom: 0,
    justifyContent: 'center',
    paddingHorizontal: 10,
    position: 'absolute',
    right: -10,
    top: 0,
  },
  eye: { fontSize: 16 },
});
