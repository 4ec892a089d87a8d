import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Image, StyleSheet, Text, View } from 'react-native';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { VideoCardProps } from './VideoCard';

const toMinutes = (seconds: number) => `${Math.floor(seconds / 60)}:${padDigits(Math.floor(seconds % 60), 2)}`;

/** How a Vimeo video looks in chapters of the older format. */
export function LegacyVimeoVideoCard({
  video,
  isOnline,
  onPress,
  primaryColor,
}: VideoCardProps & { primaryColor: string }) {
  const seconds = Number(video.duration);
  return (
    <View style={!isOnline && styles.offline} testID={`Video-${video.id}`}>
      <NativeTouchable onPress={onPress} testID={`video-lecture-${video.id}`}>
        <View style={styles.row}>
          <View style={styles.picture}>
            {!!video.thumbnail && <Image source={{ uri: video.thumbnail }} style={StyleSheet.absoluteFill} />}
            <View style={[StyleSheet.absoluteFill, styles.shade]} />
            <MaterialIcons color={colors.NEUTRAL_LIGHTEST} name="play-circle-filled" size={34} />
          </View>
          <View style={styles.texts}>
            <Text numberOfLines={2} style={styles.title}>
              {video.title}
            </Text>
            {!!video.description && <Text numberOfLines={2}>{video.description}</Text>}
            {seconds > 0 && <Text>{`Duração: ${toMinutes(seconds)}`}</Text>}
          </View>
          <MaterialIcons color={primaryColor} name="keyboard-arrow-right" size={32} style={styles.arrow} />
        </View>
      </NativeTouchable>
      <View style={styles.line} />
    </View>
  );
}

const styles = styleSheet.create({
  offline: { opacity: 0.4 },
  row: { alignItems: 'center', flexDirection: 'row', paddingVertical: 16 },
  picture: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHT,
    borderRadius: 5,
    height: 90,
    justifyContent: 'center',
    marginHorizontal: 16,
    overflow: 'hidden',
    width: 120,
  },
  shade: { backgroundColor: colors.NEUTRAL_DARKEST, opacity: 0.4 },
  texts: { flex: 1 },
  title: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  arrow: { marginRight: 5 },
  line: { backgroundColor: colors.NEUTRAL_LIGHT, height: 1, marginHorizontal: 16 },
});
