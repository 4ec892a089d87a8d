export const schoolOrigin = 'http://school.test';
