import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useContext, useEffect } from 'react';
import { Keyboard, type StyleProp, TextInput, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { SegmentContext, useSegmentFont } from '../contexts/SegmentContext';
import { noBrowserOutline } from '../noBrowserOutline';
import { NativeTouchable } from '../touch/NativeTouchable';
import { fingertip } from '../touch/useTouchRoom';

interface SearchFieldProps {
  text: string;
  onChange(text: string): void;
  placeholder?: string;
  style?: StyleProp<ViewStyle>;
  autoCorrect?: boolean;
  /** Opens the keyboard at once, for people who have already asked to search. */
  autoFocus?: boolean;
  showClearButton?: boolean;
}

/** A field to search in. Its owner keeps the text. */
export function SearchField({
  text,
  onChange,
  placeholder,
  style,
  autoCorrect = false,
  autoFocus,
  showClearButton = true,
}: SearchFieldProps) {
  const borderRadius = { initial: 16, final: 4 }[useContext(SegmentContext)];
  const fontFamily = useSegmentFont('Italic');
  useEffect(() => Keyboard.dismiss, []);
  const canClear = showClearButton && !!text;
  return (
    <View style={styles.line}>
      <View style={[styles.box, { borderRadius }, style]}>
        <View pointerEvents="none" style={styles.icon}>
          <MaterialIcons name="search" size={24} color={colors.BLUE} />
        </View>
        <TextInput
          accessibilityLabel={placeholder ?? 'Buscar'}
          autoCapitalize="none"
          autoCorrect={autoCorrect}
          autoFocus={autoFocus}
          onChangeText={onChange}
          placeholder={placeholder}
          placeholderTextColor={colors.NEUTRAL_DARK}
          returnKeyType="search"
          style={[styles.input, { fontFamily }, canClear && styles.cleared]}
          testID="search-text-input"
          underlineColorAndroid={colors.TRANSPARENT}
          value={text}
        />
        {canClear && (
          <View style={styles.end}>
            <NativeTouchable accessibilityLabel="Limpar busca" onPress={() => onChange('')} testID="clear-search">
              <View style={styles.clear}>
                <MaterialIcons name="cancel" size={12} color={colors.NEUTRAL_DARK} />
              </View>
            </NativeTouchable>
          </View>
        )}
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  line: { flexDirection: 'row', justifyContent: 'center' },
  box: {
    alignItems: 'center',
    borderColor: colors.NEUTRAL_MEDIUM,
    borderWidth: 1,
    flex: 1,
    flexDirection: 'row',
    height: 47,
    marginBottom: 16,
    marginHorizontal: 16,
    marginTop: 8,
    maxWidth: layoutConstants.CONTENT_WIDTH,
  },
  icon: { left: 16, position: 'absolute' },
  // As large as the box, so that all of it takes touches.
  input: {
    ...noBrowserOutline,
    alignSelf: 'stretch',
    color: colors.NEUTRAL_XDARK,
    flex: 1,
    fontSize: 16,
    minWidth: 0,
    paddingLeft: 56,
    paddingRight: 16,
    paddingVertical: 0,
  },
  cleared: { paddingRight: fingertip },
  end: { position: 'absolute', right: 0 },
  clear: { alignItems: 'center', height: fingertip, justifyContent: 'center', width: fingertip },
});
