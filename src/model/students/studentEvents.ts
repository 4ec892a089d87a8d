/**
 * Holds the names under which events of student panels, lists and exports go to Mixpanel, grouped
 * by feature. The strings are the identity of an event there: a changed one counts as a new event,
 * apart from the data collected before. The prefix does not always follow from the constant, as
 * the last two events of this first group lack 'BySyllabus'.
 */
export const STUDENT_PERFORMANCE_PANEL_EVENTS = {
  Opened: { Mixpanel: 'StudentPerformancePanelBySyllabus Opened' },
  PressedActivityTable: { Mixpanel: 'StudentPerformancePanelBySyllabus PressedActivityTable' },
  Refreshed: { Mixpanel: 'StudentPerformancePanelBySyllabus Refreshed' },
  Viewed: { Mixpanel: 'StudentPerformancePanelBySyllabus Viewed' },
  SortedActivityTable: { Mixpanel: 'StudentPerformancePanelBySyllabus SortedActivityTable' },
  DateIntervalChanged: { Mixpanel: 'StudentPerformancePanel DateIntervalChanged' },
  ToggleCollapsableView: { Mixpanel: 'StudentPerformancePanel ToggleCollapsableView' },
};

export const STUDENT_PERFORMANCE_PANEL_SPREADSHEET_EXPORT_EVENTS = {
  Success: { Mixpanel: 'StudentPerformancePanelSpreadsheetExport Success' },
  UnkownError: { Mixpanel: 'StudentPerformancePanelSpreadsheetExport UnkownError' },
};

/**
 * The request has an event apart from the outcome; the spreadsheet export above names outcomes
 * only.
 */
export const STUDENT_PERFORMANCE_PANEL_BULK_PDF_EXPORT_EVENTS = {
  Request: { Mixpanel: 'StudentPerformancePanelBulkPdfExport Request' },
  Success: { Mixpanel: 'StudentPerformancePanelBulkPdfExport Success' },
  UnkownError: { Mixpanel: 'StudentPerformancePanelBulkPdfExport UnkownError' },
};

export const SCHOOL_YEAR_STUDENT_INDEX_EVENTS = {
  Viewed: { Mixpanel: 'SchoolYearStudentIndex Viewed' },
};

export const CLASSROOM_FOLLOW_UP_EXPORT_EVENTS = {
  Request: { Mixpanel: 'ClassroomFollowUpExport Request' },
  Success: { Mixpanel: 'ClassroomFollowUpExport Success' },
  UnknownError: { Mixpanel: 'ClassroomFollowUpExport UnknownError' },
};
