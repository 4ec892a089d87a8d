import type { School } from '../http';
import type { Highlight } from '../wire/materials';
import { chapterName, type Place, type States, statesOf, usernameOf } from './sample';

type Mark = Highlight & { isOld: boolean; isOutdated: boolean; onSameText: number; isByFormerMember: boolean };

const listMarks = (school: School): (Mark & Place)[] =>
  school.state.highlights.map((mark) => {
    const [interval] = school.state.intervals;
    const versions = school.books.flatMap((book) => book.chapters).map(({ chapter }) => chapter.version_id);
    const cellOf = ({ anchors }: Highlight) => anchors[0]?.cell_id;
    return {
      ...mark,
      who: usernameOf(school, mark.membership_id),
      where: chapterName(school, mark.chapter_id),
      isOld: mark.updated_at < (interval?.start_date ?? ''),
      isOutdated: mark.anchors.some((anchor) => !versions.includes(anchor.chapter_version_id)),
      onSameText: school.state.highlights.filter((other) => cellOf(other) === cellOf(mark)).length,
      isByFormerMember: school.state.formerMembers.some((one) => one.id === mark.membership_id),
    };
  });

/** Highlights in the books. */
export const markStates: States = statesOf(listMarks, {
  'com nota': ({ comment }) => Boolean(comment),
  'só com etiquetas': ({ comment, hashtags }) => !comment && hashtags.length > 0,
  'compartilhada com a turma': ({ shared }) => shared,
  'três no mesmo parágrafo': ({ onSameText }) => onSameText >= 3,
  'em uma parte do parágrafo': ({ highlighted_part }) => highlighted_part !== null,
  'em um texto que mudou': ({ isOutdated }) => isOutdated,
  'de quem saiu da escola': ({ isByFormerMember }) => isByFormerMember,
  'compartilhada no ano passado': ({ isOld, shared }) => isOld && shared,
});
