import { LinearGradient } from 'expo-linear-gradient';
import { useContext, useState } from 'react';
import {
  Animated,
  Easing,
  ScrollView,
  type StyleProp,
  Text,
  TouchableWithoutFeedback,
  View,
  type ViewStyle,
} from 'react-native';
import { ensureParagraph } from '@/common/htmlUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';

interface ImageDetailsProps {
  title?: string | null;
  /** HTML or plain text. */
  subtitle?: string | null;
  imageOrigin?: string | null;
  areDetailsExpandable?: boolean;
  extraStyle?: StyleProp<ViewStyle>;
}

const lineHeight = 21;

/** The caption of a photo, over its lower end: a line or two, and all of it after "Ver mais". */
export function ImageDetails(props: ImageDetailsProps) {
  const { title, subtitle, imageOrigin, areDetailsExpandable = true, extraStyle } = props;
  const { windowHeight } = useContext(OrientationContext);
  const [expandedDetails, setExpandedDetails] = useState(false);
  const [controller] = useState(() => new Animated.Value(0));
  const between = (closed: number, open: number) =>
    controller.interpolate({ inputRange: [0, 1], outputRange: [closed, open] });
  // The native driver can't animate heights.
  const animate = (toValue: number, onEnd?: () => void) =>
    Animated.timing(controller, { toValue, duration: 200, easing: Easing.ease, useNativeDriver: false }).start(onEnd);

  const toggle = () => {
    if (expandedDetails) return animate(0, () => setExpandedDetails(false));
    setExpandedDetails(true);
    animate(1);
  };
  const origin = !!imageOrigin && <Text style={styles.origin}>{` Fonte: ${imageOrigin} `}</Text>;
  const drawCaption = (numberOfLines?: number) =>
    !!subtitle && (
      <HtmlRenderer html={ensureParagraph(subtitle)} htmlStyles={captionStyles} numberOfLines={numberOfLines} />
    );

  if (!title && !subtitle) return origin && <View style={[styles.panel, styles.alone, extraStyle]}>{origin}</View>;
  if (!expandedDetails) {
    return (
      <View style={[styles.panel, extraStyle]}>
        <LinearGradient colors={shade} style={styles.lowShade} pointerEvents="none" />
        {!!title && (
          <Text numberOfLines={1} style={styles.title}>
            {title}
          </Text>
        )}
        {drawCaption(title ? 1 : 2)}
        {areDetailsExpandable && <Toggle label="Ver mais" onPress={toggle} testID="see-more" />}
      </View>
    );
  }
  return (
    // Screen readers must reach the texts and the button inside one by one.
    <TouchableWithoutFeedback accessible={false} onPress={toggle} testID="shut-details">
      <View style={[styles.whole, extraStyle]}>
        <Animated.View style={[styleSheet.absoluteFill, { opacity: controller }]}>
          <LinearGradient colors={shade} style={styles.fullShade} />
        </Animated.View>
        <Animated.View style={{ height: between(10, windowHeight / 2), marginBottom: between(0, 20) }}>
          <ScrollView contentContainerStyle={styles.text}>
            {!!title && <Text style={styles.title}>{title}</Text>}
            {drawCaption()}
            {origin && <Animated.View style={{ minHeight: between(0, 2 * lineHeight) }}>{origin}</Animated.View>}
          </ScrollView>
        </Animated.View>
        <Toggle label="Ver menos" onPress={toggle} testID="see-less" />
      </View>
    </TouchableWithoutFeedback>
  );
}

const Toggle = ({ label, onPress, testID }: { label: string; onPress(): void; testID: string }) => (
  <Text onPress={onPress} accessibilityRole="button" style={styles.toggle} testID={testID}>
    {label}
  </Text>
);

const shade = [colors.TRANSPARENT, colors.NEUTRAL_DARKEST] as const;

const captionStyles = {
  p: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Regular',
    fontSize: 14,
    lineHeight,
    marginBottom: 0,
    marginTop: 0,
  },
  img: { tintColor: colors.NEUTRAL_LIGHTEST },
};

const styles = styleSheet.create({
  panel: {
    backgroundColor: colors.FADED_BLACK,
    bottom: 0,
    left: 0,
    paddingHorizontal: 16,
    paddingTop: 8,
    position: 'absolute',
    right: 0,
  },
  alone: { paddingBottom: 8 },
  whole: { ...styleSheet.absoluteFill, justifyContent: 'flex-end', paddingHorizontal: 16 },
  lowShade: { bottom: 0, height: 80, left: 0, position: 'absolute', right: 0 },
  fullShade: { flex: 1 },
  text: { flexGrow: 1, justifyContent: 'flex-end' },
  title: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 18, lineHeight },
  origin: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight },
  toggle: {
    alignSelf: 'flex-end',
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Italic',
    fontSize: 13,
    paddingBottom: 14,
    paddingLeft: 24,
    paddingTop: 14,
    textAlign: 'right',
    textDecorationLine: 'underline',
  },
});
