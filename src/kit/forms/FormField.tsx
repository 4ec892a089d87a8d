import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ReactNode, useMemo, useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { useSegmentFont } from '../contexts/SegmentContext';
import { LiveText } from '../feedback/LiveText';
import { FormFieldContext } from './FormFieldContext';

type FormFieldProps = {
  children: ReactNode;
  label?: string;
  isMandatory?: boolean;
  /** Stands beside the label. */
  componentRightLabel?: ReactNode;
  /** While there is one, the field is in error. */
  errorMessage?: ReactNode;
  errorColor?: string;
  showAlertIcon?: boolean;
  /** Keeps the height of the error line, so that nothing moves when an error comes. */
  showReservedSpaceForError?: boolean;
  help?: string;
  helpIconName?: GlyphName<'MaterialCommunityIcons'>;
  allowFontScaling?: boolean;
};

/** An input with its label above, and its error and help below. */
export function FormField({
  children,
  label,
  isMandatory = false,
  componentRightLabel,
  errorMessage,
  errorColor = colors.FEEDBACK_DANGER_DARK,
  showAlertIcon = true,
  showReservedSpaceForError = false,
  help,
  helpIconName,
  allowFontScaling = true,
}: FormFieldProps) {
  const regular = useSegmentFont();
  const italic = useSegmentFont('Italic');
  const hasError = !!errorMessage;
  const [isRaised, raise] = useState(false);
  const name = label && isMandatory ? `${label}, obrigatório` : label;
  const context = useMemo(() => ({ label: name, hasError, errorColor, raise }), [name, hasError, errorColor]);
  return (
    <View style={isRaised && styles.raised}>
      {!!label && (
        <View style={styles.labelRow}>
          <Text allowFontScaling={allowFontScaling} style={[styles.label, { fontFamily: regular }]}>
            {label}:
          </Text>
          {isMandatory && (
            <Text aria-hidden allowFontScaling={allowFontScaling} style={styles.mandatory}>
              *
            </Text>
          )}
          {componentRightLabel}
        </View>
      )}
      <FormFieldContext value={context}>{children}</FormFieldContext>
      {(showReservedSpaceForError || hasError) && (
        <LiveText allowFontScaling={allowFontScaling} style={[styles.error, { color: errorColor, fontFamily: italic }]}>
          {showAlertIcon && hasError && <MaterialCommunityIcons name="alert" />} {errorMessage}
        </LiveText>
      )}
      {!!help && (
        <Text allowFontScaling={allowFontScaling} style={[styles.help, { fontFamily: regular }]}>
          {helpIconName && (
            <>
              <MaterialCommunityIcons name={helpIconName} color={colors.NEUTRAL_XDARK} />{' '}
            </>
          )}
          {help}
        </Text>
      )}
    </View>
  );
}

const styles = styleSheet.create({
  raised: { zIndex: 1 },
  labelRow: { alignItems: 'baseline', flexDirection: 'row' },
  label: { color: colors.NEUTRAL_XXDARK, fontSize: 14, marginBottom: 8 },
  mandatory: { color: colors.NOTIFICATION_RED, fontFamily: 'Lato-Bold', fontSize: 14, marginLeft: 2 },
  error: { fontSize: 12, minHeight: 24, paddingTop: 8 },
  help: { color: colors.NEUTRAL_XDARK, fontSize: 12, marginTop: 8 },
});
