import { Image, Text, View } from 'react-native';
import { saveSteps } from '@/actions/writes/saveSteps';
import { track } from '@/common/reports/track';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import intendedSituationChangeIcon from '@/img/intendedSituationChangeIcon.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { GhostButton } from '@/kit/buttons/GhostButton';
import { useIsOpen } from '@/kit/useIsOpen';
import { useSending } from '@/kit/useSending';
import { getActivityArticleAndPronoun, getActivityTypeDisplayName } from '@/model/activities/kinds';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { ActivitySurroundings, getChangeProperties, type Surroundings } from './ActivitySurroundings';

interface HomeworkIntendedSituationChangeContainerProps {
  activityId: string;
  onClosePress(): void;
}

/** Offers to turn an activity for the classroom into one for home. */
export function HomeworkIntendedSituationChangeContainer({
  activityId,
  onClosePress,
}: HomeworkIntendedSituationChangeContainerProps) {
  const dispatch = useAppDispatch();
  const [isSending, send] = useSending();
  const isOpen = useIsOpen();

  const change = (surroundings: Surroundings) =>
    send(async () => {
      track('Homework Intended Situation Change', getChangeProperties(surroundings));
      try {
        await dispatch(saveSteps('activity', activityId, [{ field: 'intendedSituation', value: 'home' }]));
      } catch (error) {
        const { type } = surroundings.activity;
        const { article } = getActivityArticleAndPronoun(type);
        surroundings.fail(error, `Erro ao alterar ${article} ${getActivityTypeDisplayName(type)}`);
        return;
      }
      if (isOpen.current) onClosePress();
      dispatch(triggerNotification('A atividade foi alterada com sucesso!', 'info'));
    });

  return (
    <ActivitySurroundings activityId={activityId} onClosePress={onClosePress}>
      {(surroundings) => (
        <HomeworkIntendedSituationChanger
          isSending={isSending}
          onClose={onClosePress}
          onConfirm={() => change(surroundings)}
        />
      )}
    </ActivitySurroundings>
  );
}

interface ChangerProps {
  isSending: boolean;
  onConfirm(): void;
  onClose(): void;
}

const HomeworkIntendedSituationChanger = ({ isSending, onConfirm, onClose }: ChangerProps) => (
  <View style={styles.sheet}>
    <Text accessibilityRole="header" style={styles.title}>
      {'Deseja renomear esta lista ”Para Casa"?'}
    </Text>
    <Image source={intendedSituationChangeIcon} />
    <Text style={styles.text}>O nome da atividade 'Para Sala' passará a ser 'Para Casa'.</Text>
    <View style={styles.buttons}>
      <ChipButton
        label="Sim, eu quero"
        loading={isSending}
        onPress={onConfirm}
        size="LARGE"
        width={layoutConstants.SUBMIT_BUTTON_WIDTH}
      />
      <GhostButton label="Não" onPress={onClose} size="LARGE" width={layoutConstants.SUBMIT_BUTTON_WIDTH} />
    </View>
  </View>
);

const styles = styleSheet.create({
  sheet: { alignItems: 'center', gap: 24, padding: 24 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 20, textAlign: 'center' },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  buttons: { gap: 8 },
});
