import { Text } from 'react-native';
import { padDigits, pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

interface GreetingMessageProps {
  open: number;
  toDo: number;
  /** How many of the `toDo` activities end soon. */
  closing: number;
}

/** What awaits the student, in a sentence. */
export function GreetingMessage({ open, toDo, closing }: GreetingMessageProps) {
  if (toDo === 0) {
    return (
      <Text style={styles.text}>
        {open === 0
          ? 'você não tem atividades para fazer, mas que tal revisar algumas que já se encerraram?'
          : 'você já entregou as atividades que tinha pra fazer. Mandou bem!'}
      </Text>
    );
  }
  const activities = pluralize(toDo, 'atividade');
  const are = pluralize(closing, 'está', 'estão');
  if (closing === toDo) {
    return (
      <Text style={styles.text}>
        você tem
        <Text style={styles.bold} testID="amount-activities-due-soon">{` ${padDigits(closing, 2)} `}</Text>
        {`${activities} para fazer que ${are} se encerrando.`}
      </Text>
    );
  }
  return (
    <Text style={styles.text}>
      você tem<Text testID="amount-open-activities">{` ${padDigits(toDo, 2)} `}</Text>
      {closing === 0 ? `${activities} para fazer.` : `${activities} para fazer e, dessas,\n`}
      {closing > 0 && (
        <Text style={styles.bold} testID="amount-activities-due-soon">
          {`${padDigits(closing, 2)} ${are} perto do prazo final.`}
        </Text>
      )}
    </Text>
  );
}

const styles = styleSheet.create({
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, lineHeight: 22, marginTop: 4 },
  bold: { fontFamily: 'Lato-Bold' },
});
