import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { BottomChipButton } from '@/kit/buttons/BottomChipButton';
import { BackButton } from '@/kit/buttons/iconButtons';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { CarouselHeader } from '@/kit/headers/CarouselHeader';
import type { SchedulableClass, SchedulesByClass } from '@/model/activities/groupSchedules';
import type { IntendedSituation } from '@/model/records/activity';
import { areStudentGroupsFromMultipleSchoolUnits } from '@/model/studentGroups/studentGroupUtils';
import { CantCreateOfflineModal } from './CantCreateOfflineModal';
import { SummaryClass } from './SummaryClass';
import { SummaryRow } from './SummaryRow';

interface HomeworkSummaryProps {
  intendedSituation?: IntendedSituation | null;
  numberOfQuestions: number;
  /** The dates and students of each class that gets the homework, in the order of `studentGroups`. */
  studentGroupSchedules: SchedulesByClass;
  studentGroups: readonly SchedulableClass[];
  /** Without dates the homework is done today. */
  hasDates: boolean;
  isOnline: boolean;
  isSubmitting: boolean;
  primaryColor: string;
  onSave(): void;
  onClose(): void;
  onBack(): void;
  onEditQuestions(): void;
  onEditIntendedSituation(): void;
  onEditStudentGroupSchedules(): void;
}

const situations = {
  home: { verb: 'agendar', icon: 'home', name: 'Em casa' },
  classroom: { verb: 'começar', icon: 'border-color', name: 'Em sala de aula' },
} as const;

/** All that was chosen, before the classes get it. */
export function HomeworkSummary(props: HomeworkSummaryProps) {
  const { intendedSituation, isOnline, isSubmitting, primaryColor, studentGroups, studentGroupSchedules } = props;
  const [isAskingForLine, setAskingForLine] = useState(false);
  if (!intendedSituation) return null;

  const { verb, icon, name } = intendedSituation === 'home' ? situations.home : situations.classroom;
  const isForSeveral = intendedSituation === 'home' && studentGroupSchedules.size > 1;
  const hasUnits = areStudentGroupsFromMultipleSchoolUnits(studentGroups);
  const row = { disabled: isSubmitting };
  const save = () => {
    setAskingForLine(!isOnline);
    if (isOnline) props.onSave();
  };
  return (
    <View style={styles.page}>
      <CarouselHeader
        leftIcon={
          <BackButton
            accessibilityLabel="Voltar ao passo anterior"
            color={colors.NEUTRAL_XDARK}
            disabled={isSubmitting}
            onPress={props.onBack}
          />
        }
      >
        <Text accessibilityRole="header" style={styles.title}>
          Resumo
        </Text>
      </CarouselHeader>
      <ScrollView contentContainerStyle={styles.column}>
        <Text style={styles.question}>
          Legal! <Text style={styles.bold}>Confirme as informações</Text> dessa atividade, e se estiver tudo certo, é só{' '}
          {verb} ;)
        </Text>
        <Text style={styles.text}>
          Não quer {verb} a atividade agora? Você pode{' '}
          <Text
            accessibilityRole="link"
            onPress={isSubmitting ? undefined : props.onClose}
            style={styles.link}
            testID="save-draft-text-btn"
          >
            salvar como rascunho
          </Text>
          .
        </Text>
        <View>
          <View style={styles.row}>
            <SummaryRow
              {...row}
              iconName="format-list-numbered"
              onPress={props.onEditQuestions}
              testID="edit-numberOfQuestions-btn"
              title="Nº de questões"
              value={String(props.numberOfQuestions)}
            />
          </View>
          <View style={styles.row}>
            <SummaryRow
              {...row}
              iconName={icon}
              onPress={props.onEditIntendedSituation}
              testID="edit-intendedSituation-btn"
              title="Momento"
              value={name}
            />
          </View>
          <View style={[styles.row, styles.lastRow]}>
            <SummaryRow
              {...row}
              iconName="event-available"
              onPress={props.onEditStudentGroupSchedules}
              testID="edit-studentGroup-btn"
              title={isForSeveral ? 'Turmas' : 'Turma'}
            />
            <View style={styles.classes}>
              {Array.from(studentGroupSchedules.values(), (schedule, index) => {
                const group = studentGroups.find(({ id }) => id === schedule.studentGroupId);
                return (
                  group && (
                    <View key={group.id} style={index > 0 && styles.laterClass}>
                      <SummaryClass
                        hasDates={props.hasDates}
                        name={group.name}
                        schedule={schedule}
                        schoolUnit={hasUnits ? group.schoolUnit : null}
                      />
                    </View>
                  )
                );
              })}
            </View>
          </View>
        </View>
      </ScrollView>
      {isSubmitting ? (
        <View style={styles.spinner}>
          <BaseSpinner color={primaryColor} />
        </View>
      ) : (
        <BottomChipButton
          colors={[primaryColor, primaryColor]}
          onPress={save}
          testID="create-homework-btn"
          transitionIn={false}
        >
          <Text maxFontSizeMultiplier={1.3} style={styles.button}>
            Concluir criação
          </Text>
        </BottomChipButton>
      )}
      <CantCreateOfflineModal closeModal={() => setAskingForLine(false)} refresh={save} visible={isAskingForLine} />
    </View>
  );
}

const styles = styleSheet.create({
  page: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 17 },
  column: {
    alignSelf: 'center',
    gap: 16,
    maxWidth: layoutConstants.CONTENT_WIDTH,
    padding: 16,
    // Room for the button, which lies over the end of the page.
    paddingBottom: 72,
    width: '100%',
  },
  question: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 24 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  bold: { fontFamily: 'Lato-Bold' },
  link: { color: colors.BLUE, fontFamily: 'Lato-Bold' },
  row: { borderColor: colors.NEUTRAL_LIGHT, borderTopWidth: 1 },
  lastRow: { borderBottomWidth: 1 },
  classes: { paddingLeft: 40 },
  laterClass: { borderColor: colors.NEUTRAL_LIGHT, borderTopWidth: 1 },
  spinner: { alignItems: 'center', bottom: 10, left: 0, position: 'absolute', right: 0 },
  button: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 14 },
});
