import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Chip } from '@/kit/buttons/Chip';

const chips = {
  delivered: { text: 'ENTREGUE', color: colors.GREEN },
  notDelivered: { text: 'NÃO ENTREGUE', color: colors.STRONG_RED },
  ongoing: { text: 'EM ANDAMENTO', color: colors.GOLD },
  ended: { text: 'ENCERRADA', color: colors.GREEN },
  draft: { text: 'RASCUNHO', color: colors.NEUTRAL_DARK },
  notStarted: { text: 'AGUARDANDO INÍCIO', color: colors.BLUE },
};

export type HomeworkState = keyof typeof chips;

/** Names the state of homework on its card. */
export const NotificationChip = ({ state }: { state: HomeworkState }) => (
  <Chip backgroundColor={chips[state].color} style={styles.chip} testID={`${state.toLowerCase()}-chip`} width="auto">
    <Text maxFontSizeMultiplier={1.6} style={styles.text}>
      {chips[state].text}
    </Text>
  </Chip>
);

const styles = styleSheet.create({
  chip: { alignSelf: 'flex-start', marginBottom: 8, minWidth: 116 },
  text: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 9 },
});
