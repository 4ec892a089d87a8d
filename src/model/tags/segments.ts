/**
 * Defines the ids of the four school segments, with their names and the split into initial and
 * final ones. The table of school years refers to these ids.
 */
export const childhoodSchoolSegmentId = '5fb3c3c48cf8cfbd0e2dd647';
export const elementarySchoolInitialSegmentId = '5faec1abf12dc4b3445297b8';
export const elementarySchoolSegmentId = '5bf5b4a74b155808a05cbee0';
export const highSchoolSegmentId = '5bf5b5244b15580925308c6a';
export const initialSegmentIds = [childhoodSchoolSegmentId, elementarySchoolInitialSegmentId];
export const finalSegmentIds = [elementarySchoolSegmentId, highSchoolSegmentId];
export const segmentIds = [...initialSegmentIds, ...finalSegmentIds];
export const segmentsNameById: Record<string, string> = {
  [childhoodSchoolSegmentId]: 'Educação Infantil',
  [elementarySchoolInitialSegmentId]: 'Ensino Fundamental Anos Iniciais',
  [elementarySchoolSegmentId]: 'Ensino Fundamental Anos Finais',
  [highSchoolSegmentId]: 'Ensino Médio',
};
/**
 * Both primary segments are "EF", so a short name can't be traced back to a single segment id.
 */
export const segmentShortName: Record<string, string> = {
  [childhoodSchoolSegmentId]: 'EI',
  [elementarySchoolInitialSegmentId]: 'EF',
  [elementarySchoolSegmentId]: 'EF',
  [highSchoolSegmentId]: 'EM',
};
