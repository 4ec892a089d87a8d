import { folders } from '@/platform/files/files';
import { Platform } from '@/platform/Platform';

/**
 * An update on iOS moves the app's folder. An address of a file in the earlier one becomes that of the same file in
 * the present one; others stay.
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

/** Corrects the answer itself, which is fresh from storage. */
export function fixLocalIOSImageURIs<Answer extends { photoURIs?: string[] | null }>(answer: Answer): Answer {
  answer.photoURIs = answer.photoURIs?.length ? answer.photoURIs.filter(Boolean).map(toPresentFolder) : [];
  return answer;
}
