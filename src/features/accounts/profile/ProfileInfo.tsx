import { sortBy } from 'es-toolkit';
import { LinearGradient } from 'expo-linear-gradient';
import { Text } from 'react-native';
import { captureException, captureMessage } from '@/common/reports/captureException';
import { logError } from '@/common/reports/log';
import { makeSortable } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { type PickedImage, UserCancelledError } from '@/kit/media/imagePicker';
import type { Membership } from '@/model/records/people';
import { EditableProfilePicture } from './EditableProfilePicture';
import { OrganizationComboBox } from './OrganizationComboBox';

const pictureSettings = {
  maxSize: 500,
  quality: 0.5,
  permissionRequestReason: 'Com esta permissão, você poderá trocar sua foto de perfil',
};

export interface ProfileInfoProps {
  name: string;
  email?: string | null;
  profilePictureURI?: string | null;
  isLoadingProfilePicture: boolean;
  isStudent: boolean;
  /** The name of the student's class. Without one, the material of their school year: "Material padrão 7° ano EF". */
  studentGroupName?: string;
  memberships: readonly Membership[];
  currentSelectedMembership: string;
  onProfilePictureAdd(image: PickedImage): void;
  onSwitchMembership(membershipId: string): void;
}

/** Who is signed in, and in which organisation. */
export function ProfileInfo({
  name,
  email,
  profilePictureURI,
  isLoadingProfilePicture,
  isStudent,
  studentGroupName,
  memberships,
  currentSelectedMembership,
  onProfilePictureAdd,
  onSwitchMembership,
}: ProfileInfoProps) {
  const options = memberships.map(({ membershipId, organizationName }) => ({
    value: membershipId,
    label: organizationName,
  }));
  return (
    <LinearGradient colors={[colors.VANTEL_ORANGE, colors.VANTEL_PINK]} style={styles.block}>
      <EditableProfilePicture
        imagePickerSettings={pictureSettings}
        isLoading={isLoadingProfilePicture}
        memberName={name}
        onImagePicked={([image]) => image && onProfilePictureAdd(image)}
        onImagePickingFailed={reportPicking}
        pictureURI={profilePictureURI}
      />
      <Text style={styles.name}>{name}</Text>
      {!!email && <Text style={styles.email}>{email}</Text>}
      {options.length > 1 ? (
        <OrganizationComboBox
          onOptionPress={({ value }) => onSwitchMembership(value)}
          options={sortBy(options, [({ label }) => makeSortable(label)])}
          value={currentSelectedMembership}
        />
      ) : (
        <>
          {isStudent && !!studentGroupName && (
            <Text style={styles.line} testID="student-extra-info">
              {studentGroupName}
            </Text>
          )}
          <Text style={styles.line}>{options.find(({ value }) => value === currentSelectedMembership)?.label}</Text>
        </>
      )}
    </LinearGradient>
  );
}

/** Reports why no picture was picked, unless the person has just changed their mind. */
function reportPicking(error: Error) {
  if (error instanceof UserCancelledError) return;
  const tags = { location: 'EditableProfilePicture/_onImagePickingFailed' };
  if (error.name === 'PermissionsDeniedError') return captureMessage(error.message, { level: 'info', tags });
  logError(error);
  captureException(error, { tags });
}

const styles = styleSheet.create({
  block: { alignItems: 'center', gap: 8, padding: 24 },
  name: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 18, textAlign: 'center' },
  email: { color: colors.HALF_FADED_WHITE, fontFamily: 'Lato-Regular', fontSize: 14 },
  line: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 14, textAlign: 'center' },
});
