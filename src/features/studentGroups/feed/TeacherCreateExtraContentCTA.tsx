import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import type { User } from '@/model/models/User';

interface TeacherCreateExtraContentCTAProps {
  user: Pick<User, 'name' | 'profilePictureURI'>;
  onPress(): void;
  disabled?: boolean;
}

/** Invites a teacher to share something. */
export const TeacherCreateExtraContentCTA = ({ user, onPress, disabled }: TeacherCreateExtraContentCTAProps) => (
  <View style={styles.panel}>
    <ProfilePicture memberName={user.name} pictureSize={40} pictureURI={user.profilePictureURI} />
    <Text style={[styles.text, useHasLargeLetters() && styles.large]}>Compartilhe posts com a turma</Text>
    <View style={styles.atEnd}>
      <ChipButton color={colors.BLUE_TWO} disabled={disabled} label="Criar" onPress={onPress} type="BORDERED" />
    </View>
  </View>
);

const styles = styleSheet.create({
  panel: {
    alignItems: 'center',
    backgroundColor: colors.LIGHT_BLUE,
    borderRadius: 8,
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 12,
    padding: 16,
  },
  text: { color: colors.NEUTRAL_XXDARK, flexBasis: 130, flexGrow: 1, fontFamily: 'Lato-Regular', fontSize: 16 },
  // Fits the longest word. On narrow phones the button then stands below.
  large: { flexBasis: 180 },
  atEnd: { marginLeft: 'auto' },
});
