import { View } from 'react-native';
import { StudyGuideColors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';

/** The footer lies over the end of the page. There the page leaves this much room, so that nothing is hidden. */
export const footerHeight = 88;

export const CreateStudyGuideFooter = ({ onCreateStudyPlanPress }: { onCreateStudyPlanPress: () => void }) => (
  <View pointerEvents="box-none" style={styles.footer}>
    <ChipButton
      color={StudyGuideColors.ORANGE}
      label="Criar meu plano semanal"
      onPress={onCreateStudyPlanPress}
      size="LARGE"
      uppercase
    />
  </View>
);

const styles = styleSheet.create({
  footer: {
    alignItems: 'center',
    bottom: 0,
    height: footerHeight,
    justifyContent: 'center',
    left: 0,
    position: 'absolute',
    right: 0,
  },
});
