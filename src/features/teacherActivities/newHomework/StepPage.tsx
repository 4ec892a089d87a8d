import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { HeaderWithStepper, type HeaderWithStepperProps } from './HeaderWithStepper';

interface StepPageProps extends HeaderWithStepperProps {
  /** The question in parts. Every second one is stressed. */
  question: readonly string[];
  children: ReactNode;
}

/** A page of the wizard: a question, and below it what the teacher can choose. */
export const StepPage = ({ question, children, ...header }: StepPageProps) => (
  <View style={styles.page}>
    <HeaderWithStepper {...header} />
    <ScrollView contentContainerStyle={styles.column}>
      <Text style={styles.question}>
        {question.map((part, index) => (
          <Text key={part} style={index % 2 === 1 && styles.stressed}>
            {part}
          </Text>
        ))}
      </Text>
      {children}
    </ScrollView>
  </View>
);

const styles = styleSheet.create({
  page: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  column: { alignSelf: 'center', maxWidth: layoutConstants.CONTENT_WIDTH, padding: 16, width: '100%' },
  question: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 24 },
  stressed: { fontFamily: 'Lato-Black' },
});
