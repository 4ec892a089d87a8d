/*
 * Frames the progress of one kind of training: a heading, an optional second line and whatever the
 * caller passes as children. A press on the heading opens a modal that explains the training,
 * under the same title. Whether the modal is open is the one state kept here.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ReactNode, useState } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { ButtonColors, colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { ExplanationModal } from '@/ui/reports/ExplanationModal';

interface StudyPlanProgressProps {
  title: string;
  /**
   * Appears on big screens alone, so nothing essential should be said here.
   */
  secondaryTitle: string;
  /** Shown after a press on the title. */
  explanationText: string;
  /**
   * Tints the bolt beside the title; the information icon keeps its grey.
   */
  color: string;
  /**
   * Applied after the component's own style, so it wins where both set the same property.
   * TrainingSummaries uses it to put two of these side by side.
   */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** How far the student is with the basic steps of the plan, or with the complementary ones. */
export function StudyPlanProgress(props: StudyPlanProgressProps) {
  const { title, secondaryTitle, explanationText, color, style, children } = props;
  const isBig = useIsBigScreen();
  // Set by a press on the heading and cleared by the modal's onHide.
  const [isExplained, setExplained] = useState(false);
  return (
    <View style={[styles.progress, style]}>
      <NativeTouchable onPress={() => setExplained(true)}>
        <View style={styles.heading}>
          <MaterialCommunityIcons color={color} name="lightning-bolt-circle" size={28} />
          <Text style={styles.title}>
            {`${title} `}
            <MaterialCommunityIcons color={colors.NEUTRAL_MEDIUM} name="information" size={14} />
          </Text>
        </View>
      </NativeTouchable>
      {isBig && <Text style={styles.secondaryTitle}>{secondaryTitle}</Text>}
      {children}
      <ExplanationModal
        buttonColor={ButtonColors.DARK_BLUE}
        onHide={() => setExplained(false)}
        title={title}
        visible={isExplained}
      >
        {explanationText}
      </ExplanationModal>
    </View>
  );
}

/**
 * The title may shrink, so a long one wraps beside the bolt instead of running out of the row.
 */
const styles = styleSheet.create({
  progress: { gap: 8, maxWidth: 360, paddingHorizontal: 12, paddingVertical: 16 },
  heading: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 40 },
  title: { color: colors.NEUTRAL_LIGHTEST, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
  secondaryTitle: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Italic', fontSize: 14 },
});
