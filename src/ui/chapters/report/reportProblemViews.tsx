import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import banner from '@/img/reportProblemModalBanner.png';
import thanks from '@/img/reportProblemModalSuccess.png';
import { Message } from '@/kit/feedback/Message';

export const ReportProblemModalBanner = () => (
  <View style={styles.banner}>
    <Image source={banner} />
    <Text style={styles.text}>
      O seu reporte será respondido em <Text style={styles.bold}>até 5 dias úteis :)</Text>
    </Text>
  </View>
);

export const ReportProblemModalSuccess = () => (
  <Message
    picture={<Image source={thanks} />}
    text="Nosso time Editorial vai analisar cuidadosamente o seu reporte e responderemos em até 5 dias úteis. Abraços! 🤗"
    title="Agradecemos pela sua colaboração!"
  />
);

const styles = styleSheet.create({
  banner: { alignItems: 'center', backgroundColor: colors.BACKGROUND_LIGHT_PURPLE, gap: 12, padding: 16 },
  text: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    maxWidth: 400,
    textAlign: 'center',
  },
  bold: { fontFamily: 'Lato-Bold' },
});
