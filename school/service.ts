import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { exercisesById, readBooks, readSkills } from './content/books';
import { nextEdition } from './content/chapterArchive';
import { createControl, type Fault } from './control';
import { google } from './google/google';
import { type Env, notFound, Refusal, refusalReply, reply, type School, signedIn } from './http';
import { activityLists, answering } from './routes/activities';
import { calendar } from './routes/calendar';
import { cdn } from './routes/cdn';
import { chapters } from './routes/chapters';
import { conversations } from './routes/conversations';
import { exercises } from './routes/exercises';
import { identity } from './routes/identity';
import { materials } from './routes/materials';
import { me } from './routes/me';
import { people } from './routes/people';
import { progress } from './routes/progress';
import { reports } from './routes/reports';
import { signup } from './routes/signup';
import { studyGuide } from './routes/studyGuide';
import { studying } from './routes/studying';
import { teaching } from './routes/teaching';
import { contentReports, userData } from './routes/userData';
import { featuresOf } from './rules/features';
import { createSampleState } from './state/sampleState';
import { readState, writeState } from './state/state';

/** The first route that fits a path answers, so their order matters: "…/attachments" comes before "…/:id". */
const platformRoutes = [
  me,
  people,
  calendar,
  chapters,
  exercises,
  progress,
  studying,
  activityLists,
  answering,
  teaching,
  reports,
  materials,
  conversations,
  studyGuide,
];

type Options = {
  /** Keeps what people did from run to run. Without it every run starts from the same sample school. */
  stateFile?: string;
  now?: () => Date;
};

/** Paths that the school answers; all others belong to the page. */
const paths = /^\/(identity|platform|user-data|reports|cdn|control|google)\//;

/** The local school: all services of the app behind one `fetch`, with a path for each. */
export const createSchool = ({ stateFile, now = () => new Date() }: Options = {}) => {
  const books = readBooks();
  const sample = createSampleState(now(), books);
  const school: School = {
    // The file of an older version lacks some of what the school keeps now.
    state: { ...sample.state, ...readState(stateFile) },
    books,
    skills: readSkills(),
    exercises: exercisesById(books),
    now,
  };
  const control = createControl((chapterId, correct) => {
    for (const book of books) {
      book.chapters = book.chapters.map((one) => (one.chapter.id === chapterId ? nextEdition(one, correct) : one));
    }
    school.exercises = exercisesById(books);
  });

  const platform = new Hono<Env>();
  platform.get('/app-version', (c) => reply(c, { mandatory_version: '1.0.0' }));
  platform.use(signedIn(school));
  platform.get('/features', (c) => {
    const { membership } = c.get('caller');
    return reply(c, { [membership.id]: featuresOf(school, membership) });
  });
  for (const routes of platformRoutes) platform.route('/', routes(school));

  const app = new Hono();
  // The page of `expo start --web` comes from another address.
  app.use(cors({ exposeHeaders: ['*'] }));
  app.route('/identity', signup(school));
  app.route('/identity', identity(school));
  app.route('/platform', platform);
  app.route('/user-data', userData(school));
  app.route('/reports', contentReports(school));
  app.route('/cdn', cdn(school));
  app.route('/google', google());
  app.notFound(() => refusalReply(notFound()));
  app.onError((error) => {
    if (error instanceof Refusal) return refusalReply(error);
    console.error(error);
    return new Response(JSON.stringify({ error: 'school_failed' }), {
      status: 500,
      headers: { 'Content-Type': 'application/json' },
    });
  });

  const answer = async (request: Request): Promise<Response> => {
    const response = await app.fetch(request);
    // One address changes an activity although it is a GET.
    const mayWrite = request.method !== 'GET' || request.url.endsWith('/prematurely-end');
    if (stateFile && mayWrite) writeState(stateFile, school.state);
    return response;
  };

  // Browser journeys reach `control` by HTTP; screen tests call it.
  const controlApp = new Hono()
    .post('/control/faults', async (c) => {
      control.fault((await c.req.json()) as Fault);
      return c.json({});
    })
    .delete('/control/faults', (c) => {
      control.clear();
      return c.json({});
    })
    .post('/control/editions/:chapter', (c) => {
      control.publishAgain(c.req.param('chapter'));
      return c.json({});
    })
    .get('/control/requests', (c) => c.json(control.received(c.req.query('path'))));

  const fetch = async (request: Request): Promise<Response> =>
    new URL(request.url).pathname.startsWith('/control/') ? controlApp.fetch(request) : control.pass(request, answer);

  return {
    fetch,
    paths,
    control,
    accounts: sample.accounts,
    examples: sample.examples,
    codes: sample.codes,
    state: school.state,
  };
};
