import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { StyledTouchable } from '@/kit/touch/StyledTouchable';

/** What a class gets with a chapter. The card counts it, and has buttons to create more. */
export const kinds = {
  material: {
    icon: 'inbox',
    tab: 'attachments',
    one: 'Material',
    many: 'Materiais',
    create: { short: 'ADICIONAR', long: 'ADICIONAR MATERIAL' },
  },
  homework: {
    icon: 'calendar-check',
    tab: 'homework',
    one: 'Atividade',
    many: 'Atividades',
    create: { short: 'CRIAR', long: 'CRIAR ATIVIDADE' },
  },
} as const;
export type Kind = keyof typeof kinds;

interface CountButtonProps {
  count: number;
  isBold: boolean;
  kind: Kind;
  onPress: () => void;
  testID: string;
}

export const CountButton = ({ count, isBold, kind, onPress, testID }: CountButtonProps) => (
  <StyledTouchable onPress={onPress} style={styles.button} testID={testID}>
    <MaterialCommunityIcons name={kinds[kind].icon} size={18} color={colors.BUTTON_BLUE_MEDIUM} />
    <Text
      style={[styles.count, isBold && styles.bold]}
    >{`${count} ${pluralize(count, kinds[kind].one, kinds[kind].many)}`}</Text>
  </StyledTouchable>
);

export function FooterCreateButton({
  hasCount,
  kind,
  onPress,
}: {
  hasCount: boolean;
  kind: Kind;
  onPress?: () => void;
}) {
  const isBig = useIsBigScreen();
  const { create, icon } = kinds[kind];
  return (
    <StyledTouchable
      accessibilityLabel={create.long}
      onPress={onPress}
      style={[styles.button, isBig && hasCount && styles.behindLine]}
    >
      {hasCount ? (
        isBig && <MaterialIcons name="add-circle-outline" size={18} color={colors.BUTTON_BLUE_MEDIUM} />
      ) : (
        <MaterialCommunityIcons name={icon} size={18} color={colors.BUTTON_BLUE_MEDIUM} />
      )}
      <Text style={styles.create}>{isBig ? create.short : create.long}</Text>
    </StyledTouchable>
  );
}

const styles = styleSheet.create({
  button: { alignItems: 'center', flexDirection: 'row', flexShrink: 1 },
  behindLine: { borderLeftColor: colors.FADED_WARM_GREY, borderLeftWidth: 1, marginLeft: 9, paddingLeft: 8 },
  count: { color: colors.BUTTON_BLUE_MEDIUM, fontFamily: 'Lato-Regular', fontSize: 14, marginLeft: 6 },
  bold: { fontFamily: 'Lato-Bold' },
  create: { color: colors.BUTTON_BLUE_MEDIUM, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 14, marginLeft: 4 },
});
