import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { sortBy } from 'es-toolkit';
import { ScrollView, Text, useWindowDimensions, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';
import { BottomModal } from './BottomModal';

interface Option<Value> {
  label: string;
  value: Value;
}

interface Choice<Value> {
  selectedOption?: Value;
  onPressOption: (value: Value) => void;
}

interface SectionProps<Value> extends Choice<Value> {
  title?: string;
  options?: readonly Option<Value>[];
}

interface BottomCategorizedOptionsModalProps<Value> extends Choice<Value> {
  /** Those without options are left out, those without a position come last. */
  categoriesWithOptions?: readonly {
    id: string;
    name?: string;
    position?: number;
    options: readonly Option<Value>[];
  }[];
  title?: string;
  onHide: () => void;
  visible?: boolean;
}

/** A sheet with the options of several categories. */
export function BottomCategorizedOptionsModal<Value extends string | number>({
  categoriesWithOptions = [],
  title,
  onHide,
  visible = false,
  ...choice
}: BottomCategorizedOptionsModalProps<Value>) {
  const { height } = useWindowDimensions();
  const shown = categoriesWithOptions.filter(({ options }) => options.length > 0);
  return (
    <BottomModal visible={visible} onDismissRequest={onHide}>
      <View style={{ maxHeight: height * 0.8 }}>
        {!!title && (
          <Text accessibilityRole="header" style={styles.title} testID="modal-header">
            {title}
          </Text>
        )}
        <ScrollView nestedScrollEnabled style={styles.list}>
          {sortBy(shown, [({ position = Number.POSITIVE_INFINITY }) => position]).map(({ id, name, options }) => (
            <Section key={id} {...choice} options={options} title={name} />
          ))}
        </ScrollView>
      </View>
    </BottomModal>
  );
}

const Section = <Value extends string | number>({
  title,
  options = [],
  selectedOption,
  onPressOption,
}: SectionProps<Value>) => (
  <View>
    {!!title && (
      <Text accessibilityRole="header" style={styles.section} testID="section-header">
        {title}
      </Text>
    )}
    {options.map(({ label, value }) => {
      const isSelected = value === selectedOption;
      return (
        <NativeTouchable
          key={value}
          aria-selected={isSelected}
          onPress={() => onPressOption(value)}
          testID={`option-touchable-${value}`}
        >
          <View style={styles.option}>
            {isSelected && (
              <MaterialIcons
                name="check"
                size={24}
                color={colors.BLUE}
                style={styles.check}
                testID={`option-icon-${value}`}
              />
            )}
            <Text style={[styles.label, isSelected ? styles.selected : styles.indented]}>{label}</Text>
            <MaterialIcons name="chevron-right" size={24} color={colors.NEUTRAL_DARK} />
          </View>
        </NativeTouchable>
      );
    })}
  </View>
);

const styles = styleSheet.create({
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18, padding: 16, textAlign: 'center' },
  list: { flexGrow: 0, flexShrink: 1 },
  section: {
    backgroundColor: colors.NEUTRAL_XXLIGHT,
    color: colors.NEUTRAL_XDARK,
    fontFamily: 'Lato-Bold',
    fontSize: 14,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  option: {
    alignItems: 'center',
    alignSelf: 'center',
    borderBottomColor: colors.NEUTRAL_XLIGHT,
    borderBottomWidth: 1,
    flexDirection: 'row',
    maxWidth: layoutConstants.LANDSCAPE_DEFAULT_MAX_WIDTH,
    minHeight: 56,
    paddingRight: 16,
    width: '100%',
  },
  check: { marginHorizontal: 16 },
  label: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Lato-Regular', fontSize: 16 },
  selected: { color: colors.BLUE, fontFamily: 'Lato-Bold' },
  indented: { marginLeft: 56 },
});
