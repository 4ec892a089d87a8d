import { useState } from 'react';
import { addFamilyContact } from '@/actions/profile';
import { isEmailValid, isFullNameValid } from '@/common/accountRules';
import { FormChrome } from '@/kit/forms/Form';
import { useUnsavedForm } from '@/kit/forms/useUnsavedForm';
import type { ScreenNavigator } from '@/kit/navigation';
import { useSending } from '@/kit/useSending';
import type { FamilyContactData } from '@/model/records/people';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { FamilyContactsEditor } from './FamilyContactsEditor';

const maxFamilyContacts = 4;

const nobody: FamilyContactData = { fullName: '', email: '' };

export function FamilyContactsEditorScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const familyContacts = useAppSelector((state) => state.user.familyContacts);
  const userEmail = useAppSelector((state) => state.user.email);
  const [newContact, setNewContact] = useState(nobody);
  const [isSubmitting, send] = useSending();
  const leave = () => navigator.pop();
  useUnsavedForm(!!(newContact.fullName || newContact.email), leave);

  const add = () =>
    send(async () => {
      try {
        await dispatch(addFamilyContact(newContact));
        dispatch(triggerNotification('Cadastro adicionado com sucesso', 'success'));
        setNewContact(nobody);
      } catch {
        dispatch(triggerNotification('Erro ao adicionar responsável', 'error'));
      }
    });

  return (
    <FormChrome onBackPress={leave} title="Cadastrar responsáveis">
      <FamilyContactsEditor
        errors={{
          email: getEmailError(newContact.email, familyContacts, userEmail),
          fullName: isFullNameValid(newContact.fullName) ? undefined : 'Coloque seu nome completo',
        }}
        existingFamilyContacts={familyContacts}
        isSubmitting={isSubmitting}
        // A new form after each added guardian: else the keyboard could stay open, and old errors in view.
        key={familyContacts.length}
        maxNumberOfContacts={maxFamilyContacts}
        newContact={newContact}
        onCancelPress={leave}
        onChange={(fields) => setNewContact({ ...newContact, ...fields })}
        onSubmitPress={add}
      />
    </FormChrome>
  );
}

function getEmailError(email: string, contacts: readonly FamilyContactData[], userEmail?: string | null) {
  if (contacts.some((contact) => contact.email.toLowerCase() === email.toLowerCase())) {
    return 'Esse e-mail já está cadastrado';
  }
  if (email && email === userEmail) {
    return 'Informe um email diferente do cadastrado para o(a) estudante. Caso esse email não seja do(a) estudante, faça a correção na tela de edição de perfil';
  }
  return isEmailValid(email) ? undefined : 'Informe um e-mail válido';
}
