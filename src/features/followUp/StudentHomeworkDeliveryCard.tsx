import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { BasicCard } from '@/kit/cards/BasicCard';
import { LabeledProgressBar } from '@/kit/feedback/LabeledProgressBar';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import { ParticipationChip } from './ParticipationChip';

interface StudentHomeworkDeliveryCardProps {
  name: string;
  profilePictureURI?: string | null;
  deliveredActivityCount: number;
  /** Counts all that have ended, handed in or not. */
  finishedActivityCount: number;
  unfinishedActivitiesCount: number;
  onPress?: () => void;
}

/** One student of a class, with how much of the work was handed in. */
export const StudentHomeworkDeliveryCard = ({
  name,
  profilePictureURI,
  deliveredActivityCount,
  finishedActivityCount,
  unfinishedActivitiesCount,
  onPress,
}: StudentHomeworkDeliveryCardProps) => (
  <View style={styles.place}>
    <BasicCard extraStyles={styles.card} onPress={onPress}>
      <View style={styles.row}>
        <ProfilePicture memberName={name} pictureSize={52} pictureURI={profilePictureURI} />
        <View style={styles.facts}>
          <Text numberOfLines={useHasLargeLetters() ? 3 : 1} style={styles.name}>
            {name}
          </Text>
          {finishedActivityCount > 0 && (
            <ParticipationChip deliveryRate={deliveredActivityCount / finishedActivityCount} />
          )}
        </View>
        {onPress && (
          <MaterialIcons
            color={colors.NEUTRAL_DARK}
            name="keyboard-arrow-right"
            size={24}
            testID="student-hwdelivery-card-arrow"
          />
        )}
      </View>
      {finishedActivityCount > 0 ? (
        <LabeledProgressBar
          denominator={finishedActivityCount}
          labelTitle="Entregas"
          numerator={deliveredActivityCount}
          progressUnitLabel="atividades"
        />
      ) : (
        <Text style={styles.nothing}>
          {unfinishedActivitiesCount > 0
            ? 'AGUARDANDO O ENCERRAMENTO DE ATIVIDADES'
            : 'SEM ATIVIDADES RECEBIDAS PELO ORVANA'}
        </Text>
      )}
    </BasicCard>
  </View>
);

const styles = styleSheet.create({
  place: { alignSelf: 'center', maxWidth: '100%', width: layoutConstants.CONTENT_WIDTH },
  card: { gap: 16, padding: 16 },
  row: { alignItems: 'center', flexDirection: 'row', gap: 16 },
  facts: { flex: 1, gap: 4 },
  name: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  nothing: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 11 },
});
