import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useRef, useState } from 'react';
import { Text, type TextInputInstance, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { DEPRECATED_ChipButton } from '@/kit/buttons/DEPRECATED_ChipButton';
import { Form, FormButtons } from '@/kit/forms/Form';
import { FormField } from '@/kit/forms/FormField';
import { FormScroll } from '@/kit/forms/FormScroll';
import { TextInput } from '@/kit/forms/TextInput';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import type { FamilyContactData } from '@/model/records/people';
import { EmailInput } from '../EmailInput';

type Errors = Partial<Record<keyof FamilyContactData, string>>;

interface FamilyContactsEditorProps {
  existingFamilyContacts: readonly FamilyContactData[];
  maxNumberOfContacts: number;
  newContact: FamilyContactData;
  errors: Errors;
  isSubmitting: boolean;
  onChange(fields: Partial<FamilyContactData>): void;
  onSubmitPress(): void;
  onCancelPress(): void;
}

export function FamilyContactsEditor({
  existingFamilyContacts: contacts,
  maxNumberOfContacts,
  newContact,
  errors,
  isSubmitting,
  onChange,
  onSubmitPress,
  onCancelPress,
}: FamilyContactsEditorProps) {
  /** The errors in view: a field shows its own once its editing has ended. */
  const [shownErrors, setShownErrors] = useState<Errors>({});
  const show = (field: keyof Errors) => () => setShownErrors({ ...shownErrors, [field]: errors[field] });
  const emailInput = useRef<TextInputInstance>(null);
  const hasLargeLetters = useHasLargeLetters();
  const hasRoom = contacts.length < maxNumberOfContacts;
  return (
    <FormScroll>
      <Form isSending={isSubmitting} style={styles.form}>
        {contacts.length > 0 && (
          <View style={styles.contacts}>
            <Text accessibilityRole="header" style={styles.subheader}>
              Responsáveis já cadastrados ({contacts.length} de {maxNumberOfContacts} permitidos)
            </Text>
            {contacts.map(({ fullName, email }) => (
              <Text key={email} style={styles.contact}>
                {fullName} ({email})
              </Text>
            ))}
          </View>
        )}
        {hasRoom ? (
          <>
            <Text accessibilityRole="header" style={styles.subheader}>
              Cadastrar responsável
            </Text>
            <FormField errorMessage={shownErrors.fullName} label="Nome Completo">
              <TextInput
                onChange={(fullName) => onChange({ fullName })}
                onEndEditing={show('fullName')}
                onSubmitEditing={() => emailInput.current?.focus()}
                placeholder="Nome Completo"
                returnKeyType="next"
                value={newContact.fullName}
              />
            </FormField>
            <FormField errorMessage={shownErrors.email} label="E-mail">
              <EmailInput
                onChange={(email) => onChange({ email })}
                onEndEditing={show('email')}
                placeholder="E-mail"
                ref={emailInput}
                returnKeyType="done"
                value={newContact.email}
              />
            </FormField>
          </>
        ) : (
          <Text style={styles.limit}>
            <MaterialCommunityIcons name="alert" /> Limite de responsáveis atingido. Caso haja necessidade de
            modificação dos dados, favor entrar em contato com o coordenador de sua escola.
          </Text>
        )}
        <FormButtons isSaving={isSubmitting}>
          {hasRoom && (
            <ChipButton
              accessibilityLabel="Adicionar"
              disabled={Object.values(errors).some(Boolean)}
              label="Adicionar"
              onPress={onSubmitPress}
              size="LARGE"
              width={hasLargeLetters ? 'auto' : 163}
            />
          )}
          <DEPRECATED_ChipButton
            label={hasRoom ? 'Cancelar' : 'Voltar'}
            onPress={onCancelPress}
            primaryColor={colors.VANTEL_PURPLE}
            type="secondary"
          />
        </FormButtons>
      </Form>
    </FormScroll>
  );
}

const styles = styleSheet.create({
  form: { marginTop: 32 },
  contacts: { gap: 8 },
  subheader: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  contact: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 24 },
  limit: { color: colors.VANTEL_ORANGE, fontFamily: 'Lato-Italic', fontSize: 14, lineHeight: 20 },
});
