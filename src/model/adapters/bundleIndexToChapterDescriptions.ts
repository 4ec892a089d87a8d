import { getDevicePixelRatio } from '@/common/styles/getDevicePixelRatio';
import type { BundleURIs } from '@/model/records/activity';
import type { ChapterDescription, ChapterHeaders, Classifications, ThematicUnit } from '@/model/records/chapter';
import { Platform } from '@/platform/Platform';
import {
  asSent,
  expected,
  fields,
  flag,
  label,
  listOf,
  mapOf,
  number,
  optional,
  orNull,
  text,
  texts,
  UnreadableRecordError,
} from './readers';

/** The chapters of a collection's index, with the picture and the bundle for the density of the device's screen. */
export function bundleIndexToChapterDescriptions(entries: unknown, pinnedIds?: ReadonlySet<string>) {
  const density = `${getDevicePixelRatio()}.0` as keyof BundleURIs;
  return listOf((json): ChapterDescription => {
    const read = fields(json);
    const id = read('id', text);
    const thumbnails = read('thumbnails', optional(asSent<BundleURIs>));
    return {
      id,
      versionId: read('version_id', expected(text)),
      bnccSkillIds: read('bncc_skill_ids', texts),
      classifications: read('classifications', optional(asSent<Classifications>)),
      collectionId: read('collection_id', expected(text)),
      description: read('description', optional(text)),
      headers: read('headers_cells', readHeaders),
      title: read('display_name', label),
      termsAndConcepts: read('terms_and_concepts', optional(listOf(text))),
      thumbnail: thumbnails?.[density] || thumbnails?.['1.0'],
      duration: read('duration', optional(number)),
      pinned: pinnedIds?.has(id) ?? false,
      published: read('published', flag),
      schoolYearSegmentId: read('school_year_segment_id', optional(text)),
      thematicUnit: read('thematic_unit', orNull(readThematicUnit)) ?? undefined,
      virtualBookUrl: read('virtual_book_url', optional(text)),
      suplementar: read('suplementar', optional(flag)),
      collectionCredits: read('collection_credits', optional(listOf(text))),
      _links: { bundle: { href: read('_links.bundles', (bundles) => readBundleAddress(bundles, density)) } },
    };
  })(entries);
}

function readHeaders(json: unknown): ChapterHeaders {
  const { card_title: cardTitle, ...headers } = asSent<ChapterHeaders>(json);
  return cardTitle ? { ...headers, cardTitle } : headers;
}

function readThematicUnit(json: unknown): ThematicUnit {
  const read = fields(json);
  return {
    id: read('id', text),
    name: read('display_name', label),
    parentId: read('parent_value_id', optional(text)),
  };
}

/** There must be an entry for each of the three screen densities, though its address may be empty. */
function readBundleAddress(json: unknown, density: keyof BundleURIs) {
  const hrefs = mapOf((bundle) => fields(bundle)('href', label))(json);
  if (!['1.0', '2.0', '3.0'].every((key) => key in hrefs))
    throw new UnreadableRecordError('not a bundle for each screen');
  const href = hrefs[density] || hrefs['1.0'] || '';
  return Platform.OS === 'web' ? href.replace(/\.zip$/, '.json') : href;
}
