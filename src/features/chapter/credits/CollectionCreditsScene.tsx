import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import type { EventFacts } from '@/common/reports/EventLogger';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getCollectionCreditsResourceSelector } from '@/data/selectors/credits';
import { BackButton } from '@/kit/buttons/iconButtons';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import { OfflineView } from '@/kit/feedback/OfflineView';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { useAppSelector, useIsOnline } from '@/store/hooks';
import { PaleHeader } from '../PaleHeader';
import { CollectionCredits } from './CollectionCredits';

interface CollectionCreditsSceneProps {
  navigator: ScreenNavigator;
  collectionCreditIds?: readonly string[];
  syllabusId: string;
  syllabusName: string;
  basicEventProps?: EventFacts;
}

const none: readonly string[] = [];

/** Who made the chapters that a syllabus plans. */
export function CollectionCreditsScene(props: CollectionCreditsSceneProps) {
  const { navigator, collectionCreditIds = none, syllabusId, syllabusName, basicEventProps } = props;
  const isOnline = useIsOnline();
  const credits = useAppSelector(getCollectionCreditsResourceSelector(syllabusId, collectionCreditIds));
  const close = () => navigator.pop();
  if (!isOnline) {
    return (
      <CollectionCreditsChrome onBackPress={close}>
        <OfflineView />
      </CollectionCreditsChrome>
    );
  }
  return (
    <ResourceDependency
      leave="close"
      renderPermanentError={() => <EscapablePermanentErrorComponent buttonType="close" onEscape={close} />}
      resources={{ credits }}
    >
      {(data) => (
        <CollectionCreditsChrome onBackPress={close}>
          <CollectionCredits basicEventProps={basicEventProps} credits={data.credits} syllabusName={syllabusName} />
        </CollectionCreditsChrome>
      )}
    </ResourceDependency>
  );
}

const CollectionCreditsChrome = ({ children, onBackPress }: { children: ReactNode; onBackPress(): void }) => (
  <View style={styles.screen}>
    <PaleHeader
      leftIcon={<BackButton color={colors.NEUTRAL_XXDARK} onPress={onBackPress} />}
      title="Créditos editoriais"
    />
    <ScrollView contentContainerStyle={styles.content}>{children}</ScrollView>
  </View>
);

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { flexGrow: 1 },
});
