import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Image, Text, View } from 'react-native';
import type { EventFacts } from '@/common/reports/EventLogger';
import { track } from '@/common/reports/track';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import girlWithPaperSheet from '@/img/girlWithPaperSheet.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { openLink } from '@/kit/openLink';
import type { CollectionCredit } from '@/model/records/chapter';

interface CollectionCreditsProps {
  credits: readonly CollectionCredit[];
  syllabusName: string;
  basicEventProps?: EventFacts;
}

export function CollectionCredits({ credits, syllabusName, basicEventProps }: CollectionCreditsProps) {
  function open(displayName: string, link: string) {
    track('CollectionCredits View', { ...basicEventProps, CreditName: displayName });
    void openLink(link);
  }
  return (
    <>
      <CollectionCreditsBanner syllabusName={syllabusName} />
      <View style={styles.cards}>
        {credits.map(({ id, displayName, link }) => (
          <CollectionCreditsCard
            key={id}
            displayName={displayName}
            onPress={link ? () => open(displayName, link) : undefined}
          />
        ))}
      </View>
    </>
  );
}

const CollectionCreditsBanner = ({ syllabusName }: Pick<CollectionCreditsProps, 'syllabusName'>) => (
  <View style={styles.banner}>
    <Text maxFontSizeMultiplier={1.5} style={[styles.text, styles.welcome]}>
      Aqui, você tem acesso aos créditos editoriais (expediente) dos capítulos de{' '}
      <Text style={styles.bold}>{syllabusName}.</Text>
    </Text>
    <Image source={girlWithPaperSheet} style={styles.picture} />
  </View>
);

const CollectionCreditsCard = ({ displayName, onPress }: { displayName: string; onPress?: () => void }) => (
  <View style={styles.card}>
    <Text style={[styles.text, styles.name]}>
      Créditos de <Text style={styles.bold}>{displayName}</Text>
    </Text>
    {onPress && (
      <ChipButton
        accessibilityLabel="Ver créditos"
        color={colors.BUTTON_BLUE_MEDIUM}
        icon={<MaterialIcons name="open-in-new" />}
        label="Ver créditos"
        onPress={onPress}
        type="BORDERED"
      />
    )}
  </View>
);

const styles = styleSheet.create({
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16 },
  bold: { fontFamily: 'Lato-Bold' },
  banner: {
    alignItems: 'center',
    backgroundColor: colors.BUTTON_BLUE_LIGHTEST,
    flexDirection: 'row',
    gap: 16,
    justifyContent: 'center',
    paddingHorizontal: 16,
  },
  welcome: { flexShrink: 1, maxWidth: 400, paddingVertical: 16 },
  picture: { height: 126, width: 140 },
  cards: { alignSelf: 'center', gap: 16, maxWidth: layoutConstants.CHAPTER_RATING_WIDTH, padding: 16, width: '100%' },
  card: {
    alignItems: 'center',
    borderColor: colors.NEUTRAL_LIGHT,
    borderRadius: 8,
    borderWidth: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 12,
    justifyContent: 'flex-end',
    padding: 16,
  },
  name: { flexBasis: 160, flexGrow: 1 },
});
