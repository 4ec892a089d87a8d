import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { SegmentPicker } from '@/kit/contexts/SegmentContext';
import { getTopPadding } from '@/kit/headers/getTopPadding';
import { JoinStudentGroupSceneWrapper } from '../joining/JoinStudentGroupSceneWrapper';
import { NewStudentGroupCard } from './NewStudentGroupCard';

/** For a student who has no class yet, and may join one. */
export function EmptyStudentGroupIndex() {
  const [isJoining, setJoining] = useState(false);
  return (
    <SegmentPicker InitialSegmentsChoice={colors.NEUTRAL_LIGHTEST} FinalSegmentsChoice={colors.NEUTRAL_XXLIGHT}>
      {(backgroundColor) => (
        <ScrollView
          style={[styles.screen, { backgroundColor }]}
          contentContainerStyle={[styles.content, { paddingTop: getTopPadding() }]}
        >
          <View style={styles.card}>
            <NewStudentGroupCard onPress={() => setJoining(true)} />
          </View>
          {isJoining && <JoinStudentGroupSceneWrapper onClose={() => setJoining(false)} />}
        </ScrollView>
      )}
    </SegmentPicker>
  );
}

const styles = styleSheet.create({
  screen: { flex: 1 },
  content: { alignSelf: 'center', maxWidth: layoutConstants.NEW_NAVIGATION_MAX_WIDTH, width: '100%' },
  card: { alignItems: 'center' },
});
