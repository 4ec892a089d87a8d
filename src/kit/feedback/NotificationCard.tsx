import { cloneElement } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { IconElement } from '../buttons/BaseButton';
import { CloseButton } from '../buttons/CloseButton';
import { RectangularButton } from '../buttons/RectangularButton';
import { useHasLargeLetters } from '../useHasLargeLetters';

type NotificationCardProps = {
  text: string;
  icon?: IconElement;
  buttonText?: string;
  onButtonPress?: () => void;
  /** Called by the close button: the owner has to take the card away. Without `onDismiss` there is no close button. */
  onDismiss?: () => void;
  shouldRenderCloseButton?: boolean;
  backgroundColor?: string;
  textColor?: string;
};

/** A short message with an action, between the contents of a screen. */
export const NotificationCard = ({
  text,
  icon,
  buttonText,
  onButtonPress,
  onDismiss,
  shouldRenderCloseButton = true,
  backgroundColor = colors.NEUTRAL_LIGHTEST,
  textColor = colors.NEUTRAL_XXDARK,
}: NotificationCardProps) => (
  <View style={[styles.card, { backgroundColor }, !shouldRenderCloseButton && styles.withoutClose]}>
    <View style={styles.message}>
      <View style={styles.said}>
        {icon && cloneElement(icon, { style: styles.icon })}
        <Text numberOfLines={useHasLargeLetters() ? 6 : 3} style={[styles.text, { color: textColor }]}>
          {text}
        </Text>
      </View>
      {!!buttonText && (
        <RectangularButton onPress={onButtonPress} style={buttonStyle}>
          {buttonText}
        </RectangularButton>
      )}
    </View>
    {shouldRenderCloseButton && onDismiss && (
      <View style={styles.close}>
        <CloseButton accessibilityLabel="Fechar" color={textColor} onPress={onDismiss} testID="close-button" />
      </View>
    )}
  </View>
);

const styles = styleSheet.create({
  card: {
    alignItems: 'center',
    borderColor: colors.NEUTRAL_DARK,
    borderRadius: 4,
    borderWidth: 1,
    flexDirection: 'row',
    justifyContent: 'space-between',
    maxWidth: 1158,
    minHeight: 46,
    minWidth: 267,
    paddingLeft: 8,
  },
  withoutClose: { paddingRight: 16 },
  message: {
    alignItems: 'center',
    flexDirection: 'row',
    flexShrink: 1,
    flexWrap: 'wrap',
    paddingBottom: 8,
    paddingTop: 4,
  },
  said: { flexDirection: 'row', flexShrink: 1 },
  icon: { fontSize: 24, height: 24, marginLeft: 8, marginTop: 4 },
  text: { flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 14, lineHeight: 21, marginLeft: 8, marginTop: 4 },
  button: { marginLeft: 8, marginTop: 4, minHeight: 30, minWidth: 140, paddingHorizontal: 4 },
  buttonText: { fontSize: 12 },
  close: { marginTop: 5 },
});

const buttonStyle = {
  borderColor: colors.BLUE_TWO,
  textColor: colors.BLUE_TWO,
  textStyle: styles.buttonText,
  viewStyle: styles.button,
};
