import { Text, View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { FinalSegmentsCenteredModal } from '@/kit/modals/FinalSegmentsCenteredModal';
import type { Member } from '@/model/records/people';

interface StudentsModalProps {
  isVisible: boolean;
  onRequestClose(): void;
  studentMemberships: readonly Member[];
}

/** For teachers: whom a post is about. */
export const StudentsModal = ({ isVisible, onRequestClose, studentMemberships }: StudentsModalProps) => (
  <FinalSegmentsCenteredModal onRequestClose={onRequestClose} visible={isVisible}>
    <FinalSegmentsCenteredModal.Title>
      {`${studentMemberships.length} ${pluralize(studentMemberships.length, 'estudante')} na publicação`}
    </FinalSegmentsCenteredModal.Title>
    <View style={styles.list}>
      {studentMemberships.map(({ membershipId, name, profilePictureURI }) => (
        <View key={membershipId} style={styles.row}>
          <ProfilePicture memberName={name} pictureSize={24} pictureURI={profilePictureURI} />
          <Text style={styles.name}>{name}</Text>
        </View>
      ))}
    </View>
  </FinalSegmentsCenteredModal>
);

const styles = styleSheet.create({
  list: { gap: 12 },
  row: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  name: { color: colors.NEUTRAL_XXDARK, flexShrink: 1, fontFamily: 'Nunito-Regular', fontSize: 16 },
});
