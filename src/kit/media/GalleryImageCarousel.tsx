import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useContext, useEffect, useState } from 'react';
import { Text, TouchableWithoutFeedback, View } from 'react-native';
import { getPlainText } from '@/common/htmlUtils';
import { colors } from '@/common/styles/colors';
import { ScalableHtmlStyles } from '@/common/styles/ScalableStyleSheet';
import { styleSheet } from '@/common/styles/styleSheet';
import type { CellPicture } from '@/model/records/chapter';
import { repeat } from '@/platform/appState';
import { InViewContext } from '../contexts/InViewContext';
import { NavigatorContext } from '../contexts/NavigatorContext';
import { HtmlRenderer } from '../html/HtmlRenderer';
import { NativeTouchable } from '../touch/NativeTouchable';
import { fingertip } from '../touch/useTouchRoom';
import { getSpokenName } from './getSpokenName';
import { ImageWithPlaceholder } from './ImageWithPlaceholder';

/** In ms. After this time the next picture comes by itself, until somebody has used the arrows. */
const pace = 5000;

interface GalleryImageCarouselProps {
  data: readonly CellPicture[];
  /** Of the dot of the shown picture. */
  primaryColor: string;
  scale?: number;
}

/** One picture of a gallery after the other. A press opens them large. */
export const GalleryImageCarousel = memo(function GalleryImageCarousel({
  data,
  primaryColor,
  scale = 1,
}: GalleryImageCarouselProps) {
  const navigator = useContext(NavigatorContext);
  const [selectedIndex, setSelectedIndex] = useState(0);
  const [advances, setAdvances] = useState(true);
  const isInView = useContext(InViewContext);
  const count = data.length;
  useEffect(() => {
    if (!advances || !isInView || count < 2) return;
    return repeat(pace, () => setSelectedIndex((index) => (index + 1) % count));
  }, [advances, isInView, count]);

  const picture = data[selectedIndex] ?? data[0];
  if (!picture) return null;
  const credit = picture.source && `Fonte: ${picture.source}`;
  const legend = [`Imagem ${selectedIndex + 1} de ${count}`, picture.title, getPlainText(picture.subtitle), credit];
  const step = (by: number) => {
    setAdvances(false);
    setSelectedIndex((selectedIndex + by + count) % count);
  };
  const openAlbum = () =>
    navigator?.present({
      screen: 'GalleryViewer',
      props: {
        initiallySelectedIndex: selectedIndex,
        photos: data,
        onClosePress: (index: number) => {
          navigator.pop();
          setSelectedIndex(index);
        },
      },
    });
  return (
    <View style={styles.card}>
      <TouchableWithoutFeedback
        onPress={openAlbum}
        accessibilityRole="imagebutton"
        accessibilityLabel={getSpokenName(legend)}
        accessibilityHint="expandir imagem"
      >
        <View style={styles.ground}>
          <View style={styles.faded}>
            <ImageWithPlaceholder key={selectedIndex} source={{ uri: picture.uri }} style={styles.picture} />
          </View>
          <LinearGradient colors={[colors.TRANSPARENT, colors.FADED_BLACK]} style={styles.legend}>
            {!!picture.title && (
              <Text numberOfLines={1} style={styles.title}>
                {picture.title}
              </Text>
            )}
            {!!picture.subtitle && (
              <View style={styles.subtitle}>
                <HtmlRenderer
                  html={picture.subtitle}
                  htmlStyles={subtitleStyles(scale)}
                  numberOfLines={1}
                  scale={scale}
                />
              </View>
            )}
            {!!credit && (
              <Text numberOfLines={1} style={styles.source}>
                {credit}
              </Text>
            )}
            <View style={styles.dots}>
              {data.map((_, index) => (
                <View
                  key={String(index)}
                  style={[styles.dot, index === selectedIndex && { backgroundColor: primaryColor, width: 16 }]}
                />
              ))}
            </View>
          </LinearGradient>
        </View>
      </TouchableWithoutFeedback>
      {count > 1 && (
        <>
          <NavigationButton iconName="chevron-left" onPress={() => step(-1)} />
          <NavigationButton iconName="chevron-right" onPress={() => step(1)} />
        </>
      )}
      <NativeTouchable onPress={openAlbum} accessibilityRole="button">
        <View style={styles.album}>
          <Text style={styles.albumText}>ABRIR ÁLBUM</Text>
        </View>
      </NativeTouchable>
    </View>
  );
});
GalleryImageCarousel.displayName = 'GalleryImageCarousel';

const sides = {
  'chevron-left': { label: 'Imagem anterior', edge: { alignItems: 'flex-start', left: 2 } },
  'chevron-right': { label: 'Próxima imagem', edge: { alignItems: 'flex-end', right: 2 } },
} as const;

const NavigationButton = ({ iconName, onPress }: { iconName: keyof typeof sides; onPress(): void }) => (
  <TouchableWithoutFeedback onPress={onPress} accessibilityRole="button" accessibilityLabel={sides[iconName].label}>
    <View style={[styles.arrow, sides[iconName].edge]}>
      <View style={styles.arrowDisc}>
        <MaterialIcons name={iconName} size={32} color="black" />
      </View>
    </View>
  </TouchableWithoutFeedback>
);

const subtitleStyles = ScalableHtmlStyles({
  p: {
    backgroundColor: colors.TRANSPARENT,
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Regular',
    fontSize: 14,
    letterSpacing: -0.2,
    margin: 0,
  },
});

const styles = styleSheet.create({
  card: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.NEUTRAL_MEDIUM,
    borderRadius: 5,
    borderWidth: 1,
    overflow: 'hidden',
    android: { elevation: 1 },
  },
  ground: { backgroundColor: colors.NEUTRAL_DARKEST, height: 350, justifyContent: 'flex-end' },
  faded: { bottom: 0, left: 0, opacity: 0.7, position: 'absolute', right: 0, top: 0 },
  picture: { height: 350, width: '100%' },
  legend: { paddingTop: 24 },
  title: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Bold',
    fontSize: 16,
    letterSpacing: -0.2,
    paddingHorizontal: 15,
  },
  subtitle: { paddingHorizontal: 15 },
  source: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Italic',
    fontSize: 12,
    letterSpacing: -0.2,
    paddingHorizontal: 15,
  },
  dots: { flexDirection: 'row', justifyContent: 'center', paddingVertical: 10 },
  dot: { backgroundColor: colors.NEUTRAL_LIGHTEST, borderRadius: 2.5, height: 5, width: 5 },
  arrow: { height: 350, justifyContent: 'center', position: 'absolute', top: 0, width: fingertip },
  arrowDisc: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 16,
    height: 32,
    justifyContent: 'center',
    opacity: 0.4,
    width: 32,
  },
  album: { alignItems: 'center', backgroundColor: colors.NEUTRAL_LIGHTEST, height: 44, justifyContent: 'center' },
  albumText: { color: colors.BLUE, fontFamily: 'Lato-Bold', fontSize: 14, letterSpacing: -0.2 },
});
