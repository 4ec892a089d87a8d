/*
 * Shows homework as teachers and students meet it: cards, date ranges, a progress bar and the
 * pickers that set the dates. The sample activities are dated relative to now, so one stays open
 * and the other ended whenever the module is loaded. HomeworkPieces keeps the picked day, the
 * schedule and the name of the open dialog. The pickers report to it, and the new values return to
 * them as props.
 */
import { useState } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { colors } from '@/common/styles/colors';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { AnimatedBar } from '@/kit/feedback/AnimatedBar';
import { FeatureWebOnlyModal } from '@/kit/feedback/FeatureWebOnlyModal';
import { DayPicker } from '@/kit/forms/DayPicker';
import { BottomModal } from '@/kit/modals/BottomModal';
import { type ActivityDates, closeOn, openOn } from '@/model/activities/dates';
import { makeActivity } from '@/model/activities/fixtures';
import { makeMember } from '@/model/students/fixtures';
import { ActivityScheduler } from '@/ui/activities/ActivityScheduler';
import { DateRangeIndicator } from '@/ui/activities/DateRangeIndicator';
import { StudentHomeworkCard } from '@/ui/activities/StudentHomeworkCard';
import { SyllabusHomeworkCard } from '@/ui/activities/SyllabusHomeworkCard';
import { longText, Piece } from './Piece';

const nothing = () => {};
/**
 * Negative numbers give the past: inDays(-1) is 86,400,000 ms ago. Calls inside the component run
 * on every render, so the limits of the pickers move along with the clock.
 */
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000);
/**
 * The reducer ignores its actions and returns the same content each time, so a dispatch changes
 * nothing the cards could read. The key 'rui' must match the authorId in fields for the author to
 * be found.
 */
const store = createStore(() => ({ teachers: { rui: makeMember('rui', { name: 'Rui Prado' }) } }));
/**
 * What the five homework cards have in common; each adds its homework, and the student cards a
 * membershipId.
 */
const card = {
  chapterNumber: 3,
  chapterTitle: longText,
  homeworkFallbackTitle: 'Frações',
  studentGroupLabel: '6° A - para a turma inteira',
  primaryColor: colors.BLUE_TWO,
  secondaryColor: colors.GOLD,
  onPress: nothing,
};
const fields = { authorId: 'rui', intendedSituation: 'home' as const, wasAssignedToWholeClass: true };
/**
 * One of three students has delivered. The student cards use 'ana' and 'caio' to show the same
 * homework from either side.
 */
const assignedStudentsByDeliveryInfo = { delivered: ['ana'], notDelivered: ['caio', 'davi'] };
const open = makeActivity({ ...fields, startDate: inDays(-1), endDate: inDays(3), assignedStudentsByDeliveryInfo });
/**
 * Copied from open, so the deadline flag has to be set by hand along with the earlier end date;
 * changing the date alone would leave the flag as it was.
 */
const ended = { ...open, endDate: inDays(-1), hasExceededDeadline: true, wasAssignedToWholeClass: false };

/** What teachers see of homework, and how they give it its dates. */
export function HomeworkPieces() {
  const [day, setDay] = useState(inDays(2));
  // Begins with a start and no end, so the scheduler is first seen half filled in. Changes go
  // through openOn and closeOn, which get the present pair as well as the new date, and the
  // updater form ensures that pair is the latest.
  const [dates, setDates] = useState<ActivityDates>({ startDate: inDays(1), endDate: null });
  // Holds the name of the open dialog, 'dates' or 'web', and '' for none. With a single string the
  // two can't be visible together.
  const [dialog, setDialog] = useState('');
  // Shared by both dialogs and by the scheduler's confirmation. The dates were already stored as
  // they were picked, so confirming just closes.
  const close = () => setDialog('');
  return (
    <>
      <Piece name="DayPicker" isRow={false}>
        <DayPicker color={colors.BLUE_TWO} max={inDays(80)} min={inDays(-2)} onChange={setDay} value={day} />
      </Piece>
      <Piece name="ActivityScheduler">
        <ChipButton label="ActivityScheduler" onPress={() => setDialog('dates')} type="BORDERED" />
        <BottomModal onDismissRequest={close} visible={dialog === 'dates'}>
          <ActivityScheduler
            onChangeEndDate={(to) => setDates((present) => closeOn(present, to))}
            onChangeStartDate={(to) => setDates((present) => openOn(present, to))}
            onConfirm={close}
            primaryColor={colors.BLUE_TWO}
            selectedStudentGroupName="1ª série A"
            studentGroupSchedule={dates}
            syllabusInterval={{ endDate: inDays(80) }}
          />
        </BottomModal>
      </Piece>
      <Piece name="DateRangeIndicator">
        <DateRangeIndicator endDate={inDays(9)} startDate={inDays(1)} />
        <DateRangeIndicator alwaysShowBothDates endDate={inDays(400)} showWeekday startDate={inDays(1)} />
      </Piece>
      <Piece name="AnimatedBar" isRow={false}>
        <AnimatedBar label="ENTREGAS:" progress={0.04} textColor={colors.NEUTRAL_XXDARK} />
      </Piece>
      <Provider store={store}>
        <Piece name="SyllabusHomeworkCard" isRow={false}>
          <SyllabusHomeworkCard {...card} homework={open} />
          <SyllabusHomeworkCard {...card} homework={ended} />
          <SyllabusHomeworkCard {...card} homework={{ ...open, isDraft: true }} />
        </Piece>
        <Piece name="StudentHomeworkCard" isRow={false}>
          <StudentHomeworkCard {...card} homework={ended} membershipId="ana" />
          <StudentHomeworkCard {...card} homework={ended} membershipId="caio" />
        </Piece>
      </Provider>
      <Piece name="FeatureWebOnlyModal">
        <ChipButton label="FeatureWebOnlyModal" onPress={() => setDialog('web')} type="BORDERED" />
        <FeatureWebOnlyModal
          featureText="continuar a criação da sua prova ou fazer uma nova."
          isVisible={dialog === 'web'}
          onDismiss={close}
          text="Por enquanto só é possível criar avaliações com o novo recurso de provas pela plataforma Web."
          title="Continue a criação da prova pela Web"
        />
      </Piece>
    </>
  );
}
