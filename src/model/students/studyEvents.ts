export const STUDY_GUIDE_REPORT_EVENTS = {
  Opened: 'StudyGuideReport Opened',
  PeriodChanged: 'StudyGuideReport PeriodChanged',
};

export const STUDY_PLAN_EVENTS = {
  Opened: 'StudyPlan Opened',
  Created: 'StudyPlan Created',
};

export const STUDY_PLAN_ACTIVITY_EVENTS = {
  Opened: 'StudyPlanActivity Opened',
  MarkedAsDone: 'StudyPlanActivity MarkedAsDone',
};
