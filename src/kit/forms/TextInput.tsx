import { type ReactNode, type Ref, useContext, useState } from 'react';
import {
  TextInput as PlatformTextInput,
  type StyleProp,
  type TextInputInstance,
  type TextInputProps,
  type TextStyle,
  View,
} from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useSegmentFont } from '../contexts/SegmentContext';
import { noBrowserOutline } from '../noBrowserOutline';
import { useLineInView } from '../typing/useLineInView';
import { useIsEditable } from './ClosedWhileSending';
import { FormFieldContext } from './FormFieldContext';

export type FormTextInputProps = Pick<
  TextInputProps,
  | 'accessibilityLabel'
  | 'value'
  | 'onSubmitEditing'
  | 'placeholder'
  | 'editable'
  | 'keyboardType'
  | 'autoCapitalize'
  | 'autoComplete'
  | 'autoCorrect'
  | 'maxLength'
  | 'returnKeyType'
  | 'secureTextEntry'
  | 'textContentType'
  | 'testID'
  | 'allowFontScaling'
> & {
  onChange?: (text: string) => void;
  onEndEditing?: () => void;
  size?: 'medium' | 'large';
  /** Of the text, unless the field is in error. */
  primaryColor?: string;
  /** Wraps, and grows with its text. */
  isExpandable?: boolean;
  /** Laid over the right end. */
  extraToRenderOnRight?: ReactNode;
  extraStyles?: StyleProp<TextStyle>;
  /** Lets a form move the focus here, once the field before is filled in. */
  ref?: Ref<TextInputInstance>;
};

export function TextInput({
  onChange,
  onEndEditing,
  size = 'medium',
  primaryColor = colors.NEUTRAL_XXDARK,
  isExpandable,
  extraToRenderOnRight,
  extraStyles,
  editable,
  ...input
}: FormTextInputProps) {
  const { label, hasError, errorColor } = useContext(FormFieldContext);
  const isEditable = useIsEditable(editable);
  const fontFamily = useSegmentFont();
  const [isFocused, setFocused] = useState(false);
  const { area } = useLineInView(isFocused);
  return (
    <View {...area}>
      <PlatformTextInput
        accessibilityLabel={label ?? input.placeholder}
        {...input}
        editable={isEditable}
        multiline={isExpandable}
        // The keyboard stays for the next field.
        submitBehavior={input.returnKeyType === 'next' ? 'submit' : undefined}
        onChangeText={onChange}
        // Takes the place of `onEndEditing`, which React Native for Web never calls.
        onBlur={() => {
          setFocused(false);
          onEndEditing?.();
        }}
        onFocus={() => setFocused(true)}
        placeholderTextColor={colors.BUTTON_BLUE_LIGHT}
        underlineColorAndroid={colors.TRANSPARENT}
        style={[
          styles.input,
          size === 'large' && styles.large,
          isExpandable && growingInBrowser,
          { color: primaryColor, fontFamily },
          hasError && { borderColor: errorColor, color: errorColor },
          extraStyles,
        ]}
      />
      {extraToRenderOnRight && <View style={styles.right}>{extraToRenderOnRight}</View>}
    </View>
  );
}

/** Lets a browser's text area grow with its text, as it does on phones. */
export const growingInBrowser = { ...noBrowserOutline, fieldSizing: 'content' } as const;

const styles = styleSheet.create({
  input: {
    ...noBrowserOutline,
    borderBottomWidth: 1,
    borderColor: colors.DARK_BLUE,
    fontSize: 17,
    paddingBottom: 8,
    paddingLeft: 8,
    paddingRight: 15,
    paddingTop: 8,
    width: '100%',
  },
  large: { fontSize: 24, paddingBottom: 3, paddingTop: 3 },
  right: { bottom: 10, position: 'absolute', right: 0 },
});
