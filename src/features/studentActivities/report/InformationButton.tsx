import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { View } from 'react-native';
import { ButtonColors, colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { AccessText } from '@/model/activities/access';
import { ExplanationModal } from '@/ui/reports/ExplanationModal';

/** Explains the sentence beside it. */
export function InformationButton({ title, explanationText }: AccessText) {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <NativeTouchable accessibilityLabel={`Saiba mais: ${title}`} fades onPress={() => setOpen(true)}>
        <View style={styles.button}>
          <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name="information-outline" size={14} />
        </View>
      </NativeTouchable>
      <ExplanationModal
        buttonColor={ButtonColors.DARK_BLUE}
        confirmButtonText="Entendi"
        onHide={() => setOpen(false)}
        title={title}
        visible={isOpen}
      >
        {explanationText}
      </ExplanationModal>
    </>
  );
}

const styles = styleSheet.create({ button: { padding: 8 } });
