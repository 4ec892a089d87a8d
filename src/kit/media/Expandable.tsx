import { type ReactNode, useContext } from 'react';
import { TouchableWithoutFeedback, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { NavigatorContext } from '../contexts/NavigatorContext';

interface ExpandableProps {
  /** What the picture shows, for screen readers. */
  label?: string;
  uri?: string | null;
  /** The picture on the page. It is shown large until the better one at `uri` has come, or if that fails. */
  pageUri?: string | null;
  /** HTML. */
  subtitle?: string;
  imageOrigin?: string | null;
  backgroundColor?: string;
  canSaveImage?: boolean;
  children: ReactNode;
}

/** A press on the picture opens it large. */
export function Expandable({ label, children, ...props }: ExpandableProps) {
  const navigator = useContext(NavigatorContext);
  const { uri } = props;
  if (!navigator || !uri) return children;
  return (
    <TouchableWithoutFeedback
      accessibilityRole="button"
      accessibilityLabel={label || 'expandir imagem'}
      accessibilityHint={label && 'expandir imagem'}
      onPress={() => navigator.present({ screen: 'ExpandedImage', props: { ...props, uri } })}
    >
      <View style={styles.picture}>{children}</View>
    </TouchableWithoutFeedback>
  );
}

const styles = styleSheet.create({ picture: { flexShrink: 1, maxWidth: '100%' } });
