/*
 * Gives each participation status a Portuguese text and a background colour, and draws the two as
 * a chip. Both tables are Records over ParticipationStatus, so a status added to that type won't
 * compile until it has an entry in each.
 */
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Chip } from '@/kit/buttons/Chip';
import type { ParticipationStatus } from '@/model/records/activity';

export const textByParticipationStatus: Record<ParticipationStatus, string> = {
  hasnt_started: 'Não iniciou',
  has_started: 'Iniciou',
  delivered: 'Entregou',
  not_delivered: 'Não realizou',
  // Handed in by the app when the time ran out.
  forced_delivery: 'Entrega auto.',
};

/**
 * The two kinds of delivery share one green, so the text alone tells them apart.
 */
export const colorByParticipationStatus: Record<ParticipationStatus, string> = {
  hasnt_started: colors.PALE_YELLOW,
  has_started: colors.PALE_BLUE_TWO,
  delivered: colors.PALE_GREEN,
  not_delivered: colors.PALE_RED,
  forced_delivery: colors.PALE_GREEN,
};

/** How far a student has got with an activity. */
export const ParticipationStatusTag = ({ participationStatus }: { participationStatus: ParticipationStatus }) => (
  <Chip backgroundColor={colorByParticipationStatus[participationStatus]} height={22} style={styles.chip} width="auto">
    <Text style={styles.text}>{textByParticipationStatus[participationStatus]}</Text>
  </Chip>
);

/**
 * With width "auto" the chip grows with its text, while minWidth keeps short ones such as
 * "Iniciou" at 103, so that the tags of a list look alike.
 */
const styles = styleSheet.create({
  chip: { alignSelf: 'flex-start', minWidth: 103 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 12 },
});
