import { Text, View } from 'react-native';
import { basicHelpMeUrl, chapterExercisesHelpUrl } from '@/common/addresses';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { openLink } from '@/kit/openLink';

/** Tells students that the chapters of this subject take no answers. */
export function CantAnswerWarning({ onClose }: { onClose?: () => void }) {
  return (
    <View style={[styles.panel, { paddingHorizontal: useIsBigScreen() ? 35 : 16 }]}>
      <Text style={styles.text}>
        Para esta disciplina, somente atividades enviadas pelo(a) professor(a) podem ser respondidas.
      </Text>
      <Text style={styles.text}>
        {'Leia mais sobre em: '}
        <Text accessibilityRole="link" onPress={() => openLink(chapterExercisesHelpUrl)} style={styles.link}>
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
