import type { ReactNode } from 'react';
import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { useSegmentFont } from '@/kit/contexts/SegmentContext';
import { Callout } from '@/kit/feedback/Callout';
import { CollapsableView } from '@/kit/feedback/CollapsableView';
import { Header } from '@/kit/headers/Header';
import { getActivityTypeLabel } from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import { getAssignmentTypeInfo } from '@/ui/activities/assignmentTypes';

// Parts of the cover of an activity, and of its report.

interface StyledTextProps {
  isBold?: boolean;
  /** Without it the letters are as large as in the text around them. */
  size?: number;
  children: ReactNode;
}

/** A text in the font of the student's segment. */
export function StyledText({ isBold, size, children }: StyledTextProps) {
  const fontFamily = useSegmentFont(isBold ? 'Bold' : 'Regular');
  return (
    <Text style={[styles.text, { fontFamily }, !!size && { fontSize: size, lineHeight: 1.4 * size }]}>{children}</Text>
  );
}

/** "Prova Online: Frações". */
export const getFullTitle = (activity: Activity) =>
  [getActivityTypeLabel(activity), activity.title].filter(Boolean).join(': ');

export const CoverHeader = ({ activity, onClose }: { activity: Activity; onClose(): void }) => {
  const fontFamily = useSegmentFont();
  return (
    <Header
      align="left"
      leftComponent={<CloseButton color={colors.NEUTRAL_DARKEST} onPress={onClose} size={20} testID="close-btn" />}
      withBottomBorder
    >
      <Text numberOfLines={1} style={[styles.headerTitle, { fontFamily }]}>
        <StyledText isBold>
          {getActivityTypeLabel(activity)}
          {!!activity.title && ':'}
        </StyledText>
        {` ${activity.title}`}
      </Text>
    </Header>
  );
};

/** Tells the type of an assignment by its colour and picture. */
export const CustomHeader = ({ assignmentType }: Pick<Activity, 'assignmentType'>) => {
  const { asset, backgroundColor, titleColor, titleForStudents } = getAssignmentTypeInfo(assignmentType);
  const fontFamily = useSegmentFont('Bold');
  return (
    <View style={[styles.band, { backgroundColor }]}>
      <Text maxFontSizeMultiplier={1.3} style={[styles.bandTitle, { color: titleColor, fontFamily }]}>
        {titleForStudents}
      </Text>
      <Image accessibilityLabel="" resizeMode="contain" source={asset} style={styles.art} />
    </View>
  );
};

export const ExamReminderCallout = ({
  examHasStartedInAnotherSession,
}: {
  examHasStartedInAnotherSession: boolean;
}) => (
  <View style={styles.reminder}>
    {examHasStartedInAnotherSession ? (
      <Callout mode="warning">
        <StyledText isBold>Atenção:</StyledText>
        {'\nVocê já começou a responder esta prova em outro navegador ou dispositivo.'}
      </Callout>
    ) : (
      <Callout mode="info">
        <StyledText isBold>Lembrete:</StyledText>
        {'\nVocê precisa estar '}
        <StyledText isBold>conectado(a) à internet</StyledText> para <StyledText isBold>começar e entregar</StyledText>{' '}
        a prova.
      </Callout>
    )}
  </View>
);

export const CollapsableWrapper = ({ children }: { children: ReactNode }) => (
  <CollapsableView expandButtonOverContent maxHeight={300}>
    {children}
  </CollapsableView>
);

export const Separator = () => <View style={styles.separator} />;

const styles = styleSheet.create({
  text: { color: colors.NEUTRAL_XXDARK },
  headerTitle: { color: colors.NEUTRAL_XXDARK, fontSize: 17 },
  band: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 16,
    justifyContent: 'space-between',
    minHeight: 80,
    paddingHorizontal: 16,
  },
  bandTitle: { flexShrink: 1, fontSize: 32 },
  art: { height: 80, width: 94 },
  reminder: { marginBottom: 32 },
  separator: { backgroundColor: colors.NEUTRAL_LIGHT, height: 2, marginVertical: 24 },
});
