import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { ExplanationModal } from './ExplanationModal';

interface AccessConfigurationExplanationProps {
  title: string;
  explanationText: string;
  color: string;
  hideTooltip?: boolean;
}

/** What the student may see of an activity; a press on it tells more. */
export function AccessConfigurationExplanation({
  title,
  explanationText,
  color,
  hideTooltip = false,
}: AccessConfigurationExplanationProps) {
  const [isOpen, setOpen] = useState(false);
  if (hideTooltip) {
    return (
      <View style={styles.box}>
        <Text style={styles.title}>{title}</Text>
      </View>
    );
  }
  return (
    <>
      <NativeTouchable onPress={() => setOpen(true)}>
        <View style={styles.box}>
          <Text style={styles.title}>{title}</Text>
          <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name="information-outline" size={16} />
        </View>
      </NativeTouchable>
      <ExplanationModal buttonColor={color} onHide={() => setOpen(false)} title={title} visible={isOpen}>
        {explanationText}
      </ExplanationModal>
    </>
  );
}

const styles = styleSheet.create({
  box: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_XXLIGHT,
    flexDirection: 'row',
    gap: 8,
    justifyContent: 'center',
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  title: { color: colors.NEUTRAL_XXDARK, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 14, textAlign: 'center' },
});
