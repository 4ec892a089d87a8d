import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { convertToSingleLineText } from '@/model/chapters/convertToSingleLineText';
import type { BnccSkill } from '@/model/records/chapter';
import { withBNCCSkills } from '@/ui/chapters/skills/withBNCCSkills';

interface ListCardProps {
  title: string;
  color: string;
  iconName: GlyphName<'MaterialCommunityIcons'>;
  items: readonly string[];
  onPress(): void;
  testID?: string;
}

const shownItems = 3;

/** The first lines of the chapter's topics or skills. A press opens the whole list. */
export const ListCard = ({ title, color, iconName, items, onPress, testID }: ListCardProps) => (
  <NativeTouchable onPress={onPress} testID={testID}>
    <View style={styles.card}>
      <View style={styles.row}>
        <MaterialCommunityIcons color={color} name={iconName} size={15} />
        <Text numberOfLines={1} style={[styles.title, { color }]}>{`${title} (${items.length})`}</Text>
      </View>
      <View style={styles.items}>
        {items.slice(0, shownItems).map((item, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two lines may hold the same text
          <Text key={index} numberOfLines={1} style={styles.item}>{`• ${item}`}</Text>
        ))}
      </View>
      <View style={[styles.row, styles.footer]}>
        <MaterialIcons color={color} name="arrow-forward" size={14} />
        <Text style={[styles.more, { color }]}>VER MAIS</Text>
      </View>
    </View>
  </NativeTouchable>
);

export const BnccSkillsListCardContainer = withBNCCSkills<Omit<ListCardProps, 'items'>>(function BnccSkillsListCard({
  bnccSkills,
  ...card
}: Omit<ListCardProps, 'items'> & { bnccSkills: readonly BnccSkill[] }) {
  return <ListCard {...card} items={bnccSkills.map(convertToSingleLineText)} />;
});

const styles = styleSheet.create({
  card: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 4,
    gap: 16,
    justifyContent: 'space-between',
    minHeight: 148,
    padding: 16,
    width: 320,
  },
  row: { alignItems: 'center', columnGap: 4, flexDirection: 'row' },
  title: { flexShrink: 1, fontFamily: 'Lato-Black', fontSize: 14 },
  items: { flex: 1 },
  item: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 20 },
  footer: { justifyContent: 'flex-end' },
  more: { fontFamily: 'Lato-Bold', fontSize: 12 },
});
