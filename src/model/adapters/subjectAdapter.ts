import type { SubjectData } from '@/model/records/syllabus';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { fields, label, mapOf, optional, orNull, text } from './readers';

export const subjectAdapter = {
  fromRemote(json: unknown): SubjectData {
    const read = fields(json);
    return {
      id: read('id', text),
      name: read('name', label),
      color: read('color', optional(text)) || defaultSubjectColors.color,
      secondaryColor: read('secondary_color', optional(text)),
      knowledgeArea: read('knowledge_area', optional(text)),
      imageBySchoolYearSegmentId: read('image_by_school_year_segment_id', optional(mapOf(text))),
      initialSegmentsOverrides: read('initial_segments_overrides', orNull(readColors)) ?? undefined,
      initialSegmentsBackground: read('initial_segments_background', optional(text)),
      initialSegmentsIcon: read('initial_segments_icon', optional(text)),
    };
  },
};

function readColors(json: unknown) {
  const read = fields(json);
  return { color: read('color', optional(text)), secondaryColor: read('secondary_color', optional(text)) };
}
