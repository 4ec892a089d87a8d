import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { withImagePickerMenu } from '@/kit/media/ImagePickerMenu';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface EditableProfilePictureProps {
  /** Whether a new picture is being sent. */
  isLoading: boolean;
  memberName: string;
  pictureURI?: string | null;
}

export const EditableProfilePicture = withImagePickerMenu<EditableProfilePictureProps>(
  ({ isLoading, memberName, pictureURI, setImagePickerMenuVisibility }) => (
    <NativeTouchable
      accessibilityLabel="Trocar foto de perfil"
      onPress={() => setImagePickerMenuVisibility(true)}
      testID="edit-picture-btn"
    >
      <View>
        {isLoading ? (
          <View style={styles.loading}>
            <BaseSpinner color={colors.BLUE} />
          </View>
        ) : (
          <ProfilePicture borderWidth={3} memberName={memberName} pictureURI={pictureURI} />
        )}
        <View style={styles.badge}>
          <MaterialCommunityIcons color={colors.NEUTRAL_LIGHTEST} name="pencil" size={12} />
        </View>
      </View>
    </NativeTouchable>
  ),
);

const styles = styleSheet.create({
  loading: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 38.5,
    height: 77,
    justifyContent: 'center',
    width: 77,
  },
  badge: {
    alignItems: 'center',
    backgroundColor: colors.BLUE,
    borderColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 11,
    borderWidth: 1,
    bottom: 0,
    height: 22,
    justifyContent: 'center',
    position: 'absolute',
    right: 0,
    width: 22,
  },
});
