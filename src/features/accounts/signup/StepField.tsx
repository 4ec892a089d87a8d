import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { FormField } from '@/kit/forms/FormField';

type StepFieldProps = Omit<ComponentProps<typeof FormField>, 'errorColor' | 'allowFontScaling'>;

/** A field of a sign-up step. An error is shown in place of the help. */
export const StepField = ({ help, ...field }: StepFieldProps) => (
  <View style={styles.field}>
    <FormField
      {...field}
      allowFontScaling={false}
      errorColor={colors.MEDIUM_RED}
      help={field.errorMessage ? undefined : help}
    />
  </View>
);

/** What every input inside a `StepField` is drawn with. */
export const stepInput = { allowFontScaling: false, primaryColor: colors.DARK_BLUE } as const;

const styles = styleSheet.create({ field: { marginBottom: 16 } });
