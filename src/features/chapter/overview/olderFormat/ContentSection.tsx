import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';

interface ContentSectionProps {
  title: string;
  /** "youtube" comes from another set of icons. */
  iconName: GlyphName<'MaterialIcons'> | 'youtube';
  primaryColor: string;
  /** At the end of the title's row. */
  action?: ReactNode;
  /** Whether the section holds a strip of cards, and not a list. */
  hasCards?: boolean;
  testID?: string;
  children: ReactNode;
}

/** One part of what a chapter of the older format holds. */
export function ContentSection({ title, iconName, hasCards = false, ...props }: ContentSectionProps) {
  const icon = { color: props.primaryColor, size: 24 };
  return (
    <View style={[styles.section, hasCards && styles.cards]} testID={props.testID}>
      <View style={[styles.header, hasCards && styles.overCards]}>
        {iconName === 'youtube' ? (
          <MaterialCommunityIcons {...icon} name={iconName} />
        ) : (
          <MaterialIcons {...icon} name={iconName} />
        )}
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {props.action}
      </View>
      {props.children}
    </View>
  );
}

const styles = styleSheet.create({
  section: { paddingBottom: 17, paddingTop: 15 },
  cards: { minHeight: layoutConstants.PREVIEW_CARD.CONTENT_SECTION_HEIGHT },
  header: { alignItems: 'center', flexDirection: 'row', marginLeft: 16, minHeight: 24 },
  overCards: { marginBottom: 16 },
  title: {
    color: colors.NEUTRAL_DARK,
    flex: 1,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    letterSpacing: -0.4,
    marginLeft: 7,
  },
});
