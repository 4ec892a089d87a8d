import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { StackedThumbs } from './StackedThumbs';

interface PhotoAnswerFieldProps {
  photoURIs?: readonly string[];
  canEditAnswer?: boolean;
  onPhotoPress?: () => void;
  scale?: number;
}

const labels = {
  editable: { none: 'Responda com uma ou mais imagens', some: 'Editar imagens selecionadas' },
  closed: { none: 'Sem resposta', some: 'Ver fotos' },
};

/** The button that opens the photos of an answer, to look at them or to change them. */
export function PhotoAnswerField({
  photoURIs = [],
  canEditAnswer = false,
  onPhotoPress,
  scale = 1,
}: PhotoAnswerFieldProps) {
  const styles = sheet.get(scale);
  const hasPhotos = photoURIs.length > 0;
  const isEnabled = !!onPhotoPress && (canEditAnswer || hasPhotos);
  const color = isEnabled ? colors.BLUE : colors.NEUTRAL_DARK;
  return (
    <NativeTouchable accessibilityRole="button" disabled={!isEnabled} onPress={onPhotoPress}>
      <View style={[styles.button, { borderColor: color }]}>
        {hasPhotos ? <StackedThumbs photoURIs={photoURIs} /> : <MaterialIcons name="image" size={16} color={color} />}
        <Text style={[styles.label, { color }]}>
          {labels[canEditAnswer ? 'editable' : 'closed'][hasPhotos ? 'some' : 'none']}
        </Text>
      </View>
    </NativeTouchable>
  );
}

const sheet = ScalableStyleSheet.create({
  button: {
    alignItems: 'center',
    borderRadius: 4,
    borderWidth: 1,
    flexDirection: 'row',
    minHeight: 56,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  label: { flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 14, marginLeft: 12 },
});
