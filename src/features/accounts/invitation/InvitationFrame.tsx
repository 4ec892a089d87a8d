import type { ReactNode } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { BackButton, HelpButton } from '@/kit/buttons/iconButtons';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import type { ScreenNavigator } from '@/kit/navigation';
import { Logo } from '../Logo';
import { SignOnBackground } from '../SignOnBackground';
import { StyledText } from '../StyledText';
import { signOnStyles } from '../signOnStyles';

type InvitationFrameProps = { navigator: ScreenNavigator; title: string; email?: string; children: ReactNode };

/** The frame of the screens on which a teacher or a coordinator accepts an invitation, and signs in. */
export const InvitationFrame = ({ navigator, title, email, children }: InvitationFrameProps) => (
  <SignOnBackground>
    <ToolbarHeader
      bgColor={colors.TRANSPARENT}
      leftIcon={<BackButton onPress={() => navigator.pop()} />}
      rightIcon={<HelpButton onPress={() => navigator.present({ screen: 'AuthenticationHelp' })} />}
    >
      <Logo small />
    </ToolbarHeader>
    <View style={signOnStyles.content}>
      <StyledText accessibilityRole="header" cut="Light" style={signOnStyles.title}>
        {title}
      </StyledText>
      {!!email && <StyledText style={signOnStyles.text}>{email}</StyledText>}
      {children}
    </View>
  </SignOnBackground>
);
