import { Image, type ImageSourcePropType, ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { TopLevelPageHeader } from '@/kit/headers/TopLevelPageHeader';

const jobColors = {
  DEV: colors.GREEN,
  PO: colors.BLUE,
  DSG: colors.STRONG_RED,
  QA: colors.VANTEL_ORANGE,
  SUP: colors.VANTEL_ORANGE,
};

export interface Person {
  name: string;
  file: ImageSourcePropType;
  job: keyof typeof jobColors;
}

export const ProfileCreditsPage = ({ people, onClosePress }: { people: Person[]; onClosePress(): void }) => (
  <View style={styles.screen}>
    <TopLevelPageHeader
      leftIcon={<CloseButton color={colors.BLUE} onPress={onClosePress} />}
      title={'Feito com ❤\uFE0F\uFE0F por'}
    />
    <ScrollView contentContainerStyle={styles.list}>
      {people.map(({ name, file, job }) => (
        <View key={name} style={styles.row}>
          <Image source={file} style={styles.photo} />
          <Text style={styles.name}>{name}</Text>
          <View style={[styles.job, { borderColor: jobColors[job] }]}>
            <Text style={[styles.jobText, { color: jobColors[job] }]}>{job}</Text>
          </View>
        </View>
      ))}
    </ScrollView>
  </View>
);

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  list: { alignSelf: 'center', maxWidth: layoutConstants.CONTENT_WIDTH, paddingVertical: 10, width: '100%' },
  row: { alignItems: 'center', flexDirection: 'row', gap: 16, height: 90, paddingHorizontal: 15 },
  photo: { borderRadius: 30, height: 60, width: 60 },
  name: { color: colors.BACKGROUND_NAVY_BLUE, flex: 1, fontFamily: 'Lato-Bold', fontSize: 14 },
  job: { alignItems: 'center', borderRadius: 8, borderWidth: 1, height: 24, justifyContent: 'center', width: 40 },
  jobText: { fontFamily: 'Lato-Bold', fontSize: 12 },
});
