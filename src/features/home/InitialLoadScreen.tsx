import Ionicons from '@expo/vector-icons/Ionicons';
import { Image, ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { clamp, zeroIfNaN } from '@/common/utils';
import errorPicture from '@/img/errorOffline.png';
import { DEPRECATED_ChipButton } from '@/kit/buttons/DEPRECATED_ChipButton';
import { ProgressCircle } from '@/kit/feedback/ProgressCircle';

interface InitialLoadScreenProps {
  loadFailed: boolean;
  /** From 0 to 1. */
  loadProgress?: number | null;
  onRetryRequested: () => void;
  onLogoutRequested: () => void;
}

export function InitialLoadScreen({
  loadFailed,
  loadProgress,
  onRetryRequested,
  onLogoutRequested,
}: InitialLoadScreenProps) {
  if (loadFailed) {
    return (
      <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.failure} style={styles.page}>
        <Image source={errorPicture} />
        <Text style={styles.title}>Ops...</Text>
        <Text style={styles.text}>Não conseguimos carregar os seus conteúdos :(</Text>
        <DEPRECATED_ChipButton
          type="primary"
          label="Tentar novamente"
          icon={<Ionicons name="refresh" size={25} />}
          onPress={onRetryRequested}
        />
        <View style={styles.wayOut}>
          <DEPRECATED_ChipButton type="secondary" label="Sair" onPress={onLogoutRequested} />
        </View>
      </ScrollView>
    );
  }
  const progress = clamp(zeroIfNaN(loadProgress), 0, 1);
  return (
    <View style={styles.filled} testID="initial-load-screen-home-progress-circle">
      <ProgressCircle progress={progress} text={`${Math.round(100 * progress)}%`} />
    </View>
  );
}

const styles = styleSheet.create({
  filled: { flex: 1 },
  page: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  failure: { alignItems: 'center', flexGrow: 1, justifyContent: 'center', padding: 24 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 24, marginTop: 24 },
  wayOut: { marginTop: 16 },
  text: {
    color: colors.NEUTRAL_XDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    marginBottom: 24,
    marginTop: 8,
    textAlign: 'center',
  },
});
