import { Text, View } from 'react-native';
import { sortAlphabetically } from '@/common/arrayUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { TopLevelPageHeader } from '@/kit/headers/TopLevelPageHeader';
import { DividerListView } from '@/kit/lists/DividerListView';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import type { ScreenNavigator } from '@/kit/navigation';

interface PicturedMember {
  name: string;
  profilePictureURI?: string | null;
}

interface ProfilePicturesListProps {
  members: readonly PicturedMember[];
  title: string;
  navigator: ScreenNavigator;
}

export const ProfilePicturesList = ({ members = [], title, navigator }: ProfilePicturesListProps) => (
  <View style={styles.screen}>
    <TopLevelPageHeader
      leftIcon={<CloseButton color={colors.NEUTRAL_DARK} onPress={() => navigator.pop()} />}
      title={title}
    />
    <DividerListView
      data={sortAlphabetically(members, 'name').map((item, index) => ({ item, key: String(index) }))}
      renderItem={({ name, profilePictureURI }) => (
        <View style={styles.row}>
          <ProfilePicture memberName={name} pictureSize={32} pictureURI={profilePictureURI} />
          <Text style={styles.name}>{name}</Text>
        </View>
      )}
    />
  </View>
);

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  row: { alignItems: 'center', flex: 1, flexDirection: 'row', gap: 16 },
  name: {
    color: colors.BACKGROUND_NAVY_BLUE,
    flex: 1,
    fontFamily: 'Lato-Regular',
    fontSize: 14,
    letterSpacing: -0.4,
  },
});
