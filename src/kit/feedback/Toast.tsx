import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { IconElement } from '../buttons/BaseButton';
import { useSpoken } from './LiveText';
import { NotificationCard } from './NotificationCard';
import { withAutoDismiss } from './withAutoDismiss';

interface ToastProps {
  text: string;
  type?: keyof typeof icons;
  /** For a toast without a `type`. */
  icon?: IconElement;
  /** The toast leaves by itself, and has no close button. */
  isWithAutoDismiss?: boolean;
  /** In ms. */
  timeToDismiss?: number;
  onDismiss?(): void;
  /** An action, for a toast that does not leave by itself. */
  buttonText?: string;
  onButtonPress?(): void;
  containerStyle?: StyleProp<ViewStyle>;
}

const icons = {
  error: <MaterialCommunityIcons name="alert-circle" color={colors.ERROR_RED} />,
  success: <MaterialCommunityIcons name="check-circle" color={colors.SUCCESS_GREEN} />,
};
const nothing = () => {};
const FleetingCard = withAutoDismiss(NotificationCard);

/** A notice that floats at the top of its parent. Its owner has to take it away when `onDismiss` is called. */
export function Toast({
  text,
  type,
  icon,
  isWithAutoDismiss = false,
  timeToDismiss,
  onDismiss = nothing,
  containerStyle,
  ...action
}: ToastProps) {
  useSpoken(text);
  const card = {
    text,
    icon: type ? icons[type] : icon,
    backgroundColor: colors.NEUTRAL_XXDARK,
    textColor: colors.NEUTRAL_LIGHTEST,
  };
  return (
    <View
      accessibilityLiveRegion="polite"
      accessibilityRole="alert"
      pointerEvents="box-none"
      style={[styles.floating, containerStyle]}
    >
      {isWithAutoDismiss ? (
        <FleetingCard
          {...card}
          shouldRenderCloseButton={false}
          timeToDismiss={timeToDismiss}
          onDismissWithTimeout={onDismiss}
        />
      ) : (
        <NotificationCard {...card} {...action} onDismiss={onDismiss} />
      )}
    </View>
  );
}

const styles = styleSheet.create({
  floating: {
    alignItems: 'center',
    left: 0,
    paddingHorizontal: 16,
    position: 'absolute',
    right: 0,
    top: 20,
    zIndex: 1,
  },
});
