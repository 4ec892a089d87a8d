import { Image } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import logo from '@/img/orvanaLogo.png';

/** The name of the app, in white. */
export const Logo = ({ small = false }) => (
  <Image accessibilityLabel="Orvana" resizeMode="contain" source={logo} style={small ? styles.small : styles.large} />
);

const styles = styleSheet.create({
  large: { alignSelf: 'center', height: 44, width: 218 },
  small: { alignSelf: 'center', height: 20, width: 95 },
});
