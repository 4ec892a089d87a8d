import type { ReactNode } from 'react';
import { Image, Text } from 'react-native';
import { logout } from '@/actions/login';
import { switchActiveRole } from '@/actions/profile';
import { appStoreOrvanaAppUrl, playStoreOrvanaAppUrl, webAppURL } from '@/common/addresses';
import { emojis } from '@/common/emojis';
import { track } from '@/common/reports/track';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import expiredPicture from '@/img/expired.png';
import { FinalSegmentsCenteredModal } from '@/kit/modals/FinalSegmentsCenteredModal';
import { openLink } from '@/kit/openLink';
import { Platform } from '@/platform/Platform';
import { useAppDispatch, useAppSelector, useIsOnline, useIsStudent } from '@/store/hooks';
import type { HomeModalKind } from './useHomeModals';

interface HomeModalProps {
  kind: HomeModalKind;
  hide: (kind: HomeModalKind) => void;
}

/** The dialog over the home. Its main button needs the network. */
export function HomeModal({ kind, hide }: HomeModalProps) {
  const dispatch = useAppDispatch();
  const isOffline = !useIsOnline();
  const isStudent = useIsStudent();
  const hasCoordinatorRole = useAppSelector(({ user }) => user.roles.includes('coordinator'));

  const signOut = () => void dispatch(logout());
  const update = () => {
    track('App update accepted');
    void openLink(Platform.OS === 'ios' ? appStoreOrvanaAppUrl : playStoreOrvanaAppUrl);
  };
  const dismissUpdate = () => {
    track('App update dismissed');
    hide('optional-update');
  };
  const goToWeb = () => {
    track('Web accessed from app modal notification');
    void openLink(webAppURL);
  };
  const becomeCoordinator = () => {
    void dispatch(switchActiveRole('coordinator'));
    hide('web-version');
  };
  const main = (label: string, onPress: () => void, width?: 'auto') => (
    <FinalSegmentsCenteredModal.Button isPrimary isDisabled={isOffline} label={label} onPress={onPress} width={width} />
  );

  switch (kind) {
    case 'expired-session':
      return (
        <FinalSegmentsCenteredModal visible>
          <Image source={expiredPicture} />
          <Text style={styles.large}>Sua sessão expirou!</Text>
          {main('FAZER LOGOUT', signOut)}
        </FinalSegmentsCenteredModal>
      );
    case 'mandatory-update':
      return (
        <FinalSegmentsCenteredModal visible>
          <FinalSegmentsCenteredModal.Title>Atualização</FinalSegmentsCenteredModal.Title>
          <Emoji>{emojis.spockHand}</Emoji>
          <Text style={styles.large}>Por favor, atualize agora o aplicativo para continuar usando o Orvana</Text>
          {main('ATUALIZAR MEU APP', update)}
        </FinalSegmentsCenteredModal>
      );
    case 'optional-update':
      return (
        <FinalSegmentsCenteredModal visible onRequestClose={dismissUpdate}>
          <FinalSegmentsCenteredModal.Title>Nova versão disponível</FinalSegmentsCenteredModal.Title>
          <Emoji>{emojis.starEyes}</Emoji>
          <Text style={styles.text}>
            Com seu aplicativo atualizado, você acessa todas as <Text style={styles.bold}>melhorias</Text> e{' '}
            <Text style={styles.bold}>novidades</Text> do Orvana
          </Text>
          {main('ATUALIZAR MEU APP', update)}
          <FinalSegmentsCenteredModal.Button label="AGORA NÃO" onPress={dismissUpdate} />
        </FinalSegmentsCenteredModal>
      );
    case 'web-version':
      return (
        <FinalSegmentsCenteredModal visible>
          <FinalSegmentsCenteredModal.Title>Orvana na Web</FinalSegmentsCenteredModal.Title>
          <Emoji>{emojis.starEyes}</Emoji>
          <Text style={styles.text}>
            Agora o acesso em seu <Text style={styles.bold}>Chromebook</Text> é pela versão web do Orvana.{'\n'}
            Está mais fácil e rápido acessar tudo que você precisa no dia a dia.{'\n\n'}
            <Text style={styles.bold}>
              {emojis.mobilePhone} Seu aplicativo Orvana para celular e iPad continuam disponíveis.
            </Text>
            {'\n'}
          </Text>
          {main(isStudent ? 'ACESSAR NA WEB' : 'ACESSAR NA WEB COMO PROFESSOR(A)', goToWeb, 'auto')}
          {hasCoordinatorRole ? (
            <FinalSegmentsCenteredModal.Button
              width="auto"
              label="IR PARA VISÃO DE COORDENADOR(A)"
              onPress={becomeCoordinator}
            />
          ) : (
            <FinalSegmentsCenteredModal.Button label="FAZER LOGOUT" onPress={signOut} />
          )}
        </FinalSegmentsCenteredModal>
      );
  }
}

const Emoji = ({ children }: { children: ReactNode }) => <Text style={styles.emoji}>{children}</Text>;

const styles = styleSheet.create({
  emoji: { fontSize: 60, textAlign: 'center' },
  large: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 18, textAlign: 'center' },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  bold: { fontFamily: 'Lato-Bold' },
});
