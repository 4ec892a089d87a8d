import { schoolOrigin } from '@/platform/network/schoolOrigin';

// The bundler puts the values into the code, and finds only names that are written out: `process.env.NAME`.

/** Addresses of the services. No other may begin with `platformUrl`: the app would take it for the platform's. */
export const services = {
  vantelIdApiUrl: process.env.EXPO_PUBLIC_IDENTITY_URL ?? `${schoolOrigin}/identity`,
  platformUrl: process.env.EXPO_PUBLIC_PLATFORM_URL ?? `${schoolOrigin}/platform`,
  vantelSusURL: process.env.EXPO_PUBLIC_USER_DATA_URL ?? `${schoolOrigin}/user-data`,
  reportContentUrl: process.env.EXPO_PUBLIC_REPORT_CONTENT_URL ?? `${schoolOrigin}/reports`,
  cdnURL: process.env.EXPO_PUBLIC_CDN_URL ?? `${schoolOrigin}/cdn`,
  phoneUploaderApiUrl: process.env.EXPO_PUBLIC_PHONE_UPLOADER_URL ?? `${schoolOrigin}/phone-uploader`,
};

const helpCentre = process.env.EXPO_PUBLIC_HELP_CENTRE_URL ?? `${schoolOrigin}/help`;

/** Pages that open outside the app. */
export const outsideAddresses = {
  helpCentre,
  termsOfServiceURL: process.env.EXPO_PUBLIC_TERMS_OF_SERVICE_URL ?? `${helpCentre}/terms-of-service`,
  privacyPolicyURL: process.env.EXPO_PUBLIC_PRIVACY_POLICY_URL ?? `${helpCentre}/privacy-policy`,
  privacyWarningURL: process.env.EXPO_PUBLIC_PRIVACY_NOTICE_URL ?? `${helpCentre}/privacy-notice`,
  studentForgotPasswordURL: process.env.EXPO_PUBLIC_FORGOTTEN_PASSWORD_URL ?? `${helpCentre}/forgotten-password`,
  chapterExercisesHelpUrl: process.env.EXPO_PUBLIC_CHAPTER_EXERCISES_URL ?? `${helpCentre}/chapter-exercises`,
  playStoreOrvanaAppUrl:
    process.env.EXPO_PUBLIC_PLAY_STORE_URL ?? 'https://play.google.com/store/apps/details?id=app.tavrin.school',
  /** Only an address with the app's id in the App Store ("/id123") lets iPhones find out about newer versions. */
  appStoreOrvanaAppUrl: process.env.EXPO_PUBLIC_APP_STORE_URL ?? 'https://apps.apple.com/br/search?term=tavrin',
  korvelURL: process.env.EXPO_PUBLIC_LAB_URL ?? `${schoolOrigin}/lab`,
  ludrelURL: process.env.EXPO_PUBLIC_GAMES_URL ?? `${schoolOrigin}/games`,
  /** The web app. Some screens show this address. On phones, links to its chapters and homework open this app. */
  webAppURL: process.env.EXPO_PUBLIC_WEB_APP_URL ?? schoolOrigin,
  /** Where students sign in to the test-prep product. */
  provixLoginURL: process.env.EXPO_PUBLIC_TEST_PREP_LOGIN_URL ?? `${schoolOrigin}/test-prep/login`,
};

const googleClientId = process.env.EXPO_PUBLIC_GOOGLE_CLIENT_ID ?? '';
/** Without a Google client id, the school's own server stands in for Google. */
const googleStandIn = googleClientId ? null : `${schoolOrigin}/google`;

/** Keys of the outside services. An empty one switches its service off. */
export const outsideServices = {
  pushAppId: process.env.EXPO_PUBLIC_PUSH_APP_ID ?? '',
  analyticsToken: process.env.EXPO_PUBLIC_ANALYTICS_TOKEN ?? '',
  crashReportsAddress: process.env.EXPO_PUBLIC_CRASH_REPORTS_ADDRESS ?? '',
  customerMessaging: {
    app: process.env.EXPO_PUBLIC_MESSAGING_APP ?? '',
    android: process.env.EXPO_PUBLIC_MESSAGING_ANDROID_KEY ?? '',
    ios: process.env.EXPO_PUBLIC_MESSAGING_IOS_KEY ?? '',
  },
  google: {
    clientId: googleClientId,
    clientSecret: process.env.EXPO_PUBLIC_GOOGLE_CLIENT_SECRET ?? '',
    // Google itself accepts only schemes with a dot.
    redirectUri:
      process.env.EXPO_PUBLIC_GOOGLE_REDIRECT_URI ?? `${googleStandIn ? 'tavrin:/' : 'app.tavrin.school:'}/google-auth`,
    accountsURL: process.env.EXPO_PUBLIC_GOOGLE_ACCOUNTS_URL ?? googleStandIn ?? 'https://accounts.google.com',
    apiURL: process.env.EXPO_PUBLIC_GOOGLE_API_URL ?? googleStandIn ?? 'https://www.googleapis.com',
  },
};

/** Of several memberships, a sign-in opens the one in this organisation, if there is one. */
export const systemOrganizationId = process.env.EXPO_PUBLIC_SYSTEM_ORGANIZATION ?? '';

/** Organisations whose members see tools for administrators. That decides what is shown, never what is allowed. */
export const administratorOrganizationIds = (process.env.EXPO_PUBLIC_ADMIN_ORGANIZATIONS ?? '')
  .split(',')
  .filter(Boolean);
