import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { Image, ScrollView, Text, useWindowDimensions, View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import bnccIcon from '@/img/bnccIcon.png';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { GradientChipButton } from '@/kit/buttons/GradientChipButton';
import { Header } from '@/kit/headers/Header';
import { BottomModal } from '@/kit/modals/BottomModal';
import type { BnccSkill } from '@/model/records/chapter';
import { withBNCCSkills } from '@/ui/chapters/skills/withBNCCSkills';

/** Leads teachers to the skills that a chapter of the older format works on. */
export const BNCCSkillsContainer = withBNCCSkills<object>(function BNCCSkillsContainer({ bnccSkillIds, bnccSkills }) {
  const [isVisible, setVisible] = useState(false);
  return (
    <>
      <BNCCSkillsFooter count={bnccSkillIds.length} onPress={() => setVisible(true)} />
      <BNCCSkillsModal bnccSkills={bnccSkills} onDismiss={() => setVisible(false)} visible={isVisible} />
    </>
  );
});

const BNCCSkillsFooter = ({ count, onPress }: { count: number; onPress: () => void }) => (
  <View style={styles.band}>
    <View style={styles.row}>
      <Image source={bnccIcon} />
      <Text style={styles.sentence}>
        {`Veja ${count < 2 ? 'a' : 'as'} `}
        <Text style={styles.bold}>{`${pluralize(count, 'habilidade')} BNCC`}</Text>
        {` ${pluralize(count, 'trabalhada')} neste capítulo`}
      </Text>
      <GradientChipButton
        accessibilityLabel="Ver habilidades"
        colors={[colors.BLUE_TWO, colors.BLUE_TWO]}
        height={29}
        onPress={onPress}
        width={113}
      >
        <MaterialCommunityIcons name="eye" size={15} color={colors.NEUTRAL_LIGHTEST} />
        <Text maxFontSizeMultiplier={1.3} style={styles.button}>
          VER
        </Text>
      </GradientChipButton>
    </View>
  </View>
);

interface BNCCSkillsModalProps {
  bnccSkills: readonly BnccSkill[];
  visible: boolean;
  onDismiss: () => void;
}

function BNCCSkillsModal({ bnccSkills, visible, onDismiss }: BNCCSkillsModalProps) {
  const { height } = useWindowDimensions();
  return (
    <BottomModal onDismissRequest={onDismiss} visible={visible}>
      <View style={{ maxHeight: height * 0.8 }}>
        <Header
          align="center"
          rightComponent={<CloseButton accessibilityLabel="Fechar" color={colors.NEUTRAL_XXDARK} onPress={onDismiss} />}
        >{`${pluralize(bnccSkills.length, 'Habilidade')} BNCC`}</Header>
        <ScrollView nestedScrollEnabled contentContainerStyle={styles.skills} showsVerticalScrollIndicator={false}>
          {bnccSkills.map(({ id, code, text }) => (
            <Text key={id} style={styles.skill}>
              {code && <Text style={styles.bold}>{`(${code}) `}</Text>}
              {text}
            </Text>
          ))}
        </ScrollView>
      </View>
    </BottomModal>
  );
}

const styles = styleSheet.create({
  band: { backgroundColor: colors.NEUTRAL_XXLIGHT, borderColor: colors.NEUTRAL_LIGHT, borderWidth: 1, padding: 8 },
  row: {
    alignItems: 'center',
    alignSelf: 'center',
    flexDirection: 'row',
    gap: 8,
    maxWidth: layoutConstants.NARROW_CONTENT_WIDTH,
    width: '100%',
  },
  sentence: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Lato-Regular', fontSize: 14 },
  bold: { fontFamily: 'Lato-Bold' },
  button: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 12, marginLeft: 4 },
  skills: {
    alignSelf: 'center',
    gap: 16,
    maxWidth: layoutConstants.NEW_CHAPTER_CONTENT_MIN_WIDTH,
    padding: 24,
    width: '100%',
  },
  skill: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 18, lineHeight: 27 },
});
