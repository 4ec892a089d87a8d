import { openPage } from '@/actions/openPage';
import { styleSheet } from '@/common/styles/styleSheet';
import { useAppDispatch } from '@/store/hooks';
import { StyledText } from './StyledText';

/** Words in a text that open a page outside the app. */
export function PageLink({ address, text }: { address: string; text: string }) {
  const dispatch = useAppDispatch();
  return (
    <StyledText accessibilityRole="link" cut="Bold" onPress={() => dispatch(openPage(address))} style={styles.link}>
      {text}
    </StyledText>
  );
}

const styles = styleSheet.create({ link: { textDecorationLine: 'underline' } });
