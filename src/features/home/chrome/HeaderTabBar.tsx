import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image, Text, View } from 'react-native';
import { clipWithDots, getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import logo from '@/img/orvanaLogo.png';
import { TabSelector } from '@/kit/lists/TabSelector';
import { useAppSelector } from '@/store/hooks';
import type { TabBarProps } from './FooterTabBar';
import { LoggedUserProfilePicture } from './LoggedUserProfilePicture';

/** The tabs of a home on a Chromebook. */
export function HeaderTabBar<Key extends string>({ tabs, selectedKey, onTabSelected }: TabBarProps<Key>) {
  return (
    <View style={styles.bar}>
      <View style={styles.content}>
        <Image source={logo} resizeMode="contain" style={styles.logo} />
        <View style={styles.tabs}>
          <TabSelector
            tabs={tabs.map(({ key, title, iconName }) => ({
              title,
              icon: iconName && <MaterialCommunityIcons name={iconName} />,
              containerStyle: [styles.tab, key === 'profile' && styles.profile],
              renderer: key === 'profile' ? ProfileHeaderTab : undefined,
            }))}
            selectedIndex={tabs.findIndex(({ key }) => key === selectedKey)}
            onChangeSelectedIndex={(index) => tabs[index] && onTabSelected(tabs[index].key)}
            containerStyle={styles.selector}
            markerColor={colors.NEUTRAL_LIGHTEST}
            withDropShadow={false}
            tabTextStyle={styles.text}
            selectedTabTextStyle={styles.selectedText}
          />
        </View>
      </View>
    </View>
  );
}

function ProfileHeaderTab() {
  const name = useAppSelector(({ user }) => user.name);
  return (
    <View style={styles.greeting}>
      <View style={styles.greetingTexts}>
        <Text numberOfLines={1} style={styles.hello}>{`Olá, ${clipWithDots(getFirstPart(name), 12)}`}</Text>
        <Text style={styles.myProfile}>» Meu perfil</Text>
      </View>
      <LoggedUserProfilePicture size={40} borderWidth={4} />
    </View>
  );
}

const HEIGHT = 75;

const styles = styleSheet.create({
  bar: { alignItems: 'center', backgroundColor: colors.VANTEL_PURPLE, height: HEIGHT },
  content: {
    alignItems: 'center',
    flexDirection: 'row',
    height: '100%',
    maxWidth: layoutConstants.NEW_NAVIGATION_MAX_WIDTH,
    width: '100%',
  },
  logo: { height: 27, marginHorizontal: 8, marginTop: 10, width: 132 },
  tabs: { flex: 1 },
  selector: { backgroundColor: colors.VANTEL_PURPLE, height: HEIGHT },
  tab: { height: HEIGHT, justifyContent: 'center', width: 170 },
  profile: { marginLeft: 'auto' },
  text: { color: colors.NEUTRAL_LIGHTEST, fontSize: 16, opacity: 0.7 },
  selectedText: { color: colors.NEUTRAL_LIGHTEST, opacity: 1 },
  greeting: { alignItems: 'center', flexDirection: 'row' },
  greetingTexts: { alignItems: 'flex-end', marginRight: 8, maxWidth: 100 },
  hello: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 12 },
  myProfile: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 14 },
});
