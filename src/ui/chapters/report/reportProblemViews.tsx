import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import banner from '@/img/reportProblemModalBanner.png';
import thanks from '@/img/reportProblemModalSuccess.png';

export const ReportProblemModalBanner = () => (
  <View style={styles.banner}>
    <Image source={banner} />
    <Text style={styles.text}>
      O seu reporte será respondido em <Text style={styles.bold}>até 5 dias úteis :)</Text>
    </Text>
  </View>
);

export const ReportProblemModalSuccess = () => (
  <View style={styles.page}>
    <Image source={thanks} />
    <Text style={[styles.text, styles.title]}>Agradecemos pela sua colaboração!</Text>
    <Text style={styles.text}>
      Nosso time Editorial vai analisar cuidadosamente o seu reporte e responderemos em até 5 dias úteis. Abraços! 🤗
    </Text>
  </View>
);

const styles = styleSheet.create({
  banner: { alignItems: 'center', backgroundColor: colors.BACKGROUND_LIGHT_PURPLE, gap: 12, padding: 16 },
  page: { alignItems: 'center', flexGrow: 1, gap: 16, justifyContent: 'center', padding: 24 },
  text: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    maxWidth: 400,
    textAlign: 'center',
  },
  bold: { fontFamily: 'Lato-Bold' },
  title: { fontFamily: 'Lato-Bold', fontSize: 18 },
});
