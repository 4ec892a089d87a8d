import { formFields } from '@/platform/network/http';

/** The first text under that name; empty when there is none. */
export function getFormDataValue(form: FormData, fieldName: string): string {
  const value = formFields(form).find(([name]) => name === fieldName)?.[1];
  return typeof value === 'string' ? value : '';
}
