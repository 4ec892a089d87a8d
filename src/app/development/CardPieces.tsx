import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { BasicCard } from '@/kit/cards/BasicCard';
import { Card, CardGrid } from '@/kit/cards/CardGrid';
import { EllipsizableView } from '@/kit/cards/EllipsizableView';
import { Badge } from '@/kit/feedback/Badge';
import { LabeledProgressBar } from '@/kit/feedback/LabeledProgressBar';
import { ProgressBar } from '@/kit/feedback/ProgressBar';
import { StackedBar } from '@/kit/feedback/StackedBar';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { ProfilePictures } from '@/kit/media/ProfilePictures';
import { makeActivity } from '@/model/activities/fixtures';
import { makeMember } from '@/model/students/fixtures';
import { InitialSegmentsTeacherActivityCard } from '@/ui/activities/InitialSegmentsTeacherActivityCard';
import { StudentActivityCard } from '@/ui/activities/StudentActivityCard';
import { StudentHomeworkEmptyView } from '@/ui/activities/StudentHomeworkEmptyView';
import { TeacherActivityCard } from '@/ui/activities/TeacherActivityCard';
import { SimpleSummaryCardContent, StudentSummaryCard } from '@/ui/studentGroups/SummaryCards';
import { longText, Piece, StyledText } from './Piece';

const nothing = () => {};
const brand = [colors.VANTEL_PINK, colors.VANTEL_ORANGE] as const;
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000);
const open = { startDate: inDays(-1), endDate: inDays(1) };
const closed = { startDate: inDays(-3), endDate: inDays(-1) };
const delivered = { assignedStudentsByDeliveryInfo: { delivered: ['ana', 'bruno'], notDelivered: ['carla'] } };

const summary = { title: 'Atividades', subtitle: 'Nos últimos 60 dias', callToAction: 'Ver todas' };
const figures = ['6º A', '6º B', '7º A', '7º B', '8º A', '8º B'].map((label, index) => ({
  label,
  information: `${12 * index}%`,
  subtitle: 'das entregas',
  greyedOut: index === 0,
}));
const studentCard = {
  activityTitle: 'Frações',
  numberedChapters: [{ title: 'Partes de um todo', number: 3 }],
  numOfQuestions: 5,
  syllabusName: 'Matemática',
  syllabusColor: colors.BLUE_TWO,
  authorName: 'Lia da Costa',
  onPress: nothing,
};
const teacherCard = {
  activityGradeAverage: 0.8,
  activityMaxGrade: null,
  activityDeliveryRate: null,
  chapters: studentCard.numberedChapters,
  studentGroupName: '6º A',
  syllabusColor: colors.BLUE_TWO,
  onPress: nothing,
};

/** The cards of lists and overviews, and the small pieces that stand on them. */
export const CardPieces = () => (
  <>
    <Piece name="Badge">
      <Badge size={20} value={3} />
      <Badge size={12} backgroundColor={colors.BLUE} />
    </Piece>
    <Piece name="ProfilePicture">
      <ProfilePicture memberName="Lia da Costa" />
      <ProfilePicture memberName="Ana" pictureSize={32} />
    </Piece>
    <Piece name="ProfilePictures">
      <ProfilePictures members={['Lia Sabino', 'Davi', 'Elisa'].map((name) => makeMember(name, { name }))} />
      <ProfilePictures
        members={['Ana', 'Bia', 'Caio', 'Davi'].map((name) => makeMember(name, { name }))}
        onPress={nothing}
      />
    </Piece>
    <Piece name="ProgressBar" isRow={false}>
      <ProgressBar progress={0.4} style={{ backgroundColor: colors.BLUE }} containerStyle={{ height: 8 }} />
      <ProgressBar progress={0.8} gradientColors={brand} containerStyle={{ height: 8 }} />
    </Piece>
    <Piece name="LabeledProgressBar">
      <LabeledProgressBar labelTitle="Entregas" numerator={2} denominator={3} progressUnitLabel="estudantes" />
      <LabeledProgressBar labelTitle="Nota" denominator={10} onTooltipPress={nothing} />
    </Piece>
    <Piece name="StackedBar" isRow={false}>
      <StackedBar
        entries={[colors.RED, colors.GOLD, colors.GREEN].map((color, index) => ({ color, value: index + 1 }))}
      />
      {[0, 0.1, 0.8].map((value) => (
        <StackedBar
          key={value}
          entries={[
            { color: colors.GREEN, customText: `${100 * value}%`, value },
            { color: colors.NEUTRAL_XLIGHT, value: 1 - value },
          ]}
          height={40}
          textFontSize={24}
        />
      ))}
    </Piece>
    <Piece name="EllipsizableView" isRow={false}>
      <EllipsizableView renderEllipsis={(count) => <StyledText>e mais {count}</StyledText>}>
        {figures.map(({ label }) => (
          <StyledText key={label} style={{ width: 90 }}>
            {label}
          </StyledText>
        ))}
      </EllipsizableView>
    </Piece>
    <Piece name="BasicCard" isRow={false}>
      <BasicCard onPress={nothing} extraStyles={{ padding: 16 }}>
        <StyledText>{longText}</StyledText>
      </BasicCard>
    </Piece>
    <Piece name="CardGrid" isRow={false}>
      <CardGrid>
        <Card
          title="Matemática"
          subtitle={longText}
          titleColor={colors.BLUE_TWO}
          rightIcon={<MaterialIcons name="star" size={24} />}
          onPress={nothing}
        />
      </CardGrid>
    </Piece>
    <Piece name="SimpleSummaryCardContent" isRow={false}>
      <SimpleSummaryCardContent
        {...summary}
        color={colors.GREEN}
        additionalInformationLabel="Por turma:"
        additionalInformation={figures}
      />
    </Piece>
    <Piece name="StudentSummaryCard" isRow={false}>
      <StudentSummaryCard {...summary} studentCountByDeliveryRateRange={{ low: 4, medium: 9, high: 17 }} />
      <StudentSummaryCard {...summary} />
    </Piece>
    <Piece name="StudentActivityCard" isRow={false}>
      <StudentActivityCard
        {...studentCard}
        {...open}
        activityType="homework"
        activityLifeCycleStatus="open"
        delivered={false}
      />
      <StudentActivityCard
        {...studentCard}
        {...closed}
        activityType="exam"
        activityLifeCycleStatus="closed"
        delivered
      />
    </Piece>
    <Piece name="TeacherActivityCard" isRow={false}>
      <TeacherActivityCard {...teacherCard} activity={makeActivity({ ...delivered, ...open })} />
      <TeacherActivityCard
        {...teacherCard}
        activity={makeActivity({ ...delivered, ...closed })}
        isActivityFullyGraded
      />
    </Piece>
    <Piece name="InitialSegmentsTeacherActivityCard" isRow={false}>
      <InitialSegmentsTeacherActivityCard
        {...teacherCard}
        activity={makeActivity({ ...delivered, ...closed })}
        authorName="Lia da Costa"
        isActivityFullyGraded
      />
    </Piece>
    <Piece name="StudentHomeworkEmptyView" isRow={false}>
      <View style={{ height: 220 }}>
        <StudentHomeworkEmptyView />
      </View>
    </Piece>
  </>
);
