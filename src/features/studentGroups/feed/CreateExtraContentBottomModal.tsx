/*
 * Shows a bottom sheet in which a teacher picks between an announcement and a material. The
 * options are drawn from a small table, and pressing one passes its type to the caller. The
 * component holds no state: the caller decides whether it is visible. Picking an option does not
 * call onRequestClose, so closing the sheet after a choice is up to the navigation callback.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Fragment } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { BottomModal } from '@/kit/modals/BottomModal';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface CreateExtraContentBottomModalProps {
  isVisible: boolean;
  /**
   * Serves both the close button and a dismissal of the modal itself, so it has to set isVisible
   * to false for either.
   */
  onRequestClose(): void;
  /**
   * The union must cover each type in the table below, otherwise the press handler does not
   * compile.
   */
  navigateToExtraContentCreationForm(type: 'announcement' | 'extraContent'): void;
}

/**
 * The order here is the order on screen, and type doubles as the React key, so it has to be
 * unique. The const assertion keeps type as a literal; widened to string, it would not fit the
 * callback. A divider is drawn before each option except the first, so two options have one line
 * between them.
 */
const types = [
  {
    type: 'announcement',
    title: 'Recado',
    subtitle: '(para me comunicar com minha turma)',
    icon: 'message-text-outline',
  },
  { type: 'extraContent', title: 'Material', subtitle: '(para complementar algum Capítulo)', icon: 'inbox' },
] as const;

/** Asks a teacher which kind of post they want to write. */
export const CreateExtraContentBottomModal = (props: CreateExtraContentBottomModalProps) => (
  <BottomModal onDismissRequest={props.onRequestClose} visible={props.isVisible}>
    <View style={styles.sheet}>
      <CloseButton
        accessibilityLabel="Fechar modal"
        color={colors.NEUTRAL_DARK}
        onPress={props.onRequestClose}
        style={styles.close}
        testID="close-button"
      />
      <Text accessibilityRole="header" style={styles.question}>
        Compartilhar um novo post:
      </Text>
      {types.map(({ type, title, subtitle, icon }, index) => (
        <Fragment key={type}>
          {index > 0 && <View style={styles.divider} />}
          <NativeTouchable fades hasNeighbours onPress={() => props.navigateToExtraContentCreationForm(type)}>
            <View style={styles.option}>
              <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name={icon} size={24} />
              <View style={styles.texts}>
                <Text style={styles.title}>{title}</Text>
                <Text style={styles.subtitle}>{subtitle}</Text>
              </View>
            </View>
          </NativeTouchable>
        </Fragment>
      ))}
    </View>
  </BottomModal>
);

/**
 * The texts take the width left beside the icon, so a long subtitle wraps there. The minimum
 * height keeps short options easy to press and still lets them grow.
 */
const styles = styleSheet.create({
  sheet: { padding: 16 },
  close: { alignSelf: 'flex-end' },
  question: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18, marginBottom: 8 },
  divider: { backgroundColor: colors.NEUTRAL_LIGHT, height: 1 },
  option: { alignItems: 'center', flexDirection: 'row', gap: 16, minHeight: 64, paddingVertical: 12 },
  texts: { flex: 1, gap: 4 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  subtitle: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
});
