import { platformUrl } from '@/common/addresses';
import { getDevicePixelRatio } from '@/common/styles/getDevicePixelRatio';
import { path, query } from '@/data/network/address';
import { jsonXhr } from '@/data/network/xhr';
import { chapterAdapter } from '@/model/adapters/chapterAdapter';
import { fixRemoteChapter } from '@/model/chapters/fixRemoteChapter';
import type { Chapter } from '@/model/models/Chapter';
import type { User } from '@/model/models/User';

interface Preview {
  chapterId: string;
  /** The latest when absent. */
  versionId?: string;
  isDraft: boolean;
  pinned?: boolean;
}

/** The chapter as the school has it now, with pictures from the network. Nothing of it stays on the device. */
export async function loadChapterPreview(
  user: User,
  { chapterId, versionId, isDraft, pinned = false }: Preview,
): Promise<Chapter> {
  const version = versionId ? path`/versions/${versionId}` : '';
  const json = await jsonXhr(
    platformUrl +
      path`/preview/learning-objects/${chapterId}` +
      version +
      query({ dpr: getDevicePixelRatio(), mode: isDraft ? 'draft' : 'stable' }),
    {
      headers: {
        Accept: 'application/json',
        Authorization: user.token ?? '',
        'X-Vantel-LearningObject-Version': '2',
      },
    },
  );
  return chapterAdapter.fromRemote(fixRemoteChapter(json, pinned, isDraft));
}
