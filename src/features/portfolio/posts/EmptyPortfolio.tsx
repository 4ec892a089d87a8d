import { Image, ScrollView, Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import emptyPicture from '@/img/portfolio/imgPortfolioEmpty.png';

export const EmptyPortfolio = ({ studentName }: { studentName: string }) => (
  <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.content}>
    <Text style={styles.title}>{`O portfólio de ${studentName} ainda está vazio`}</Text>
    <Text style={styles.text}>Aqui você encontrará registros de suas produções, atividades e momentos únicos.</Text>
    <Image resizeMode="contain" source={emptyPicture} style={styles.picture} />
  </ScrollView>
);

const styles = styleSheet.create({
  content: { alignItems: 'center', flexGrow: 1, gap: 16, justifyContent: 'center', padding: 16 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Nunito-Bold', fontSize: 24, textAlign: 'center' },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Nunito-Regular', fontSize: 16, textAlign: 'center' },
  picture: { aspectRatio: 470 / 422, flexShrink: 1, height: undefined, maxHeight: 422, maxWidth: 470, width: '100%' },
});
