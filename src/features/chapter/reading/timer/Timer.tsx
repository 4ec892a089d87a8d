import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState, useSyncExternalStore } from 'react';
import { Text, View } from 'react-native';
import { track } from '@/common/reports/track';
import { formatToMinutesAndSeconds } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { CustomOption } from './CustomOption';
import type { RunningCountdown } from './createCountdown';
import { TimerOption } from './TimerOption';

interface TimerProps {
  countdown: RunningCountdown;
  optionsInSeconds: readonly number[];
  /** Whether the page in view has an exercise. */
  hasExercise: boolean;
}

/** Times a task in class: first the durations to choose from, then the clock. */
export function Timer({ countdown, optionsInSeconds, hasExercise }: TimerProps) {
  const { secondsLeft, isPaused } = useSyncExternalStore(countdown.subscribe, countdown.get);
  const [isCustom, setCustom] = useState(false);

  if (secondsLeft !== null) {
    return (
      <View style={styles.column}>
        <Text accessibilityRole="timer" maxFontSizeMultiplier={1.3} style={styles.clock}>
          {formatToMinutesAndSeconds(secondsLeft)}
        </Text>
        <View style={styles.row}>
          <IconControl icon="replay" label="Recomeçar" onPress={countdown.replay} />
          {isPaused ? (
            <IconControl icon="play-circle" label="Continuar" onPress={countdown.resume} />
          ) : (
            <IconControl icon="pause-circle" label="Pausar" onPress={countdown.pause} />
          )}
        </View>
        <ChipButton type="TEXT_ONLY" label="CANCELAR" onPress={countdown.cancel} />
      </View>
    );
  }
  if (isCustom) {
    const start = (seconds: number) => {
      countdown.start(seconds);
      track('Timer - chose to customize timer (secs)', { totalInSecs: seconds, 'Card has exercise': hasExercise });
    };
    return <CustomOption onConfirm={start} onBack={() => setCustom(false)} />;
  }
  return (
    <View style={styles.options}>
      {optionsInSeconds.map((seconds) => (
        <TimerOption
          key={seconds}
          text={formatToMinutesAndSeconds(seconds)}
          onPress={() => {
            countdown.start(seconds);
            track('Timer - clicked on predefined option(secs)', {
              timerOption: seconds,
              'Card has exercise': hasExercise,
            });
          }}
        />
      ))}
      <TimerOption text="+" accessibilityLabel="Escolher outro tempo" onPress={() => setCustom(true)} />
    </View>
  );
}

interface IconControlProps {
  icon: 'replay' | 'play-circle' | 'pause-circle';
  label: string;
  onPress: () => void;
}

const IconControl = ({ icon, label, onPress }: IconControlProps) => (
  <NativeTouchable accessibilityLabel={label} onPress={onPress}>
    <View style={styles.control}>
      <MaterialCommunityIcons name={icon} size={40} color={colors.BLUE} />
    </View>
  </NativeTouchable>
);

const styles = styleSheet.create({
  column: { alignItems: 'center', gap: 8 },
  clock: { color: colors.BLUE, fontFamily: 'Lato-Black', fontSize: 72 },
  row: { flexDirection: 'row', gap: 16 },
  control: { padding: 4 },
  options: { alignSelf: 'center', flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', maxWidth: 360 },
});
