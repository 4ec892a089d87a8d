import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useContext, useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { BoxColors, colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { onPressed } from '@/platform/backButton';
import { PlaceContext } from '../contexts/PlaceContext';
import { OptionsModalOpener } from '../modals/OptionsModalOpener';
import { StyledTouchable } from '../touch/StyledTouchable';
import { fingertip } from '../touch/useTouchRoom';
import { FormFieldContext } from './FormFieldContext';
import { type DropdownOption, MenuOptions } from './MenuOptions';
import { type FormTextInputProps, TextInput } from './TextInput';

type DropdownInputProps<Value extends string | number> = {
  options: readonly DropdownOption<Value>[];
  /** The value of the chosen option, or the typed text when `editable`. */
  value?: string | number | null;
  onChange: (value: Value) => void;
  /** True: the options open in a drawer. False: they open in a menu below the field. */
  useModal?: boolean;
  upperCaseText?: boolean;
  /** People may also type into the field. Its owner then has to filter the options. */
  editable?: boolean;
  onChangeText?: (text: string) => void;
  maxHeight?: number;
  ariaLabel?: string;
  containerStyle?: StyleProp<ViewStyle>;
} & Pick<FormTextInputProps, 'placeholder' | 'size' | 'primaryColor' | 'allowFontScaling'>;

/** A field that shows the chosen option, and lets the person pick another. */
export function DropdownInput<Value extends string | number>({
  options,
  value,
  onChange,
  useModal = true,
  upperCaseText,
  editable = false,
  onChangeText,
  maxHeight,
  ariaLabel,
  containerStyle,
  size = 'medium',
  primaryColor = colors.NEUTRAL_XXDARK,
  ...input
}: DropdownInputProps<Value>) {
  const { label, raise } = useContext(FormFieldContext);
  const { isOnTop } = useContext(PlaceContext);
  const name = ariaLabel ?? label ?? input.placeholder ?? 'Escolher';
  const [isOpen, setOpen] = useState(editable && !!value);
  useEffect(() => raise?.(isOpen), [raise, isOpen]);
  useEffect(() => {
    if (useModal || !isOpen) return;
    // Android's back button asks the newest listener first: so it closes the menu, and the form stays open.
    return onPressed(() => {
      if (!isOnTop()) return false;
      setOpen(false);
      return true;
    });
  }, [useModal, isOpen, isOnTop]);

  const chosen = options.find((option) => option.value === value);
  const arrow = useModal
    ? ({ name: 'arrow-drop-down', color: primaryColor, size: size === 'large' ? 24 : 18 } as const)
    : ({ name: `keyboard-arrow-${isOpen ? 'up' : 'down'}`, color: colors.NEUTRAL_DARK, size: 24 } as const);

  const drawField = (onPress: () => void) => (
    <View style={[styles.wrapper, isOpen && styles.aboveNext]}>
      <View
        pointerEvents={editable ? 'auto' : 'none'}
        style={[styles.frame, !useModal && isOpen && !editable && styles.open, containerStyle]}
      >
        <TextInput
          {...input}
          accessibilityLabel={editable ? name : (chosen?.label ?? input.placeholder ?? 'Nada escolhido')}
          editable={editable}
          onChange={(text) => {
            onChangeText?.(text);
            setOpen(!!text);
          }}
          primaryColor={primaryColor}
          size={size}
          testID="dropdownTextInput"
          value={editable ? String(value ?? '') : (chosen?.label ?? '')}
        />
      </View>
      <StyledTouchable
        accessibilityLabel={editable ? `${name}: opções` : name}
        aria-expanded={isOpen}
        accessibilityValue={{ text: chosen?.label }}
        activeOpacity={1}
        onPress={onPress}
        style={editable ? styles.besideTyping : styles.overField}
        testID="DropdownInput-overlay"
      >
        <MaterialIcons {...arrow} />
      </StyledTouchable>
      {!useModal && isOpen && (
        <MenuOptions
          options={options}
          value={value}
          editable={editable}
          maxHeight={maxHeight}
          allowFontScaling={input.allowFontScaling}
          handleOptionPress={(picked) => {
            onChange(picked);
            setOpen(false);
          }}
        />
      )}
    </View>
  );

  if (!useModal) return drawField(() => setOpen(!isOpen));
  return (
    <OptionsModalOpener
      options={options}
      value={value}
      upperCaseText={upperCaseText}
      onOptionPress={(option) => onChange(option.value)}
    >
      {drawField}
    </OptionsModalOpener>
  );
}

const styles = styleSheet.create({
  wrapper: { width: '100%' },
  aboveNext: { zIndex: 1 },
  frame: {
    borderColor: colors.TRANSPARENT,
    borderRadius: 3,
    borderWidth: 2,
    marginBottom: 8,
    marginTop: 4,
  },
  open: { borderColor: BoxColors.ACTIVITY_ORANGE },
  overField: {
    alignItems: 'flex-end',
    bottom: 0,
    justifyContent: 'center',
    left: 0,
    paddingBottom: 4,
    position: 'absolute',
    right: 0,
    top: 0,
  },
  besideTyping: {
    alignItems: 'flex-end',
    bottom: 8,
    height: 42,
    justifyContent: 'flex-end',
    minWidth: fingertip,
    position: 'absolute',
    right: 0,
    width: '10%',
  },
});
