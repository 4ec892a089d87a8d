import { Image, StyleSheet, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';

/** The chapter's picture, darkened, behind a header. Touches go through to the page. */
export const HeaderPicture = ({ uri }: { uri?: string | null }) => (
  <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.dark]}>
    {!!uri && (
      <Image
        accessibilityLabel=""
        blurRadius={isChromebook() ? 30 : 0}
        resizeMode="cover"
        source={{ uri }}
        style={[StyleSheet.absoluteFill, styles.picture]}
      />
    )}
  </View>
);

const styles = styleSheet.create({
  dark: { backgroundColor: colors.NEUTRAL_DARKEST, overflow: 'hidden' },
  picture: { height: '100%', opacity: 0.3, width: '100%' },
});
