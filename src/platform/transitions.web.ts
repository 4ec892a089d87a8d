export const transitionsReport = false;
