import { outsideAddresses, services } from './settings';

export const { vantelIdApiUrl, platformUrl, cdnURL, vantelSusURL, reportContentUrl, phoneUploaderApiUrl } = services;
export const authenticationApiUrl = `${vantelIdApiUrl}/public`;
export const chapterCodesMappingURL = `${platformUrl}/chapter-codes`;
export const attachmentUploadEndpointForExtraContent = `${platformUrl}/extra-contents/attachments`;
export const attachmentUploadEndpointForPortfolio = `${platformUrl}/portfolio_posts/attachments`;
export const baseCollectionBundleURL = `${cdnURL}/collections`;
export const collectionChapterMappingsURL = `${cdnURL}/defaultCollectionChapterMappings.json`;
export const orderedCollectionIdsURL = `${cdnURL}/orderedCollectionIds.json`;

// Pages that open outside the app.
const { helpCentre } = outsideAddresses;
export const activationHelpURL = `${helpCentre}/activation`;
export const teachersHelpMeUrl = `${helpCentre}/teachers`;
export const coordinatorSyllabusIndexSupportLink = `${helpCentre}/school-management`;
export const basicHelpMeUrl = helpCentre;
export const studentChapterUpdatesUrl = `${helpCentre}/pt-BR/articles/3790855-estudantes-etapa-2-do-conteudo`;
export const teacherChapterUpdatesUrl = `${helpCentre}/pt-BR/articles/3783752-docentes-atualizacao-de-capitulos-do-ensino-fundamental`;
export const {
  termsOfServiceURL,
  privacyPolicyURL,
  privacyWarningURL,
  studentForgotPasswordURL,
  chapterExercisesHelpUrl,
  playStoreOrvanaAppUrl,
  appStoreOrvanaAppUrl,
  korvelURL,
  ludrelURL,
  provixLoginURL,
  webAppURL,
} = outsideAddresses;
