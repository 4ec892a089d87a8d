export const EXTRA_CONTENT_EVENTS = {
  SyllabusExtraContentOpened: 'SyllabusExtraContent Opened',
};

export const PORTFOLIO_POST_EVENTS = {
  CodeSent: { Success: 'PortfolioPost PhoneUploadSucceeded', Failed: 'PortfolioPost PhoneUploadFailed' },
  Created: { Success: 'PortfolioPost CreateSucceeded', Failed: 'PortfolioPost CreateFailed' },
  Deleted: { Mixpanel: 'PortfolioPost Delete' },
  Edited: { Success: 'PortfolioPost EditSucceeded', Failed: 'PortfolioPost EditFailed' },
  OverviewAccessed: { Mixpanel: 'PortfolioPost OverviewAccessed' },
  Started: {
    CreatedStarted: 'PortfolioPost CreateStarted',
    OpenPhotoUploadModal: 'PortfolioPost OpenPhotoUploadModal',
  },
  VisibilityChanged: { Mixpanel: 'PortfolioPost VisibilityChanged' },
};
