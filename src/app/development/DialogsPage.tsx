/*
 * Lists app dialogs as buttons and mounts every one of them beside the list. A single table maps a
 * name to a function that draws the dialog from a visible flag and a close callback. Pressing a
 * button stores its name in open, the next render passes true to the one entry with that name, and
 * close puts the initial value back.
 */
import { Fragment, type ReactNode, useState } from 'react';
import { ScrollView } from 'react-native';
import { ProfileEditorConfirmationModal } from '@/features/accounts/profile/ProfileEditorConfirmationModal';
import { GuardianWarningModal } from '@/features/accounts/signup/emailAndUsername/GuardianWarningModal';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { SafeAreaInsetsContext } from '@/kit/contexts/SafeAreaInsetsContext';
import { NoConnectionModal } from '@/kit/feedback/NoConnectionModal';
import { useInsets } from '@/platform/systemBars';
import { AddLinkModal } from '@/ui/attachments/AddLinkModal';
import { DrivePermissionRequestModal } from '@/ui/attachments/DrivePermissionRequestModal';
import { BottomListModal, ListModal } from '@/ui/chapters/skills/listModals';
import { longText } from './Piece';

/**
 * Twenty numbered long entries, "1." to "20.", spread into both list modals so that they show the
 * same content.
 */
const list = { title: 'Habilidades', items: Array.from({ length: 20 }, (_, index) => `${index + 1}. ${longText}`) };

/**
 * Each key is the button label, the React key and the value compared with open, so a new dialog
 * needs just one new entry here.
 */
const dialogs: Record<string, (visible: boolean, close: () => void) => ReactNode> = {
  // Confirming and cancelling both just close the dialog; nothing is saved from here.
  ProfileEditorConfirmationModal: (visible, close) => (
    <ProfileEditorConfirmationModal showChangedClassWarning onCancel={close} onConfirm={close} visible={visible} />
  ),
  GuardianWarningModal: (visible, close) => <GuardianWarningModal onClose={close} visible={visible} />,
  DrivePermissionRequestModal: (visible, close) => (
    <DrivePermissionRequestModal isLoading={false} isOnline onAccept={close} onReject={close} visible={visible} />
  ),
  NoConnectionModal: (visible, close) => <NoConnectionModal onRequestClose={close} visible={visible} />,
  AddLinkModal: (visible, close) => <AddLinkModal onAddLink={close} onHideModal={close} visible={visible} />,
  // The list modals name their flag isVisible where the other entries use visible, hence the
  // different parameter name.
  ListModal: (isVisible, close) => <ListModal {...list} isVisible={isVisible} onClose={close} />,
  BottomListModal: (isVisible, close) => <BottomListModal {...list} isVisible={isVisible} onClose={close} />,
};

/** The dialogs of the app, each behind a button with its name. */
export function DialogsPage() {
  const [open, setOpen] = useState('');
  // The dialogs are siblings of the ScrollView but stay inside the insets context, so they can
  // read the same insets as the list.
  return (
    <SafeAreaInsetsContext value={useInsets()}>
      <ScrollView contentContainerStyle={{ gap: 8, padding: 8 }}>
        {Object.keys(dialogs).map((name) => (
          <ChipButton key={name} label={name} onPress={() => setOpen(name)} type="BORDERED" />
        ))}
      </ScrollView>
      {Object.entries(dialogs).map(([name, draw]) => (
        <Fragment key={name}>{draw(open === name, () => setOpen(''))}</Fragment>
      ))}
    </SafeAreaInsetsContext>
  );
}
