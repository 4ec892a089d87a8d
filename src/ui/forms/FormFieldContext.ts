import { createContext } from 'react';
import { colors } from '@/common/styles/colors';

interface Field {
  /** Read aloud as the name of the input. */
  label?: string;
  hasError: boolean;
  errorColor: string;
}

/** What the inputs inside a `FormField` need to know of it. */
export const FormFieldContext = createContext<Field>({ hasError: false, errorColor: colors.FEEDBACK_DANGER_DARK });
