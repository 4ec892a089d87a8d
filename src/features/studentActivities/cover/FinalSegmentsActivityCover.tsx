import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ReactNode } from 'react';
import { Image, Text, View } from 'react-native';
import { getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import instructionsPicture from '@/img/instructions.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { isClassroomIntendedActivity } from '@/model/activities/kinds';
import { HTMLRenderer } from '@/ui/activities/HTMLRenderer';
import type { ActivityCoverFamily } from './ActivityCoverFamily';
import { CollapsableWrapper, Separator, StyledText } from './coverParts';
import { answerKinds, countQuestions, getSchedule, getTimeRemaining } from './coverTexts';
import { FinalSegmentsCoverPage } from './FinalSegmentsCoverPage';

function Instructions({ children }: { children: ReactNode }) {
  const isBig = useIsBigScreen();
  const picture = (
    <Image accessibilityLabel="" source={instructionsPicture} style={isBig ? styles.bigPicture : styles.picture} />
  );
  const heading = (
    <StyledText isBold size={16}>
      Orientações do(a) prof.
    </StyledText>
  );
  if (isBig) {
    return (
      <View style={styles.beside}>
        {picture}
        <View style={styles.texts}>
          {heading}
          {children}
        </View>
      </View>
    );
  }
  return (
    <View>
      <View style={styles.heading}>
        {picture}
        <View style={styles.texts}>{heading}</View>
      </View>
      {children}
    </View>
  );
}

interface InfoSectionProps {
  icon: ReactNode;
  title: string;
  children: ReactNode;
}

const InfoSection = ({ icon, title, children }: InfoSectionProps) => (
  <View style={styles.section}>
    <View style={styles.heading}>
      {icon}
      <View style={styles.texts}>
        <StyledText isBold size={16}>
          {title}
        </StyledText>
      </View>
    </View>
    {children}
  </View>
);

const iconLook = { color: colors.NEUTRAL_XDARK, size: 20 };

/** The cover while the feature "activities-new-interface" is off. Small pupils need a computer for activities then. */
export const FinalSegmentsActivityCover: ActivityCoverFamily = {
  ActivityCover: FinalSegmentsCoverPage,
  PrimaryButton: (props) => <ChipButton {...props} size="LARGE" width={242} />,
  ChapterSection: () => null,
  RichTextInstructions: ({ content }) =>
    !!content && (
      <>
        <CollapsableWrapper>
          <Instructions>
            <HTMLRenderer content={content} useNativeRenderer={false} />
          </Instructions>
        </CollapsableWrapper>
        <Separator />
      </>
    ),
  SimpleTextInstructions: ({ content }) =>
    !!content && (
      <>
        <Instructions>
          <StyledText size={16}>{content}</StyledText>
        </Instructions>
        <Separator />
      </>
    ),
  DeadlineSection(activity) {
    const left = getTimeRemaining(activity);
    return (
      <InfoSection icon={<MaterialCommunityIcons {...iconLook} name="clock-outline" />} title="Quando você pode fazer">
        {isClassroomIntendedActivity(activity) ? (
          <StyledText size={16}>Atividade está no ar. Professor(a) pode encerrar a qualquer momento.</StyledText>
        ) : (
          <StyledText size={16}>
            {getSchedule(activity)}
            {!!left && <Text style={styles.faded}>{` (${left})`}</Text>}
          </StyledText>
        )}
      </InfoSection>
    );
  },
  QuestionsSection: ({ numberOfExercises, hasPhotoQuestion, studentName }) => (
    <InfoSection icon={<MaterialIcons {...iconLook} name="format-list-numbered" />} title="Quantidade de questões">
      <StyledText size={16}>{countQuestions(numberOfExercises)}</StyledText>
      {hasPhotoQuestion && (
        <View style={styles.heading}>
          <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name="camera" size={18} />
          <View style={styles.texts}>
            <StyledText size={16}>
              {`${getFirstPart(studentName)}, prepare o caderno. A atividade tem questões para responder com foto.`}
            </StyledText>
          </View>
        </View>
      )}
    </InfoSection>
  ),
  AnswerKindSection({ answerKind }) {
    const kind = answerKind && answerKinds[answerKind];
    if (!kind) return null;
    return (
      <InfoSection
        icon={<MaterialCommunityIcons {...iconLook} name="message-alert" />}
        title="Como você pode responder"
      >
        <StyledText size={16}>
          Seu(sua) prof. solicitou que a resposta seja <StyledText isBold>{kind.text}</StyledText>
        </StyledText>
      </InfoSection>
    );
  },
};

const styles = styleSheet.create({
  texts: { flex: 1, gap: 4 },
  heading: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  beside: { flexDirection: 'row', gap: 16 },
  picture: { height: 40, width: 41 },
  bigPicture: { height: 82, width: 85 },
  section: { gap: 8, marginBottom: 24 },
  faded: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Italic' },
});
