import { createContext } from 'react';
import { colors } from '@/common/styles/colors';

/** Tells the inputs inside a `FormField` whether it has an error to show. */
export const FormFieldContext = createContext({ hasError: false, errorColor: colors.FEEDBACK_DANGER_DARK as string });
