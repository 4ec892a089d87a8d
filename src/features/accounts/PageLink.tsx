import { styleSheet } from '@/common/styles/styleSheet';
import { openLink } from '@/kit/openLink';
import { StyledText } from './StyledText';

/** Words in a text that open a page outside the app. */
export const PageLink = ({ address, text }: { address: string; text: string }) => (
  <StyledText accessibilityRole="link" cut="Bold" onPress={() => openLink(address)} style={styles.link}>
    {text}
  </StyledText>
);

const styles = styleSheet.create({ link: { textDecorationLine: 'underline' } });
