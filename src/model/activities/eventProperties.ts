import type { Syllabus } from '@/model/records/syllabus';

/** The keys are the same for product analytics and customer messaging. */
export function getSyllabusEventProperties({ id, title }: Pick<Syllabus, 'id' | 'title'>) {
  const properties = { 'Syllabus ID': id, Syllabus: title };
  return { intercomEventProperties: properties, mixpanelEventProperties: properties };
}
