import { Image, ScrollView, Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import picture from '@/img/EmptyStudyGuide.png';
import { EscapableView } from '@/kit/headers/EscapableView';

/** For students without a weekly report: the school doesn't know enough about their work yet. */
export const EmptyStudyGuide = ({ onClose }: { onClose: () => void }) => (
  <EscapableView
    backgroundColor={colors.NEUTRAL_DARKEST}
    buttonColor={colors.NEUTRAL_LIGHTEST}
    buttonType="back"
    onEscape={onClose}
  >
    <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.content} style={styles.page}>
      <Image resizeMode="contain" source={picture} style={styles.picture} />
      <Text style={styles.text}>
        Para gerarmos seu plano de estudos precisamos da sua ajuda: estude bastante! Assim, teremos informações
        suficientes para te ajudar a melhorar cada vez mais. O ano está só começando, então continue com esse gás!
      </Text>
    </ScrollView>
  </EscapableView>
);

const styles = styleSheet.create({
  page: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { alignItems: 'center', flexGrow: 1, gap: 24, justifyContent: 'center', padding: 24 },
  picture: { height: 200, width: 250 },
  text: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    lineHeight: 24,
    maxWidth: 500,
    textAlign: 'center',
  },
});
