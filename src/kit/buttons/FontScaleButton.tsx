import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { fontScales } from '@/common/utils';
import { BottomModal } from '../modals/BottomModal';
import { NativeTouchable } from '../touch/NativeTouchable';
import { ChipButton } from './ChipButton';

export type FontScaleButtonProps = {
  fontScale?: number;
  onChangeFontScale?: (scale: number) => void;
  buttonColor?: string;
  isBordered?: boolean;
};

const scales = Object.values(fontScales);
const getSizeStyle = (scale?: number) => ({
  fontSize: scale === fontScales.NORMAL.scale ? 17 : scale === fontScales.MEDIUM.scale ? 20 : 24,
});

/** Opens the choice of the text size for reading. */
export function FontScaleButton({
  fontScale,
  onChangeFontScale,
  buttonColor,
  isBordered = true,
}: FontScaleButtonProps) {
  const [showFontScaleOptions, setShowFontScaleOptions] = useState(false);
  return (
    <View testID="font-scale-btn">
      <ChipButton
        accessibilityLabel="Alterar tamanho da fonte do texto."
        color={buttonColor}
        icon={<MaterialCommunityIcons name="format-size" />}
        onPress={() => setShowFontScaleOptions(true)}
        size="NORMAL_WITH_LARGE_ICON"
        type={isBordered ? 'BORDERED' : 'TEXT_ONLY'}
      />
      <BottomModal visible={showFontScaleOptions} onDismissRequest={() => setShowFontScaleOptions(false)}>
        <Text style={[styles.header, getSizeStyle(fontScale)]}>Tamanho da fonte</Text>
        {scales.map((option, index) => (
          <View key={option.displayName} style={index > 0 && styles.separated}>
            <FontScaleOption
              {...option}
              actualScale={fontScale}
              onChangeFontScale={(scale) => {
                setShowFontScaleOptions(false);
                onChangeFontScale?.(scale);
              }}
            />
          </View>
        ))}
      </BottomModal>
    </View>
  );
}

type FontScaleOptionProps = {
  scale: number;
  displayName: string;
  actualScale?: number;
  onChangeFontScale: (scale: number) => void;
};

/** One text size to choose, written in that size. */
function FontScaleOption({ scale, displayName, actualScale, onChangeFontScale }: FontScaleOptionProps) {
  const isSelected = actualScale === scale;
  return (
    <NativeTouchable aria-selected={isSelected} onPress={() => onChangeFontScale(scale)}>
      <View style={styles.option}>
        {isSelected && <MaterialCommunityIcons name="check" size={15} color={colors.BLUE} />}
        <Text style={[isSelected ? styles.selected : styles.plain, getSizeStyle(scale)]}>{displayName}</Text>
      </View>
    </NativeTouchable>
  );
}

const styles = styleSheet.create({
  header: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', paddingLeft: 24, paddingTop: 16 },
  option: { alignItems: 'center', flexDirection: 'row', justifyContent: 'center', paddingBottom: 15, paddingTop: 15 },
  selected: { color: colors.BLUE, fontFamily: 'Lato-Bold', paddingLeft: 15 },
  plain: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', paddingLeft: 30 },
  separated: { borderTopColor: colors.NEUTRAL_LIGHT, borderTopWidth: 1 },
});
