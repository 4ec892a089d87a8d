import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useSegmentFont } from '@/kit/contexts/SegmentContext';

const marks = {
  published: { icon: 'checkbox-marked-circle', text: 'Devolvido', color: colors.NEW_GREEN },
  unpublished: { icon: 'close-circle', text: 'Não devolvido', color: colors.STRONG_RED },
} as const;

/** Whether the student can read the feedback already. */
export function PublishedInformation({ isPublished }: { isPublished: boolean }) {
  const { icon, text, color } = marks[isPublished ? 'published' : 'unpublished'];
  return (
    <View style={styles.row}>
      <MaterialCommunityIcons name={icon} size={16} color={color} />
      <Text style={{ color, fontFamily: useSegmentFont(), fontSize: 14 }}>{text}</Text>
    </View>
  );
}

const styles = styleSheet.create({ row: { alignItems: 'center', flexDirection: 'row', gap: 4 } });
