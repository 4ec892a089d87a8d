/*
 * Draws the answers to a question under a title with their total, a portion at a time. When the
 * surrounding scroll view reports its end through the context, the count grows by one portion; the
 * cards themselves are drawn by the caller.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Fragment, type ReactNode, useContext, useEffect, useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { HeaderWithIconAndBottomSeparator } from '@/kit/cards/boxHeaders';
import { EndReachedContext } from '@/kit/contexts/EndReachedContext';
import type { PublicAnswer } from '@/model/answers/getPublicAnswers';

/** How many answers are drawn at first, and added with each scroll to the end. */
const portion = 20;

interface PublicAnswersListProps {
  answers: readonly PublicAnswer[];
  fontScale: number;
  renderAnswerCard(answer: PublicAnswer): ReactNode;
}

export function PublicAnswersList({ answers, fontScale, renderAnswerCard }: PublicAnswersListProps) {
  const endReached = useContext(EndReachedContext);
  const [count, setCount] = useState(portion);
  // With 45 answers this holds at 20 and 40 and ends at 60, when the whole list is drawn.
  const hasMore = answers.length > count;
  useEffect(() => {
    // What `add` returns serves as the effect's cleanup. The effect runs again after each change
    // of `count`, so the next call adds to the current number.
    if (hasMore) return endReached.add(() => setCount(count + portion));
  }, [endReached, hasMore, count]);
  // Stands after the hooks, which must run in the same order on each render.
  if (answers.length === 0) return null;
  // Made anew on each render, so counting restarts at 0: members a, b, a get the keys a.0, b.0 and
  // a.1.
  const places = new Map<string, number>();
  return (
    <View style={sheet.get(fontScale).list}>
      <HeaderWithIconAndBottomSeparator
        color={colors.BLUE_TWO}
        fontScale={fontScale}
        icon={<MaterialCommunityIcons name="message-bulleted" />}
        text={`Respostas (${answers.length})`}
      />
      {answers.slice(0, count).map((answer) => {
        // A member's id alone is no key: they may have answered twice, from two devices.
        const place = places.get(answer.memberId) ?? 0;
        places.set(answer.memberId, place + 1);
        return <Fragment key={`${answer.memberId}.${place}`}>{renderAnswerCard(answer)}</Fragment>;
      })}
    </View>
  );
}

const sheet = ScalableStyleSheet.create({ list: { gap: 16, paddingHorizontal: 16, paddingTop: 16 } });
