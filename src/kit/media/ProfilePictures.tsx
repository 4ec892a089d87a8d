import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { partition } from 'es-toolkit';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { Member } from '@/model/records/people';
import { NativeTouchable } from '../touch/NativeTouchable';
import { ProfilePicture } from './ProfilePicture';

interface ProfilePicturesProps {
  members: readonly Member[];
  /** Gets all members, not only those in sight. */
  onPress?(members: readonly Member[]): void;
  maxNumberOfThumbs?: number;
  /** Those without a picture come last. */
  prioritizeMembersWithPictures?: boolean;
}

/** The pictures of the first few members of a group, side by side. */
export function ProfilePictures({
  members,
  onPress,
  maxNumberOfThumbs = 3,
  prioritizeMembersWithPictures = true,
}: ProfilePicturesProps) {
  if (members.length === 0) return null;
  const ordered = prioritizeMembersWithPictures
    ? partition(members, ({ profilePictureURI }) => Boolean(profilePictureURI)).flat()
    : members;
  return (
    <NativeTouchable
      accessibilityLabel={members.map(({ name }) => name).join(', ')}
      accessibilityRole="button"
      disabled={!onPress}
      onPress={() => onPress?.(members)}
      testID="profile-pictures-on-press"
    >
      <View style={styles.row}>
        {ordered.slice(0, maxNumberOfThumbs).map(({ membershipId, name, profilePictureURI }, index) => (
          <View key={membershipId} style={[styles.circle, { zIndex: members.length - index }]}>
            <ProfilePicture memberName={name} pictureSize={28} pictureURI={profilePictureURI} />
          </View>
        ))}
        {members.length > maxNumberOfThumbs && <ViewAllIcon />}
      </View>
    </NativeTouchable>
  );
}

const ViewAllIcon = () => (
  <View accessibilityLabel="Aperte para ver a lista completa" style={styles.all}>
    <MaterialIcons color={colors.NEUTRAL_LIGHTEST} name="more-horiz" size={20} />
  </View>
);

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', minHeight: 48, paddingHorizontal: 16 },
  circle: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.NEUTRAL_LIGHT,
    borderRadius: 16,
    borderWidth: 1,
    height: 32,
    justifyContent: 'center',
    marginRight: -8,
    width: 32,
  },
  all: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_XXDARK,
    borderRadius: 14,
    height: 28,
    justifyContent: 'center',
    width: 28,
  },
});
