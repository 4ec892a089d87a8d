// The records as the services write them. Ids are always texts: long ones lose digits as numbers.

/** `YYYY-MM-DDTHH:mm:ss`, the school's wall clock. */
export type LocalDate = string;

/** ISO 8601 with "Z". */
export type Instant = string;
