import { useEffect, useReducer } from 'react';
import { Text } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

const minute = 60_000;

function getAge(cameAt: number) {
  const minutes = Math.floor((Date.now() - cameAt) / minute);
  return minutes < 1 ? 'menos de 1 minuto' : `${minutes} ${pluralize(minutes, 'minuto')}`;
}

/** How old the report on screen is. `cameAt` in ms. */
export function ReportLastUpdateText({ cameAt }: { cameAt: number }) {
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the minutes of a new report begin with it
  useEffect(() => {
    const timer = setInterval(drawAgain, minute);
    return () => clearInterval(timer);
  }, [cameAt]);
  return <Text style={styles.text}>{`Atualizado há ${getAge(cameAt)}`}</Text>;
}

const styles = styleSheet.create({
  text: { color: colors.NEUTRAL_XXLIGHT, fontFamily: 'Lato-Regular', fontSize: 14 },
});
