import { ImageBackground, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { Header } from '@/kit/headers/Header';

export interface ImageHeaderProps {
  /** Address of a picture. */
  backgroundImage?: string;
  title: string;
  subtitle: string;
  onClosePress(): void;
}

export const ImageHeader = ({ backgroundImage, title, subtitle, onClosePress }: ImageHeaderProps) => (
  <ImageBackground
    imageStyle={styles.picture}
    source={backgroundImage ? { uri: backgroundImage } : undefined}
    style={styles.ground}
  >
    <Header
      bgColor={colors.TRANSPARENT}
      leftComponent={<CloseButton color={colors.NEUTRAL_LIGHTEST} onPress={onClosePress} testID="summary-close" />}
    />
    <View style={styles.texts}>
      <Text accessibilityRole="header" ellipsizeMode="tail" numberOfLines={3} style={styles.title}>
        {title}
      </Text>
      <Text style={styles.subtitle}>{subtitle}</Text>
    </View>
  </ImageBackground>
);

const styles = styleSheet.create({
  ground: { backgroundColor: colors.NEUTRAL_DARKEST },
  picture: { opacity: 0.5 },
  texts: { paddingBottom: 24, paddingHorizontal: 16 },
  title: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Black', fontSize: 42 },
  subtitle: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 18 },
});
