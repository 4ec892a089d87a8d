import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import picture from '@/img/icOffline.png';
import { FinalSegmentsCenteredModal } from '../modals/FinalSegmentsCenteredModal';

interface NoConnectionModalProps {
  visible: boolean;
  onRequestClose?: () => void;
}

/** Says that there is no connection, after somebody has pressed a button that needs one. */
export const NoConnectionModal = ({ visible, onRequestClose }: NoConnectionModalProps) => (
  <FinalSegmentsCenteredModal visible={visible} onRequestClose={onRequestClose}>
    <View style={styles.content}>
      <Image accessibilityLabel="" source={picture} style={styles.picture} />
      <Text style={styles.title}>Ops...</Text>
      <Text style={[styles.text, styles.subtitle]}>Parece que você está sem internet</Text>
      <Text style={styles.text}>Confira a sua conexão e tente novamente</Text>
    </View>
  </FinalSegmentsCenteredModal>
);

const styles = styleSheet.create({
  content: { alignItems: 'center' },
  picture: { marginBottom: 16 },
  title: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato',
    fontSize: 24,
    fontWeight: '800',
    lineHeight: 29,
    marginBottom: 8,
  },
  text: {
    color: colors.NEUTRAL_XDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 18,
    lineHeight: 22,
    textAlign: 'center',
  },
  subtitle: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato', fontWeight: '600' },
});
