import type { Chapter } from '@/model/models/Chapter';

/** The version that a bundle's address names, such as "2021-03-04T12-30-00". */
export function versionFromBundleHref(href: string) {
  return /\/.*(\d{4}-\d\d-\d\dT\d\d-\d\d-\d\d)_.*\.(?:json|zip)$/s.exec(href)?.[1];
}

export function versionFromChapter({ updatedAt }: Pick<Chapter, 'updatedAt'>) {
  return updatedAt?.replace(/\.\d+Z$/, '').replaceAll(':', '-');
}
