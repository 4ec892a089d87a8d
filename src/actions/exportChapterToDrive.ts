import { platformUrl } from '@/common/addresses';
import { path, query } from '@/data/network/address';
import type { User } from '@/model/models/User';
import { ask, intoDrive } from './ask';

interface ChapterExport {
  chapterId: string;
  versionId: string;
  syllabusId: string;
  /** Whether exclusive exercises are printed, too. Never for students. */
  showExclusive: boolean;
}

/** Puts a chapter into the person's Drive for printing, and gives the address that it has there. */
export async function exportChapterToDrive(
  user: Pick<User, 'token'>,
  driveToken: string,
  { chapterId, versionId, syllabusId, showExclusive }: ChapterExport,
): Promise<string> {
  const place = path`/syllabi/${syllabusId}/chapters/${chapterId}/export`;
  const options = query({ version_id: versionId, show_exclusive: showExclusive });
  const address = await ask(user, platformUrl + place + options, intoDrive(driveToken));
  if (typeof address !== 'string' || !address) throw new Error('The exported chapter has no address');
  return address;
}
