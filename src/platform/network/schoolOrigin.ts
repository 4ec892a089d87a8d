/** Where the school's services answer when no address of their own is set. */
export const schoolOrigin = process.env.EXPO_PUBLIC_SCHOOL_ORIGIN ?? 'http://localhost:4000';
