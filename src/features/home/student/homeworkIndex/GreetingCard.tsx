import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Image, Text, View } from 'react-native';
import { getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import greenFlag from '@/img/greenFlag.png';
import penAndScroll from '@/img/penAndScroll.png';
import { BasicCard } from '@/kit/cards/BasicCard';
import { Badge } from '@/kit/feedback/Badge';
import type { HomeworkCounts } from '@/model/home/homeworkCounts';
import { useAppSelector } from '@/store/hooks';
import { GreetingMessage } from './GreetingMessage';

/** Sums up what the student has to do, and opens the list of it. */
export function GreetingCard({ counts, onPress }: { counts: HomeworkCounts; onPress: () => void }) {
  const firstName = useAppSelector(({ user }) => getFirstPart(user.name));
  const open = counts.openHomeworksCount;
  const toDo = open - counts.openAndSubmittedHomeworksCount;
  const closing = counts.homeworkNotificationCount;
  return (
    <BasicCard
      containerStyles={[styles.card, toDo === 0 && styles.done]}
      onPress={onPress}
      testID="homeworks-spotlight-button"
    >
      <View style={styles.row}>
        {toDo > 0 ? (
          <View style={styles.icon}>
            <MaterialIcons name="event-available" size={24} color={colors.NEUTRAL_DARK} />
            {closing > 0 && <Badge value={closing} size={18} top={4} right={4} />}
          </View>
        ) : (
          <Image source={open > 0 ? greenFlag : penAndScroll} />
        )}
        <View style={styles.texts}>
          <Text style={styles.name}>{`${open > 0 ? (toDo > 0 ? 'Olá, ' : 'Boa, ') : ''}${firstName},`}</Text>
          <GreetingMessage open={open} toDo={toDo} closing={closing} />
        </View>
      </View>
      <Text style={styles.action}>VER ATIVIDADES</Text>
    </BasicCard>
  );
}

const styles = styleSheet.create({
  card: { borderLeftColor: colors.VANTEL_PINK, borderLeftWidth: 4, padding: 16 },
  done: { borderLeftColor: colors.SUCCESS_GREEN },
  row: { flexDirection: 'row', gap: 16 },
  icon: { alignSelf: 'flex-start', padding: 4 },
  texts: { flex: 1 },
  name: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  action: { color: colors.BLUE, fontFamily: 'Lato-Bold', fontSize: 14, marginTop: 12, textAlign: 'right' },
});
