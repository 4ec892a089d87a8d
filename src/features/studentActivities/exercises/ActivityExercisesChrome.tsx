import type { ReactNode } from 'react';
import { Keyboard, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ActivityExercisesHeader, type ActivityExercisesHeaderProps } from './ActivityExercisesHeader';

/** The frame of the exercises, also while they load. */
export function ActivityExercisesChrome({
  children,
  onSubmit,
  ...header
}: ActivityExercisesHeaderProps & { children: ReactNode }) {
  const submit = () => {
    Keyboard.dismiss();
    onSubmit?.();
  };
  return (
    <View style={styles.screen}>
      <ActivityExercisesHeader {...header} onSubmit={onSubmit && submit} />
      <View style={styles.content}>{children}</View>
    </View>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { flex: 1 },
});
