import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ComponentProps, type ReactNode, useSyncExternalStore } from 'react';
import { Text, View } from 'react-native';
import { formatToMinutesAndSeconds } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { fontScales } from '@/common/utils';
import { FontScaleButton } from '@/ui/buttons/FontScaleButton';
import { ReportProblemButton } from '@/ui/buttons/ReportProblemButton';
import { useIsBigScreen } from '@/ui/contexts/OrientationContext';
import { NativeTouchable } from '@/ui/touch/NativeTouchable';
import type { RunningCountdown } from '../timer/createCountdown';

interface ChapterLectureActionsProps {
  /** Each button is there with its action. */
  onRefresh?: () => void;
  onReportContentProblem?: () => void;
  onToggleTimerModal?: () => void;
  onPressHighlightButton: () => void;
  showSideNotes: boolean;
  /** Of the page in view; undefined where none is told. */
  highlightCount?: number;
  fontScale: number;
  /** Absent where nobody may choose. */
  onChangeFontScale?: (scale: number) => void;
  countdown: RunningCountdown;
}

const color = colors.BUTTON_BLUE_MEDIUM;

/** What a reader can do with the page, at the end of the header. */
export function ChapterLectureActions({ showSideNotes, fontScale, ...props }: ChapterLectureActionsProps) {
  const isBig = useIsBigScreen();
  // The largest letters need the whole width.
  const isTooLarge = fontScale === fontScales.LARGE.scale;
  const notesColor = isTooLarge ? colors.NEUTRAL_LIGHT : color;
  return (
    <View style={styles.row}>
      {props.onRefresh && (
        <HeaderButton label="Atualizar capítulo" testID="refresh-toolbar-header-btn" onPress={props.onRefresh}>
          <MaterialCommunityIcons name="refresh" size={24} color={color} />
        </HeaderButton>
      )}
      {isBig && (
        <HeaderButton
          label={showSideNotes ? 'Ocultar anotações' : 'Ver anotações'}
          testID="show-side-notes-btn"
          disabled={isTooLarge}
          onPress={props.onPressHighlightButton}
        >
          <Text style={[styles.count, { color: notesColor }]}>{props.highlightCount}</Text>
          <MaterialCommunityIcons
            name={showSideNotes ? 'bookmark-outline' : 'bookmark-off-outline'}
            size={24}
            color={notesColor}
          />
        </HeaderButton>
      )}
      {props.onChangeFontScale && (
        <FontScaleButton
          buttonColor={color}
          fontScale={fontScale}
          isBordered={false}
          onChangeFontScale={props.onChangeFontScale}
        />
      )}
      {isBig && props.onToggleTimerModal && (
        <HeaderButton label="Cronômetro" testID="timer-btn" onPress={props.onToggleTimerModal}>
          <TimeLeft countdown={props.countdown} />
        </HeaderButton>
      )}
      {props.onReportContentProblem && (
        <ReportProblemButton color={color} onPress={props.onReportContentProblem} testID="report-content-btn" />
      )}
    </View>
  );
}
ChapterLectureActions.displayName = 'ChapterLectureActions';

/** Draws itself anew each second, and nothing else. */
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

interface HeaderButtonProps extends Pick<ComponentProps<typeof NativeTouchable>, 'disabled' | 'onPress' | 'testID'> {
  label: string;
  children: ReactNode;
}

const HeaderButton = ({ label, children, ...touch }: HeaderButtonProps) => (
  <NativeTouchable {...touch} accessibilityLabel={label}>
    <View style={styles.button}>{children}</View>
  </NativeTouchable>
);

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', justifyContent: 'flex-end', paddingRight: 8 },
  button: { alignItems: 'center', flexDirection: 'row', padding: 8 },
  count: { fontFamily: 'Lato-Bold', fontSize: 14 },
  time: { color: colors.BLUE, fontFamily: 'Lato-Regular', fontSize: 20 },
});
