import { Image, Text, View } from 'react-native';
import { emojis } from '@/common/emojis';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import emptySyllabusFeed from '@/img/emptySyllabusFeed.png';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';

interface SyllabusFeedEmptyViewProps {
  isStudent: boolean;
  /** True only for a year that isn't the current one: nothing can be shared in it. */
  readOnly: boolean;
}

export function SyllabusFeedEmptyView({ isStudent, readOnly }: SyllabusFeedEmptyViewProps) {
  const stillEmpty = `Seu mural ainda${useIsBigScreen() ? ' ' : '\n'}está vazio ${emojis.slightlySmiling}`;
  const [title, message] = isStudent
    ? [
        stillEmpty,
        `Aqui você encontra todas as postagens enviadas por seu(sua) professor(a) :\n    materiais e recados. ${emojis.loveLetter}`,
      ]
    : readOnly
      ? ['Seu mural está vazio', 'Não houve nenhum compartilhamento com a turma']
      : [stillEmpty, 'Aqui ficam todos os seus compartilhamentos com a turma'];
  return (
    <View style={styles.view}>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.message}>{message}</Text>
      <Image resizeMode="contain" source={emptySyllabusFeed} style={styles.picture} />
    </View>
  );
}

const styles = styleSheet.create({
  view: { alignItems: 'center', gap: 8 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 24, textAlign: 'center' },
  message: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  picture: { height: 230, marginVertical: 32, maxWidth: '100%', width: 343 },
});
