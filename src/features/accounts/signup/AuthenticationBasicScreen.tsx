import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { basicHelpMeUrl } from '@/common/addresses';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { getTopPadding } from '@/kit/headers/getTopPadding';
import { openLink } from '@/kit/openLink';

type AuthenticationBasicScreenProps = { contentStyle?: StyleProp<ViewStyle>; children?: ReactNode };

/** The plain frame of the sign-up steps: a column below the button "Ajuda". */
export function AuthenticationBasicScreen({ contentStyle, children }: AuthenticationBasicScreenProps) {
  return (
    <View style={[styles.screen, { paddingTop: getTopPadding() }]}>
      <View style={styles.bar}>
        <ChipButton
          accessibilityLabel="Ajuda"
          allowFontScaling={false}
          color={colors.NEUTRAL_DARKEST}
          icon={<MaterialIcons name="help" />}
          label="Ajuda"
          onPress={() => openLink(basicHelpMeUrl)}
          type="BORDERED"
        />
      </View>
      <View style={[styles.content, contentStyle]}>{children}</View>
    </View>
  );
}

const styles = styleSheet.create({
  screen: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    flex: 1,
    justifyContent: 'center',
    overflow: 'hidden',
  },
  bar: { alignItems: 'flex-end', padding: 8, width: '100%' },
  content: { borderRadius: 4, flex: 1, justifyContent: 'center', maxWidth: 505, width: '100%' },
});
