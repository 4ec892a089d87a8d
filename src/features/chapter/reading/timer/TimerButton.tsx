import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { Text } from 'react-native';
import { formatToMinutesAndSeconds } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import type { ReadingLog } from '../createReadingLog';
import { HeaderButton } from '../header/HeaderButton';
import { useReading } from '../ReadingContext';
import { createCountdown, type RunningCountdown } from './createCountdown';
import { TimerSheet } from './TimerSheet';

/** Opens the teacher's timer, and shows the time left. On small screens the button is hidden, but the time runs on. */
export function TimerButton({ log }: { log: ReadingLog['log'] }) {
  const { chapter, pageIndex } = useReading();
  const isBig = useIsBigScreen();
  const [countdown] = useState(createCountdown);
  useEffect(() => countdown.stop, [countdown]);
  const [isOpen, setOpen] = useState(false);
  const toggle = () => {
    setOpen(!isOpen);
    log(isOpen ? 'Timer - closed modal' : 'Timer - opened modal', 'page');
  };
  return (
    <>
      {isBig && (
        <HeaderButton label="Cronômetro" testID="timer-btn" onPress={toggle}>
          <TimeLeft countdown={countdown} />
        </HeaderButton>
      )}
      <TimerSheet
        countdown={countdown}
        hasExercise={Boolean(chapter.cards[pageIndex]?.boxes.some((box) => box.boxHasExerciseCell()))}
        onClose={toggle}
        visible={isOpen}
      />
    </>
  );
}

/** The only part of the button that is drawn again each second. */
function TimeLeft({ countdown }: { countdown: RunningCountdown }) {
  const { secondsLeft } = useSyncExternalStore(countdown.subscribe, countdown.get);
  return secondsLeft === null ? (
    <MaterialCommunityIcons name="timer" size={24} color={colors.NEUTRAL_XXDARK} />
  ) : (
    <Text maxFontSizeMultiplier={1.3} style={styles.time}>
      {formatToMinutesAndSeconds(secondsLeft)}
    </Text>
  );
}

const styles = styleSheet.create({ time: { color: colors.BLUE, fontFamily: 'Lato-Regular', fontSize: 20 } });
