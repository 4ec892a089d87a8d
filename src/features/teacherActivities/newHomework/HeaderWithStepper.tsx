/*
 * Shows the head of a wizard page: a bar with back, title and continue, and below it a stepper in
 * the colour of the syllabus. It keeps no state, so the page says which step it is and whether the
 * teacher may go on.
 */
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { BackButton } from '@/kit/buttons/iconButtons';
import { Stepper } from '@/kit/feedback/Stepper';
import { WizardHeader } from './WizardHeader';

/**
 * The stepper counts from 0, so step 1 becomes index 0 and step 3 index 2, the last of the three.
 * A further step needs an entry in steps too.
 */
export interface HeaderWithStepperProps {
  /** From 1. */
  currentStep: number;
  title: string;
  onBack(): void;
  onContinue(): void;
  /**
   * Turned round on its way to WizardHeader, which asks whether one can continue.
   */
  rightButtonDisabled: boolean;
  primaryColor: string;
}

/** The teacher chooses the questions, then home or classroom, then the classes. */
const steps = [{}, {}, {}];

/** Where the teacher is on the way to new homework. */
export const HeaderWithStepper = ({ currentStep, title, primaryColor, ...props }: HeaderWithStepperProps) => (
  <View>
    <WizardHeader
      canContinue={!props.rightButtonDisabled}
      leftIcon={
        <BackButton accessibilityLabel="Voltar ao passo anterior" color={colors.NEUTRAL_XDARK} onPress={props.onBack} />
      }
      onContinue={props.onContinue}
      title={title}
    />
    <Stepper
      allowFontScaling={false}
      bgColor={colors.NEUTRAL_LIGHTEST}
      color={primaryColor}
      currentStepIndex={currentStep - 1}
      extraStyle={styles.stepper}
      steps={steps}
    />
  </View>
);

/**
 * Full width on a phone, but no wider than the content on a large screen.
 */
const styles = styleSheet.create({
  stepper: { maxWidth: layoutConstants.CONTENT_WIDTH, paddingHorizontal: 11, width: '100%' },
});
