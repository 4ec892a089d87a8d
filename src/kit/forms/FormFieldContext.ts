import { createContext } from 'react';
import { colors } from '@/common/styles/colors';

interface Field {
  /** Read aloud as the name of the input. */
  label?: string;
  hasError: boolean;
  errorColor: string;
  /** Lays the field over the ones after it, while a menu hangs from it. */
  raise?(isRaised: boolean): void;
}

/** What the inputs inside a `FormField` need to know of it. */
export const FormFieldContext = createContext<Field>({ hasError: false, errorColor: colors.FEEDBACK_DANGER_DARK });
