import { useEffect } from 'react';
import { View } from 'react-native';
import { eventBus } from '@/common/eventBus';
import { styleSheet } from '@/common/styles/styleSheet';
import { useAppSelector } from '@/store/hooks';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';
import type { HomeProps } from './chrome/HomeRouteTab';
import { CoordinatorHome } from './coordinator/CoordinatorHome';
import { StudentHome } from './student/StudentHome';
import { TeacherHome } from './teacher/TeacherHome';
import { UnrecognizedRoleHome } from './UnrecognizedRoleHome';

const homes = { student: StudentHome, teacher: TeacherHome, coordinator: CoordinatorHome };

/** The home of the active role. Once it is there, the links that have waited for it open. */
export function LoadedAppHome({ onLoad, ...home }: HomeProps & { onLoad: () => void }) {
  const role = useAppSelector(({ user }) => user.getActiveRole());
  const { navigator } = home;
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each time that the home comes up
  useEffect(() => {
    onLoad();
    eventBus.emit('app.load', { navigator });
  }, []);
  const Home = role ? homes[role] : UnrecognizedRoleHome;
  return (
    <View style={styles.home}>
      <SegmentContextProvider>
        <Home {...home} />
      </SegmentContextProvider>
    </View>
  );
}

const styles = styleSheet.create({ home: { flex: 1 } });
