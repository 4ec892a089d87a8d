import { type FormTextInputProps, TextInput } from '@/kit/forms/TextInput';

type EmailInputProps = Pick<
  FormTextInputProps,
  | 'size'
  | 'primaryColor'
  | 'editable'
  | 'ref'
  | 'returnKeyType'
  | 'value'
  | 'onChange'
  | 'onEndEditing'
  | 'onSubmitEditing'
  | 'placeholder'
  | 'allowFontScaling'
  | 'extraStyles'
>;

/** Removes spaces. Keyboards add one after an address that they suggest, and nobody would see it. */
export const EmailInput = ({ onChange, ...props }: EmailInputProps) => (
  <TextInput
    {...props}
    onChange={(text) => onChange?.(text.replace(/\s/g, ''))}
    autoCapitalize="none"
    autoComplete="email"
    autoCorrect={false}
    keyboardType="email-address"
    textContentType="emailAddress"
  />
);
