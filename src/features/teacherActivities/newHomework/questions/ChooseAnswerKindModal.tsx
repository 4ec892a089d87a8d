/*
 * Shows a bottom sheet with two radio buttons, typing or photo, for one question. A choice goes
 * out through `onAnswerKindChange` and comes back as the `answerKind` prop, which marks the button
 * and unlocks closing; SALVAR itself only dismisses. While visible, the sheet also listens to
 * hardware keys and to links that open another screen.
 */
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useEffect, useEffectEvent } from 'react';
import { Text, View } from 'react-native';
import { eventBus } from '@/common/eventBus';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { BottomModal } from '@/kit/modals/BottomModal';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { AnswerKind } from '@/model/records/activity';
import { codes, onReleased } from '@/platform/hardwareKeys';
import { answerKinds, type OfferedAnswerKind } from './answerKinds';

interface ChooseAnswerKindModalProps {
  /** Until one is chosen the sheet can't be closed. */
  answerKind?: AnswerKind | null;
  visible: boolean;
  primaryColor: string;
  onAnswerKindChange(answerKind: OfferedAnswerKind): void;
  onDismiss(): void;
}

/** How students answer an essay question. Each press counts at once. */
export function ChooseAnswerKindModal({ answerKind, visible, primaryColor, ...on }: ChooseAnswerKindModalProps) {
  // An effect event sees the latest `answerKind` and callbacks, though the effect below subscribes
  // again only when `visible` changes. Left turns 'photo' into 'text' and right turns 'text' into
  // 'photo'; while no kind is chosen, neither arrow does anything.
  const pressKey = useEffectEvent((code: number) => {
    if (code === codes.left && answerKind === 'photo') on.onAnswerKindChange('text');
    if (code === codes.right && answerKind === 'text') on.onAnswerKindChange('photo');
    // True is returned for other keys as well, not just for the two arrows.
    return true;
  });
  // Unlike a press outside the sheet, this doesn't ask for an `answerKind`: a link closes the
  // sheet even if none is chosen, and the question then stays ticked without one.
  const dismiss = useEffectEvent(() => on.onDismiss());
  useEffect(() => {
    // A hidden sheet stays mounted, so it must not subscribe: otherwise the arrows would change an
    // answer kind that nobody sees.
    if (!visible) return;
    const stopKeys = onReleased((code) => pressKey(code));
    // When a link opens a screen, the sheet closes: else it would lie over that screen.
    const stopLinks = eventBus.subscribe('link.opensOver', () => dismiss());
    // Runs when the sheet is hidden as well as when it is unmounted, so that each showing starts
    // with one subscription of each sort.
    return () => {
      stopKeys();
      stopLinks();
    };
  }, [visible]);
  // A dismiss request without an `answerKind` is dropped here, and SALVAR is disabled by the same
  // condition.
  return (
    <BottomModal onDismissRequest={() => answerKind && on.onDismiss()} visible={visible}>
      <View style={styles.content}>
        <Text accessibilityRole="header" style={styles.question}>
          Como você prefere que a questão seja respondida?
        </Text>
        <View accessibilityRole="radiogroup" style={styles.kinds}>
          {(['text', 'photo'] as const).map((kind) => (
            <AnswerKindButton
              answerKind={kind}
              isSelected={kind === answerKind}
              key={kind}
              onPress={() => on.onAnswerKindChange(kind)}
            />
          ))}
        </View>
        <ChipButton
          color={primaryColor}
          disabled={!answerKind}
          label="SALVAR"
          onPress={on.onDismiss}
          size="LARGE"
          testID="save-kind-answer-btn"
          width={350}
        />
      </View>
    </BottomModal>
  );
}

interface AnswerKindButtonProps {
  answerKind: OfferedAnswerKind;
  isSelected: boolean;
  onPress(): void;
}

/**
 * Has no state of its own: the mark moves once the parent hands back the new `answerKind`, so the
 * two buttons can't both look chosen.
 */
function AnswerKindButton({ answerKind, isSelected, onPress }: AnswerKindButtonProps) {
  const { icon, label } = answerKinds[answerKind];
  return (
    <NativeTouchable
      accessibilityRole="radio"
      aria-checked={isSelected}
      onPress={onPress}
      testID={`${answerKind}-rect-button`}
    >
      <View style={[styles.kind, isSelected && styles.chosen]}>
        <MaterialIcons color={isSelected ? colors.NEUTRAL_LIGHTEST : colors.NEUTRAL_DARK} name={icon} size={20} />
        <Text style={[styles.label, isSelected && styles.chosenLabel]}>{label}</Text>
      </View>
    </NativeTouchable>
  );
}

const styles = styleSheet.create({
  content: { alignItems: 'center', gap: 24, paddingHorizontal: 16, paddingVertical: 24 },
  question: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18, textAlign: 'center' },
  kinds: { flexDirection: 'row', flexWrap: 'wrap', gap: 16, justifyContent: 'center' },
  kind: {
    alignItems: 'center',
    borderColor: colors.NEUTRAL_MEDIUM,
    borderRadius: 4,
    borderWidth: 1,
    flexDirection: 'row',
    gap: 8,
    justifyContent: 'center',
    minHeight: 44,
    minWidth: 140,
    paddingHorizontal: 8,
  },
  chosen: { backgroundColor: colors.BLUE, borderColor: colors.BLUE },
  label: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  chosenLabel: { color: colors.NEUTRAL_LIGHTEST },
});
