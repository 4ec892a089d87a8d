/** Whether the navigator tells when a change of screen has ended. */
export const transitionsReport = true;
