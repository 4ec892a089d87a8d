import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getExercisePreviewResourceSelector } from '@/data/selectors/exercisePreviews';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { RefreshButton } from '@/kit/buttons/iconButtons';
import { ExpandedCard } from '@/kit/cards/ExpandedCard';
import { BasicPermanentErrorComponent, BasicRetryComponent } from '@/kit/feedback/errorViews';
import { Spinner } from '@/kit/feedback/Spinner';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { CarouselHeader } from '@/kit/headers/CarouselHeader';
import type { ScreenNavigator } from '@/kit/navigation';
import { Carousel } from '@/kit/pager/Carousel';
import { useAppSelector } from '@/store/hooks';
import { ExerciseCard } from '@/ui/exercises/ExerciseCard';

interface ExercisePreviewProps {
  exerciseId: string;
  showIsNewTag?: boolean;
  navigator: ScreenNavigator;
}

/** What a link to an exercise opens: the exercise with its solution, to read. */
export function ExercisePreview({ exerciseId, showIsNewTag, navigator }: ExercisePreviewProps) {
  const resource = useAppSelector(getExercisePreviewResourceSelector(exerciseId));

  const draw = (card: ReactNode, refresh?: () => void) => (
    <View style={styles.screen}>
      <CarouselHeader
        leftIcon={<CloseButton color={colors.NEUTRAL_LIGHTEST} onPress={() => navigator.pop()} testID="close-btn" />}
        rightIcon={refresh && <RefreshButton color={colors.NEUTRAL_LIGHTEST} onPress={refresh} size={18} />}
      >
        <Text numberOfLines={1} style={styles.title}>{`Questão ${exerciseId}`}</Text>
      </CarouselHeader>
      <Carousel count={1} renderCard={() => card} selectedIndex={0} />
    </View>
  );
  const drawPlain = (content: ReactNode, refresh?: () => void) => draw(<ExpandedCard>{content}</ExpandedCard>, refresh);
  return (
    <ResourceDependency
      renderLoading={() => drawPlain(<Spinner />)}
      renderPermanentError={() => drawPlain(<BasicPermanentErrorComponent />)}
      renderTransientError={({ requestRetry }) =>
        drawPlain(<BasicRetryComponent performRetry={requestRetry} />, requestRetry)
      }
      resources={{ exercise: resource }}
    >
      {({ exercise, requestRefresh }) =>
        draw(
          exercise && (
            <ExerciseCard
              exercise={exercise}
              primaryColor={colors.NEUTRAL_XXDARK}
              shouldShowSolutions
              showIsNewTag={showIsNewTag}
            />
          ),
          requestRefresh,
        )
      }
    </ResourceDependency>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_XXDARK, flex: 1 },
  title: { color: colors.NEUTRAL_LIGHTEST, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 12 },
});
