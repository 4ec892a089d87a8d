/*
 * Tells that a plan has been exported to Google Drive and offers to open the document or to leave.
 * The scene has no state and loads nothing; the link and the colour are handed in by whoever
 * navigates here. Opening the document doesn't dismiss the scene, so the person finds it again on
 * returning to the app.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { DEPRECATED_ChipButton } from '@/kit/buttons/DEPRECATED_ChipButton';
import type { ScreenNavigator } from '@/kit/navigation';
import { openLink } from '@/kit/openLink';

interface PlanningExportSucceededSceneProps {
  navigator: ScreenNavigator;
  /**
   * Passed to `openLink` unchanged, and only when the button is pressed.
   */
  googleDriveUri: string;
  /**
   * Fills the background and is given to both buttons, which invert their colours to stand out
   * from it. Title and icon use the lightest neutral, so this needs to be dark enough for them to
   * be legible.
   */
  primaryColor: string;
}

export const PlanningExportSucceededScene = ({
  navigator,
  googleDriveUri,
  primaryColor,
}: PlanningExportSucceededSceneProps) => (
  <ScrollView contentContainerStyle={styles.content} style={{ backgroundColor: primaryColor }}>
    <Text accessibilityRole="header" style={styles.title}>
      Seu planejamento foi exportado para o Drive
    </Text>
    <MaterialCommunityIcons color={colors.NEUTRAL_LIGHTEST} name="google-drive" size={70} />
    <View style={styles.buttons}>
      <DEPRECATED_ChipButton
        hasInvertedColors
        label="Abrir no drive"
        onPress={() => openLink(googleDriveUri)}
        primaryColor={primaryColor}
        type="primary"
      />
      <DEPRECATED_ChipButton
        hasInvertedColors
        label="Fechar"
        onPress={() => navigator.dismiss()}
        primaryColor={primaryColor}
        type="secondary"
      />
    </View>
  </ScrollView>
);

/**
 * `flexGrow: 1` makes the content at least as tall as the screen, so `space-between` can put the
 * title at the top and the buttons at the bottom. Content that is taller, as with large fonts,
 * scrolls.
 */
const styles = styleSheet.create({
  content: { alignItems: 'center', flexGrow: 1, gap: 32, justifyContent: 'space-between', padding: 16, paddingTop: 40 },
  title: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 24, textAlign: 'center' },
  buttons: { gap: 8, paddingBottom: 24 },
});
