import { Image, Text, View } from 'react-native';
import { getPlainText } from '@/common/htmlUtils';
import { BoxColors } from '@/common/styles/colors';
import { getReverseScaledStyles, ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { styleSheet } from '@/common/styles/styleSheet';
import { getBoxName } from '@/model/chapters/contentBoxTypes';
import type { BoxFrameProps } from './BoxRow';
import { shouldShowImage } from './shouldShowImage';

interface DottedStyle {
  group: 'externalResourceMedia' | 'externalResourceSuggestion';
  borderColor: string;
  backgroundColor?: string;
}

/** Around what leads out of the chapter. */
const createDottedFrame =
  ({ group, ...colors }: DottedStyle) =>
  ({ type, picture, box, look: { scale }, children }: BoxFrameProps) => {
    const name = getBoxName(type, group);
    const room = getReverseScaledStyles(roomSheet, scale);
    return (
      <View style={[styles.frame, colors, room.sides]}>
        <View style={styles.header}>
          {picture && shouldShowImage(scale) && <Image source={picture} accessibilityLabel="" />}
          <Text style={[sheet.get(scale).name, room.name]}>
            {box.title ? `${name}: ${getPlainText(box.title)}` : name}
          </Text>
        </View>
        {children}
      </View>
    );
  };

export const SuggestionFrame = createDottedFrame({
  group: 'externalResourceSuggestion',
  borderColor: BoxColors.DOTTED_BOX_ORANGE,
});
export const MediaFrame = createDottedFrame({
  group: 'externalResourceMedia',
  borderColor: BoxColors.RESOURCE_BOX_BLUE,
  backgroundColor: BoxColors.RESOURCE_BOX_LIGHT_BLUE,
});

const styles = styleSheet.create({
  frame: { borderRadius: 4, borderStyle: 'dotted', borderWidth: 4, android: { borderRadius: 0, borderWidth: 1 } },
  header: { alignItems: 'center', flexDirection: 'row' },
});

const sheet = ScalableStyleSheet.create({
  name: { color: BoxColors.DOTTED_BOX_ORANGE, flex: 1, fontFamily: 'Lato-Black', fontSize: 18 },
});

/** Gives way to large letters on phones. */
const roomSheet = ScalableStyleSheet.create({ sides: { paddingHorizontal: 24 }, name: { marginVertical: 24 } });
