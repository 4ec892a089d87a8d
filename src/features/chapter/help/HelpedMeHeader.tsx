/*
 * Draws the strip with the star, the number of marks and the pictures of those who made them. All
 * three come from one list in the store, kept by activity, exercise and card. A press dispatches
 * an action that sets or takes back the reader's own mark, and the header redraws once that list
 * changes. The pictures and the star also report to the log that the page passes in.
 */
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useMemo } from 'react';
import { Text, View } from 'react-native';
import { createHelpedMe, deleteHelpedMe } from '@/actions/helpedMes';
import { logError } from '@/common/reports/log';
import { styleSheet } from '@/common/styles/styleSheet';
import { MiniHeader } from '@/kit/cards/boxHeaders';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { useSending } from '@/kit/useSending';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { ClassmateProfilePictures } from './ClassmateProfilePictures';
import type { createHelpLog } from './createHelpLog';

interface HelpedMeHeaderProps {
  activityId: string;
  exerciseId: string;
  cardId: string;
  primaryColor: string;
  log: ReturnType<typeof createHelpLog>;
}

/**
 * One shared array for "no marks". A new [] from the selector would be a different value at each
 * call, which would redraw the header needlessly and rebuild memberIds.
 */
const none: never[] = [];

/** Which classmates a page has helped with the exercise, and a star to join them. A press redraws only this header. */
export function HelpedMeHeader({ activityId, exerciseId, cardId, primaryColor, log }: HelpedMeHeaderProps) {
  const dispatch = useAppDispatch();
  const navigator = useNavigator();
  // The activity, the exercise or the card may be absent from the store, and each case counts as
  // no marks.
  const marks = useAppSelector((state) => state.helpedMes[activityId]?.[exerciseId]?.[cardId] ?? none);
  const ownId = useAppSelector(({ user }) => user.membershipId);
  const memberIds = useMemo(() => marks.map(({ memberId }) => memberId), [marks]);
  const hasHelped = memberIds.includes(ownId);
  const [, send] = useSending();

  /** The star changes only once the school has answered. */
  const toggle = () =>
    send(async () => {
      const place = [activityId, exerciseId, cardId] as const;
      await dispatch(hasHelped ? deleteHelpedMe(...place) : createHelpedMe(...place));
      // Runs after the await, so a rejected dispatch skips it and goes to logError. hasHelped
      // still has its value from the press, so setting a mark is logged and taking one back is
      // not.
      if (!hasHelped) log.mark();
    }).catch(logError);

  return (
    <MiniHeader containerStyle={styles.strip}>
      <View style={styles.slot}>
        <NativeTouchable accessibilityRole="button" aria-selected={hasHelped} onPress={toggle} testID="card-help">
          <View style={styles.mark}>
            <MaterialIcons color={primaryColor} name={hasHelped ? 'star' : 'star-border'} size={26} />
            <Text maxFontSizeMultiplier={1.5} style={[styles.text, { color: primaryColor }]}>
              {marks.length === 0 ? (
                'ME AJUDOU'
              ) : (
                <>
                  Ajudou<Text style={styles.count}>{` ${marks.length} `}</Text>nessa questão
                </>
              )}
            </Text>
          </View>
        </NativeTouchable>
      </View>
      <ClassmateProfilePictures
        memberIds={memberIds}
        onPress={(members) => {
          // Log and title count the marks, not the pictures: with 5 marks and one classmate gone,
          // the title says 5 and members holds 4.
          log.openList(marks.length);
          const title = `Ajudou ${marks.length} nessa questão`;
          navigator.present({ screen: 'ProfilePictures', props: { members, title } });
        }}
      />
    </MiniHeader>
  );
}

/**
 * The strip is positioned absolutely, so it takes no room in its parent's layout and does not push
 * the page down.
 */
const styles = styleSheet.create({
  strip: { justifyContent: 'space-between', left: 0, position: 'absolute', right: 0, top: 0 },
  /** Leaves the pictures their room. On iOS the touchable alone would not shrink. */
  slot: { flexShrink: 1 },
  mark: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 48, paddingHorizontal: 16 },
  text: { flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 14 },
  count: { fontFamily: 'Lato-Bold' },
});
