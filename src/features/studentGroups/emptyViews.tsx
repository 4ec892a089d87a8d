/*
 * Draws the two empty screens for users who lack a plan, both inside one shared frame that sets
 * the icon and the text width. The first is a fixed text with the steps for creating a plan, while
 * the second words its message by role and reads the user from the store. Line breaks in the texts
 * are written as string expressions, because JSX folds the breaks of the source into spaces.
 */
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { EmptyScreenContent } from '@/kit/feedback/EmptyScreenContent';
import { openConversations } from '@/platform/services/customerMessaging';
import { useAppSelector } from '@/store/hooks';

function EmptyView({ children }: { children: ReactNode }) {
  // The column is 600 wide on a big screen and 200 otherwise, and its maximum of 100% stops it
  // from outgrowing the parent. Spacing between children comes from the column's gap, so they need
  // no margins of their own.
  const width = useIsBigScreen() ? 600 : 200;
  return (
    <EmptyScreenContent icon={<MaterialIcons name="chrome-reader-mode" />}>
      <View style={[styles.column, { width }]}>{children}</View>
    </EmptyScreenContent>
  );
}

/** For teachers without a finished plan. */
export const NoClassroomAvailable = () => (
  <EmptyView>
    <Text style={styles.text}>
      {'Para visualizar o conteúdo, você precisa ter algum planejamento pronto.\n'}
      Para criar seu primeiro planejamento siga os seguintes passos:
    </Text>
    <Text style={styles.text}>
      1. Vá para <Text style={styles.bold}>Perfil</Text>
      {' (aba no menu inferior)\n'}
      2. Entre em <Text style={styles.bold}>Meu planejamento</Text>
    </Text>
  </EmptyView>
);

/** For whoever has no plan at all. */
export function NoSyllabusAvailable() {
  const isCoordinator = useAppSelector(({ user }) => user.isCoordinator());
  const name = useAppSelector(({ user }) => getFirstPart(user.name));
  // Each pair fills one sentence frame. The reason continues a sentence already begun, so it
  // starts in lower case and has no full stop, which the template adds. The advice follows as a
  // sentence of its own.
  const [reason, advice] = isCoordinator
    ? [
        'sua escola ainda não possui nenhum planejamento',
        'Peça ajuda para nosso time de suporte, informando que nenhum planejamento está disponível para sua escola. Iremos te ajudar 😄',
      ]
    : [
        'você ainda não possui nenhum planejamento',
        'Peça ajuda para seu coordenador e que ele inclua você no(s) componente(s) curricular(es) e na(s) turma(s) que você leciona',
      ];
  // Only coordinators get the support button, since their advice points to support. Others are
  // told to ask their coordinator.
  return (
    <EmptyView>
      <Text style={styles.text}>{`Olá ${name}! Seu Orvana está vazio pois ${reason}. ${advice}`}</Text>
      {isCoordinator && (
        <View style={styles.button}>
          <ChipButton label="Falar com o suporte" onPress={openConversations} size="LARGE" />
        </View>
      )}
    </EmptyView>
  );
}

const styles = styleSheet.create({
  column: { gap: 16, maxWidth: '100%' },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 15, lineHeight: 22, textAlign: 'center' },
  bold: { fontFamily: 'Lato-Bold' },
  button: { alignItems: 'center', marginTop: 24 },
});
