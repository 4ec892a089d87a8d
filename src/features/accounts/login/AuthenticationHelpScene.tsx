import { Image, type ImageSourcePropType, ScrollView, View } from 'react-native';
import { korvelURL, ludrelURL } from '@/common/addresses';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import korvelLogo from '@/img/accounts/korvelLogo.png';
import ludrelLogo from '@/img/accounts/ludrelLogo.png';
import schoolPicture from '@/img/accounts/otherProducts.png';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import type { ScreenNavigator } from '@/kit/navigation';
import { openLink } from '@/kit/openLink';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { Logo } from '../Logo';
import { StyledText } from '../StyledText';

/** Leads people who are looking for another product of Vantel to that product. */
export function AuthenticationHelpScene({ navigator }: { navigator: ScreenNavigator }) {
  return (
    <ScrollView contentContainerStyle={styles.screen} style={styles.background}>
      <ToolbarHeader
        bgColor={colors.TRANSPARENT}
        extraStyle={styles.header}
        leftIcon={<CloseButton onPress={() => navigator.pop()} />}
      >
        <Logo small />
      </ToolbarHeader>
      <View style={styles.message}>
        <StyledText cut="Bold" style={styles.title}>
          Este é um novo app da Vantel
        </StyledText>
        <StyledText style={styles.text}>Por enquanto, ele está disponível apenas para algumas escolas.</StyledText>
        <Image source={schoolPicture} style={styles.picture} />
      </View>
      <StyledText cut="Bold" style={styles.heading}>
        Talvez você esteja buscando por:
      </StyledText>
      <View style={styles.products}>
        <Product
          description="Para mandar bem no ENEM"
          logo={ludrelLogo}
          name="Ludrel"
          onPress={() => openLink(ludrelURL)}
        />
        <Product
          description="Para mandar bem na escola"
          logo={korvelLogo}
          name="Korvel"
          onPress={() => openLink(korvelURL)}
        />
      </View>
    </ScrollView>
  );
}

type ProductProps = { logo: ImageSourcePropType; name: string; description: string; onPress(): void };

const Product = ({ logo, name, description, onPress }: ProductProps) => (
  <View style={styles.product}>
    <NativeTouchable accessibilityLabel={name} accessibilityRole="link" onPress={onPress}>
      <View>
        <Image source={logo} />
      </View>
    </NativeTouchable>
    <StyledText cut="Bold" style={styles.name}>
      {name}
    </StyledText>
    <StyledText style={styles.description}>{description}</StyledText>
  </View>
);

const faded = 'rgba(255, 255, 255, 0.6)';

const styles = styleSheet.create({
  background: { backgroundColor: colors.VANTEL_PURPLE },
  screen: { alignItems: 'center', flexGrow: 1, paddingBottom: 32 },
  header: { width: '100%' },
  message: { alignItems: 'center', flexGrow: 1, justifyContent: 'center', maxWidth: '100%', padding: 8, width: 337 },
  title: { color: colors.NEUTRAL_LIGHTEST, fontSize: 18, marginBottom: 8, textAlign: 'center' },
  text: { color: faded, fontSize: 16, textAlign: 'center' },
  picture: { marginTop: 30 },
  heading: { color: colors.NEUTRAL_LIGHTEST, fontSize: 22, marginVertical: 24, textAlign: 'center' },
  products: { flexDirection: 'row', justifyContent: 'space-evenly', width: '100%' },
  product: { alignItems: 'center', width: 87 },
  name: { color: colors.NEUTRAL_LIGHTEST, fontSize: 14, marginTop: 8 },
  description: { color: faded, fontSize: 12, textAlign: 'center' },
});
