/** The local school (`school/`) serves the page too, so its services answer at the page's own origin. */
export const schoolOrigin = process.env.EXPO_PUBLIC_SCHOOL_ORIGIN ?? window.location.origin;
