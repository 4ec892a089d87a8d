/*
 * Shows the follow-up components with fixed sample figures, chosen to cover ordinary, long and
 * empty content. Two pieces have behaviour: the carousel steps through its values at each press,
 * and the options dialog opens from two different buttons. No data is fetched and a selection made
 * in the dialog is not kept.
 */
import { useState } from 'react';
import { colors } from '@/common/styles/colors';
import { TextCarousel } from '@/features/followUp/coordinator/TextCarousel';
import { HomeworkMonthHeader } from '@/features/followUp/HomeworkMonthHeader';
import { ListOptionsHeader } from '@/features/followUp/ListOptionsHeader';
import { ListOptionsModal } from '@/features/followUp/ListOptionsModal';
import { ParticipationChip } from '@/features/followUp/ParticipationChip';
import { StudentExpandedContentHeader } from '@/features/followUp/StudentExpandedContentHeader';
import { StudentHomeworkDeliveryCard } from '@/features/followUp/StudentHomeworkDeliveryCard';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { availableHomeworkFilters } from '@/model/activities/homeworkFilters';
import { availableStudentOrderings } from '@/model/students/studentOrderings';
import { SimpleSummaryCard } from '@/ui/studentGroups/SummaryCards';
import { longText, Piece } from './Piece';

/**
 * Given where a component takes a handler but the gallery has nothing to do with the result, as
 * with the options chosen in the dialog.
 */
const nothing = () => {};
/**
 * All counts at zero, spread before the explicit props so that each card names just what differs.
 * The first card ends up with 2 delivered, 15 finished and 0 unfinished, the second with 1
 * unfinished, and the third keeps every zero as the case without activities.
 */
const counts = { deliveredActivityCount: 0, finishedActivityCount: 0, unfinishedActivitiesCount: 0 };

/** The pieces that show teachers and coordinators what students hand in. */
export function FollowUpPieces() {
  // Takes the value 'options' from the first ListOptionsHeader and from the chip in the
  // ListOptionsModal piece. Both open the same dialog, which is mounted once in the last piece.
  const [dialog, setDialog] = useState('');
  const close = () => setDialog('');
  // The index of the carousel value shown. Each press computes (figure + 1) % 3, so it runs 0, 1,
  // 2 and back to 0. The 3 must equal the length of values: a larger number would select an entry
  // that isn't there, and a smaller one would never reach the last.
  const [figure, setFigure] = useState(0);
  // Spread into both expanded headers. The second passes studentName after the spread, so the long
  // text replaces the name while the group name stays.
  const student = { studentName: 'Lia Moreira Sabino', studentGroupName: '6º A' };
  // The same three rates are drawn plain and then on a dark ground with switchColors, so the two
  // looks can be compared. They also serve as React keys and must therefore differ within a list.
  // HomeworkMonthHeader gets a month with 2 of 3 finished and one with no homework at all, where
  // the average is passed as 0.
  return (
    <>
      <Piece name="ParticipationChip">
        {[0.4, 0.5, 0.7].map((rate) => (
          <ParticipationChip key={rate} deliveryRate={rate} />
        ))}
      </Piece>
      <Piece name="ParticipationChip, sobre cores" onDark>
        {[0.4, 0.5, 0.7].map((rate) => (
          <ParticipationChip key={rate} deliveryRate={rate} switchColors />
        ))}
      </Piece>
      <Piece isRow={false} name="StudentExpandedContentHeader">
        <StudentExpandedContentHeader {...student} studentDeliveredCount={3} studentNotDeliveredCount={2} />
        <StudentExpandedContentHeader
          {...student}
          backgroundColor={colors.BLUE_ONE}
          studentDeliveredCount={12}
          studentName={longText}
          studentNotDeliveredCount={2}
          syllabusTitle="CIÊNCIAS 6º ANO"
        />
      </Piece>
      <Piece isRow={false} name="StudentHomeworkDeliveryCard">
        <StudentHomeworkDeliveryCard
          {...counts}
          deliveredActivityCount={2}
          finishedActivityCount={15}
          name={longText}
          onPress={nothing}
        />
        <StudentHomeworkDeliveryCard {...counts} name="João Carlos Peixe Neto" unfinishedActivitiesCount={1} />
        <StudentHomeworkDeliveryCard {...counts} name="Elisa Garrido Mota" onPress={nothing} />
      </Piece>
      <Piece isRow={false} name="HomeworkMonthHeader">
        <HomeworkMonthHeader
          deliveryAverage={0.756}
          finishedHomeworkCount={2}
          homeworkCount={3}
          isCollapsed
          monthNumber={3}
        />
        <HomeworkMonthHeader
          deliveryAverage={0}
          finishedHomeworkCount={0}
          homeworkCount={0}
          isCollapsed
          monthNumber={2}
        />
      </Piece>
      <Piece name="TextCarousel">
        <ChipButton label="TextCarousel" onPress={() => setFigure((figure + 1) % 3)} type="BORDERED" />
        <TextCarousel
          animationOffset={20}
          animationType="indexBased"
          selectedIndex={figure}
          values={[{ text: '07' }, { text: '12' }, { text: '00', opacity: 0.25 }]}
        />
      </Piece>
      <Piece isRow={false} name="SimpleSummaryCard">
        <SimpleSummaryCard
          callToAction="VER TODAS AS ATIVIDADES"
          color={colors.BLUE_ONE}
          onPress={nothing}
          subtitle={longText}
          title="HISTÓRICO DE ATIVIDADES - 6º A"
        />
      </Piece>
      <Piece isRow={false} name="ListOptionsHeader">
        <ListOptionsHeader
          onButtonPress={() => setDialog('options')}
          selectedOptionLabels={['Menor porcentagem de entrega']}
          title="Entregas nos últimos 60 dias"
        />
        <ListOptionsHeader displayClearButton onButtonPress={nothing} selectedOptionLabels={['Ano', 'Maior %']} />
      </Piece>
      <Piece name="ListOptionsModal">
        <ChipButton label="ListOptionsModal" onPress={() => setDialog('options')} type="BORDERED" />
        <ListOptionsModal
          availableFilters={availableHomeworkFilters}
          availableOrderings={availableStudentOrderings}
          initiallySelectedFilterKey="last60days"
          onHide={close}
          onOptionsSelection={nothing}
          visible={dialog === 'options'}
        />
      </Piece>
    </>
  );
}
