import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import Slider from '@react-native-community/slider';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { StyledTouchable } from '@/kit/touch/StyledTouchable';
import type { PhotoTouches } from '@/ui/photos/createPhotoTouches';
import { maxScale } from '@/ui/photos/photoGeometry';

const step = 0.5;

/** For large screens. It alone is drawn again while the photo grows. */
export function ZoomSlider({ touches }: { touches: PhotoTouches }) {
  const [scale, setScale] = useState(touches.getScale);
  useEffect(() => {
    const { scale: drawn } = touches.drawn;
    const id = drawn.addListener(({ value }) => setScale(value));
    return () => drawn.removeListener(id);
  }, [touches]);
  const { zoomTo } = touches;
  return (
    <View style={styles.place} pointerEvents="box-none">
      <View style={styles.pill}>
        <ZoomButton icon="minus" label="Diminuir" onPress={() => zoomTo(scale - step)} />
        <Slider
          accessibilityLabel="Zoom"
          value={scale}
          onValueChange={zoomTo}
          minimumValue={1}
          maximumValue={maxScale}
          minimumTrackTintColor={colors.NEUTRAL_DARK}
          maximumTrackTintColor={colors.NEUTRAL_DARK}
          thumbTintColor={colors.NEUTRAL_LIGHTEST}
          style={styles.slider}
        />
        <ZoomButton icon="plus" label="Aumentar" onPress={() => zoomTo(scale + step)} />
      </View>
    </View>
  );
}

const ZoomButton = ({ icon, label, onPress }: { icon: 'minus' | 'plus'; label: string; onPress(): void }) => (
  <StyledTouchable accessibilityLabel={label} onPress={onPress} style={styles.button}>
    <MaterialCommunityIcons name={icon} size={18} color={colors.NEUTRAL_LIGHTEST} />
  </StyledTouchable>
);

const styles = styleSheet.create({
  place: { alignItems: 'center', bottom: 80, left: 0, position: 'absolute', right: 0 },
  pill: { alignItems: 'center', backgroundColor: colors.FADED_BLACK, borderRadius: 24, flexDirection: 'row' },
  slider: { height: 40, width: 190 },
  button: { padding: 13 },
});
