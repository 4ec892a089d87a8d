import { folders } from '@/platform/files/files';
import { Platform } from '@/platform/Platform';

/**
 * An update on iOS moves the app's folder, and stored addresses of its files become wrong. Gives the present address of
 * such a file. Other addresses stay as they are.
 */
export function toPresentFolder(address: string): string {
  if (Platform.OS !== 'ios' || address.startsWith('http')) return address;
  const moved = [
    ['/Library/Caches/', folders.cache],
    ['/Documents/', folders.documents],
    ['/tmp/', folders.temporary],
  ] as const;
  for (const [name, folder] of moved) {
    const at = address.lastIndexOf(name);
    if (at > 0) return `${folder}/${address.slice(at + name.length)}`;
  }
  return address;
}

/** Corrects `answer` itself: it is fresh from storage, so nothing else uses it yet. */
export function fixLocalIOSImageURIs<Answer extends { photoURIs?: string[] | null }>(answer: Answer): Answer {
  answer.photoURIs = answer.photoURIs?.length ? answer.photoURIs.filter(Boolean).map(toPresentFolder) : [];
  return answer;
}
