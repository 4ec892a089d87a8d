import Ionicons from '@expo/vector-icons/Ionicons';
import { sortBy, uniqBy } from 'es-toolkit';
import { Text, View } from 'react-native';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { BackButton } from '@/kit/buttons/iconButtons';
import { getTopPadding } from '@/kit/headers/getTopPadding';
import { DividerListView } from '@/kit/lists/DividerListView';
import { getPhotoAdvice } from '@/model/activities/handInObstacles';
import type { AnswerKind } from '@/model/records/activity';
import type { QuestionType } from '@/model/records/exercise';
import { StickyConnectionErrorNotification } from '../StickyConnectionErrorNotification';

interface UnsubmittableExercise {
  id: string;
  /** From 1. */
  index: number;
  exerciseKind: QuestionType;
  answerKind: AnswerKind | null;
}

interface UnansweredQuestionsReportProps {
  /** An exercise is listed twice if it has an unanswered question and a photo that failed. */
  unsubmittableExercisesInfo: UnsubmittableExercise[];
  exerciseIdsWithInvalidPhotoURIs: string[];
  exerciseIdsWithFailedPhotoUploads: string[];
  isExam: boolean;
  isOnline: boolean;
  onBackPress(): void;
  onDeliverButtonPress?: (() => void) | null;
  onExerciseDataPress(exerciseId: string): void;
  primaryColor: string;
}

/** What keeps a hand-in back, question by question. */
export function UnansweredQuestionsReport(props: UnansweredQuestionsReportProps) {
  const { isExam, isOnline, onBackPress, onDeliverButtonPress, primaryColor } = props;
  const rows = sortBy(
    uniqBy(props.unsubmittableExercisesInfo, ({ id }) => id),
    ['index'],
  );
  const photoAdvice = getPhotoAdvice(props);
  return (
    <View style={styles.screen}>
      <StickyConnectionErrorNotification visible={isExam && !isOnline} />
      <BackButton
        color={primaryColor}
        onPress={onBackPress}
        style={[styles.back, { marginTop: getTopPadding() }]}
        testID="back-arrow-btn"
      />
      <DividerListView
        contentContainerStyle={styles.list}
        data={rows.map((item) => ({ item, key: item.id, onPress: () => props.onExerciseDataPress(item.id) }))}
        fixedHeight={false}
        headers={
          <View style={styles.heading}>
            <Text accessibilityRole="header" style={styles.title}>
              {isExam ? 'Tem certeza de que deseja entregar a prova?' : 'Calma lá.'}
            </Text>
            <Text style={styles.text}>
              {rows.length > 1 ? 'Existem algumas questões não respondidas.' : 'Falta responder uma questão.'}
              {isExam && ' Depois de entregar a prova, você não poderá mudar as respostas.'}
            </Text>
            {photoAdvice && <Text style={[styles.text, styles.advice]}>{photoAdvice}</Text>}
          </View>
        }
        renderItem={(item) => (
          <View style={styles.row}>
            <View style={styles.question}>
              <Text style={styles.number}>Questão {padDigits(item.index, 2)}</Text>
              <Text style={styles.text}>{item.exerciseKind === 'MultipleChoice' ? 'Alternativa' : 'Dissertativa'}</Text>
            </View>
            <Ionicons color={colors.ERROR_RED} name="close-circle" size={22} />
            <Text style={styles.reason}>{getReason(item, props)}</Text>
          </View>
        )}
      />
      <View style={styles.buttons}>
        <ChipButton
          color={primaryColor}
          label="Voltar"
          onPress={onBackPress}
          size="LARGE"
          uppercase
          width={layoutConstants.SUBMIT_BUTTON_WIDTH}
        />
        {onDeliverButtonPress && (
          <ChipButton
            color={primaryColor}
            label="Entregar"
            onPress={onDeliverButtonPress}
            size="LARGE"
            type="TEXT_ONLY"
            uppercase
            width={layoutConstants.SUBMIT_BUTTON_WIDTH}
          />
        )}
      </View>
    </View>
  );
}

function getReason(
  { id, exerciseKind, answerKind }: UnsubmittableExercise,
  props: Pick<UnansweredQuestionsReportProps, `exerciseIdsWith${string}` & keyof UnansweredQuestionsReportProps>,
) {
  if (props.exerciseIdsWithInvalidPhotoURIs.includes(id)) return 'Foto não encontrada';
  if (exerciseKind === 'MultipleChoice' || answerKind === 'text') return 'Sem resposta';
  if (props.exerciseIdsWithFailedPhotoUploads.includes(id)) return 'Falha no envio da foto';
  return answerKind === 'photo' ? 'Sem foto' : 'Sem resposta';
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  back: { alignSelf: 'flex-start', margin: 8 },
  list: { paddingBottom: 128 },
  heading: { alignSelf: 'center', maxWidth: layoutConstants.CONTENT_WIDTH, padding: 24, width: '100%' },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 24, marginBottom: 8 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16 },
  advice: { fontFamily: 'Lato-Bold', marginTop: 8 },
  row: { alignItems: 'center', flex: 1, flexDirection: 'row', minHeight: 80, paddingVertical: 8 },
  question: { flexGrow: 1 },
  number: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  reason: { color: colors.ERROR_RED, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 14, marginLeft: 8 },
  buttons: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderTopColor: colors.NEUTRAL_LIGHT,
    borderTopWidth: 1,
    paddingVertical: 16,
  },
});
