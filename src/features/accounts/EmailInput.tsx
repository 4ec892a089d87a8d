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

export const EmailInput = (props: EmailInputProps) => (
  <TextInput
    {...props}
    autoCapitalize="none"
    autoComplete="email"
    autoCorrect={false}
    keyboardType="email-address"
    textContentType="emailAddress"
  />
);
