import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { emojis } from '@/common/emojis';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

export const SyllabusFeedGreeting = ({ userName }: { userName: string }) => (
  <View style={styles.greeting}>
    <Text accessibilityRole="header" style={styles.title}>{`Hey, ${userName}`}</Text>
    <Text style={styles.subtitle}>
      {`Aqui você encontra todas as postagens enviadas por seu(sua) professor(a): materiais e recados. ${emojis.loveLetter}`}
    </Text>
  </View>
);

export const VideoConferenceLink = ({ navigateToVideoConference }: { navigateToVideoConference(): void }) => (
  <NativeTouchable onPress={navigateToVideoConference}>
    <View style={styles.link}>
      <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name="google-hangouts" size={useIsBigScreen() ? 24 : 20} />
      <Text style={styles.linkText}>Acessar Sala do Meet</Text>
    </View>
  </NativeTouchable>
);

const styles = styleSheet.create({
  greeting: { gap: 8 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 24 },
  subtitle: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 16 },
  link: { alignItems: 'center', alignSelf: 'flex-start', flexDirection: 'row', gap: 8, minHeight: 32 },
  linkText: { color: colors.NEUTRAL_XDARK, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
});
