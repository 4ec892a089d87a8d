import { groupBy, orderBy, uniq } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import { doesExtraContentBelongToStudentGroup } from '@/model/materials/extraContentClasses';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { User } from '@/model/models/User';
import type { ChapterDescription } from '@/model/records/chapter';
import type { ExtraContentData } from '@/model/records/materials';
import type { Member } from '@/model/records/people';
import type { Syllabus } from '@/model/records/syllabus';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';

export interface ChapterOfPost {
  id: string;
  title: string;
  /** The place of the chapter in the plan, from 1; 0 if it is not planned. */
  number: number;
}

/** A material, or an announcement when it belongs to no chapter. */
export interface MaterialPost {
  kind: 'material';
  key: string;
  date: Date | undefined;
  extraContent: ExtraContentData;
  /** Absent in an announcement, or if `descriptionsById` lacks the chapter. */
  chapter: ChapterOfPost | undefined;
}

/** What teachers and coordinators have marked in one chapter. */
export interface HighlightsPost {
  kind: 'highlights';
  key: string;
  /** The date of the newest highlight. Absent until the school has dated that highlight. */
  date: Date | undefined;
  /** The newest first. */
  highlights: readonly ChapterHighlight[];
  authors: readonly Member[];
  chapter: ChapterOfPost;
}

export type FeedPost = MaterialPost | HighlightsPost;

interface Sources {
  user: Pick<User, 'isStudent' | 'membershipId'>;
  syllabus: Pick<Syllabus, 'id' | 'periods'>;
  studentGroup: { id: string; tagIds: readonly string[] };
  extraContents: readonly ExtraContentData[];
  /** Only highlights that their authors have shared. */
  highlights: readonly ChapterHighlight[];
  /** The teachers and coordinators who still belong to the school. */
  staffById: Readonly<Partial<Record<string, Member>>>;
  /** The chapters of the syllabus's book, when the device has it. */
  descriptionsById?: Readonly<Partial<Record<string, Pick<ChapterDescription, 'title'>>>>;
}

// Unchanged records give the same post object: of two hundred posts, only a changed one is drawn again.

const makeChapter = weakMapMemoize(
  (id: string, title: string, number: number): ChapterOfPost => ({ id, title, number }),
);

const makeMaterialPost = weakMapMemoize(
  (extraContent: ExtraContentData, chapter: ChapterOfPost | undefined): MaterialPost => ({
    kind: 'material',
    key: extraContent.id,
    date: extraContent.updatedAt ?? extraContent.createdAt,
    extraContent,
    chapter,
  }),
);

const makeHighlightsPost = weakMapMemoize(
  (
    chapter: ChapterOfPost,
    staffById: Sources['staffById'],
    membershipId: string,
    newest: ChapterHighlight,
    ...others: ChapterHighlight[]
  ): HighlightsPost => ({
    kind: 'highlights',
    key: newest.id,
    date: newest.updatedAt,
    highlights: [newest, ...others],
    authors: uniq([newest, ...others].map((one) => getAuthorId(one, membershipId))).flatMap(
      (id) => staffById[id] ?? [],
    ),
    chapter,
  }),
);

/** A highlight made on this device has no author until it comes back from the school. */
const getAuthorId = ({ authorId }: ChapterHighlight, membershipId: string) => authorId ?? membershipId;

/** Everything that was shared with a class in one subject, the newest first. */
export function getFeedPosts(sources: Sources): FeedPost[] {
  const { user, syllabus, studentGroup, extraContents, highlights, staffById, descriptionsById = {} } = sources;
  const findChapter = (id?: string | null) => {
    const description = id ? descriptionsById[id] : undefined;
    return id && description ? makeChapter(id, description.title, getSyllabusChapterNumber(syllabus, id)) : undefined;
  };

  const materials = extraContents
    .filter(
      (one) =>
        one.syllabusId === syllabus.id &&
        // The school sends students only what is for them.
        (user.isStudent() || doesExtraContentBelongToStudentGroup(one, studentGroup.id, studentGroup.tagIds)),
    )
    .map((one) => makeMaterialPost(one, findChapter(one.chapterId)));

  const byStaff = highlights.filter(
    (one) => !one.syncStatus.needsDelete && getAuthorId(one, user.membershipId) in staffById,
  );
  const byChapter = groupBy(
    orderBy(byStaff, [({ updatedAt }) => updatedAt?.getTime() ?? Infinity], ['desc']),
    ({ chapterId }) => chapterId,
  );
  const shared = Object.entries(byChapter).flatMap(([chapterId, [newest, ...others]]) => {
    const chapter = findChapter(chapterId);
    return newest && chapter ? makeHighlightsPost(chapter, staffById, user.membershipId, newest, ...others) : [];
  });
  // If a material and a highlight have the same date, the material comes first.
  return orderBy([...materials, ...shared], [getTime], ['desc']);
}

/** Without a date, a highlight comes first, since it was made just now. A material without a date comes last. */
const getTime = ({ date, kind }: Pick<FeedPost, 'date' | 'kind'>) =>
  date?.getTime() ?? (kind === 'highlights' ? Infinity : 0);
