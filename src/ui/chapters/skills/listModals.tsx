import { ScrollView, type StyleProp, Text, type TextStyle, useWindowDimensions, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { BottomModal } from '@/kit/modals/BottomModal';
import { FinalSegmentsCenteredModal } from '@/kit/modals/FinalSegmentsCenteredModal';

export interface ListModalProps {
  isVisible: boolean;
  onClose: () => void;
  title: string;
  items?: readonly string[];
  titleColor?: string;
}

type ListProps = Pick<ListModalProps, 'title' | 'items' | 'titleColor'> & { titleStyle?: StyleProp<TextStyle> };

const List = ({ title, items = [], titleColor = colors.BLUE_TWO, titleStyle }: ListProps) => (
  <>
    <Text accessibilityRole="header" style={[styles.title, { color: titleColor }, titleStyle]}>
      {`${title} (${items.length})`}
    </Text>
    <ScrollView nestedScrollEnabled style={styles.list}>
      {items.map((item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two lines may hold the same text
        <Text key={index} style={styles.item}>{`• ${item}`}</Text>
      ))}
    </ScrollView>
  </>
);

/** A list in the middle of a wide screen. */
export function ListModal({ isVisible, onClose, ...list }: ListModalProps) {
  const { height } = useWindowDimensions();
  return (
    <FinalSegmentsCenteredModal visible={isVisible} onRequestClose={onClose}>
      <View style={{ maxHeight: height * 0.7 }}>
        <List {...list} titleStyle={styles.bigTitle} />
      </View>
    </FinalSegmentsCenteredModal>
  );
}

/** A list that comes up from the bottom. */
export function BottomListModal({ isVisible, onClose, ...list }: ListModalProps) {
  const { height } = useWindowDimensions();
  return (
    <BottomModal visible={isVisible} onDismissRequest={onClose}>
      <View style={{ maxHeight: height * 0.8 }}>
        <View style={styles.corner}>
          <CloseButton
            accessibilityLabel="Fechar modal"
            color={colors.NEUTRAL_DARK}
            onPress={onClose}
            testID="close-button"
          />
        </View>
        <View style={styles.inset}>
          <List {...list} />
        </View>
      </View>
    </BottomModal>
  );
}

const styles = styleSheet.create({
  title: { fontFamily: 'Lato-Bold', fontSize: 18, lineHeight: 22, marginBottom: 18, textAlign: 'center' },
  bigTitle: { fontFamily: 'Lato', fontSize: 24, fontWeight: '800', lineHeight: 29 },
  list: { flexGrow: 0, flexShrink: 1 },
  item: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 18,
    lineHeight: 22,
    marginBottom: 18,
  },
  corner: { alignItems: 'flex-end', paddingTop: 8 },
  inset: { flexShrink: 1, marginHorizontal: 16 },
});
