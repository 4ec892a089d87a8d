import { Text, View } from 'react-native';
import { openPage } from '@/actions/openPage';
import { basicHelpMeUrl, chapterExercisesHelpUrl } from '@/common/addresses';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { useAppDispatch } from '@/store/hooks';

/** In subjects whose chapters take no answers. */
export function CantAnswerWarning({ onClose }: { onClose?: () => void }) {
  const dispatch = useAppDispatch();
  return (
    <View style={[styles.panel, { paddingHorizontal: useIsBigScreen() ? 35 : 16 }]}>
      <Text style={styles.text}>
        Para esta disciplina, somente atividades enviadas pelo(a) professor(a) podem ser respondidas.
      </Text>
      <Text style={styles.text}>
        {'Leia mais sobre em: '}
        <Text accessibilityRole="link" onPress={() => dispatch(openPage(chapterExercisesHelpUrl))} style={styles.link}>
          {basicHelpMeUrl}
        </Text>
      </Text>
      <DEPRECATED_TextButton text="Fechar" onPress={onClose} />
    </View>
  );
}

const styles = styleSheet.create({
  panel: { alignItems: 'flex-start', backgroundColor: colors.NEUTRAL_DARKEST, gap: 8, paddingVertical: 16 },
  text: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 20 },
  link: { fontFamily: 'Lato-Italic', textDecorationLine: 'underline' },
});
