import { styleSheet } from '@/common/styles/styleSheet';
import { VectorAnimation } from '@/platform/media/VectorAnimation';
import { tickAnimation } from './tickAnimation';

/** Plays once. */
export const RightAnswerAnimation = ({ playing }: { playing: boolean }) => (
  <VectorAnimation frames={wholeFilm} playing={playing} source={tickAnimation} style={styles.animation} />
);

const wholeFilm: [number, number] = [1, 81];

const styles = styleSheet.create({ animation: { height: 85, width: 85 } });
