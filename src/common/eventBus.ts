import type { ScreenNavigator } from '@/kit/navigation';
import { createListeners, type Stop } from '@/platform/listeners';

type Empty = Record<string, never>;
type AnswerKind = 'multiple choice' | 'essay' | 'drawing';

export type ActivityExerciseAnswerEvent = {
  exerciseId: string;
  /** Null when the answer covers the whole exercise. */
  questionId: string | null;
  choiceId?: string | null;
  textAnswer: string | null;
  answerKind: AnswerKind;
};

export type ExerciseAnswerEvent = ActivityExerciseAnswerEvent & { isCompound: boolean; accessedFrom?: string };

export type CollapsableContentEvent = { toggleStatus: { closing: boolean; opening: boolean }; boxName: string };

/** `grade` is null when it was cleared. */
type AnswerFeedbackEvent = { studentId: string; exerciseId: string; questionId: string; grade: number | null };

export type Events = {
  'activity.triedToDeliver': Empty;
  'answer.activityExercise': ActivityExerciseAnswerEvent;
  'answer.exercise': ExerciseAnswerEvent;
  /** The home has loaded: the links that waited for it open over it now. */
  'app.load': { navigator: ScreenNavigator };
  'collapsable.content': CollapsableContentEvent;
  'collapsibleHeader.expandAllOnTargetGroup': { targetGroupName: string };
  'commentSaved.answerFeedback': AnswerFeedbackEvent;
  'expanded.image': { expanded: boolean; uri: string };
  'gradeSelected.answerFeedback': AnswerFeedbackEvent;
  'lecture.view': { origin: string };
  /** A link is about to open screens over the present ones. Open dialogs close, since they would lie above them. */
  'link.opensOver': Empty;
  /** The services refuse this token. Whoever is still signed in with it reads on the home that the session is over. */
  'logout.forced': { token: string };
  'save.image': Empty;
  'storage.quota.depleted': {
    /** In MB. */
    availableStorageSpace: number;
    context: 'Downloading Chapter' | 'Writing Collections to Cache' | 'Writing Redux State to Cache';
  };

  // The contents of the web app's chapters send these. Nothing in this app does, though some screens listen for them.
  'authorial.exercise': { editability?: unknown };
  'bonusExescises.open': undefined;
  'drawingQuestion.startAnswer': { actionLabelForLogs: string; exerciseId: string; questionId: string };
  'extraActivity.open': string;
  'scrollToStableRef.scrollTriggered': Empty;
  'teacherExclusiveKahootCell.click': { kahootTitle: string; kahootUrl: string };
  'teacherTip.open': unknown;
};

export type EventName = keyof Events;
/** What is done when events are heard. */
export type Hearing = { readonly [Name in EventName]?: (payload: Events[Name]) => void };

const listeners = createListeners<[name: EventName, payload: unknown]>();

/** Joins parts of the app that don't call each other. Listeners run in the order of their subscription. */
export const eventBus = {
  emit<Name extends EventName>(name: Name, payload: Events[Name]) {
    listeners.tell(name, payload);
  },
  subscribe<Name extends EventName>(name: Name, run: (payload: Events[Name]) => void): Stop {
    return listeners.add((heard, payload) => {
      if (heard === name) run(payload as Events[Name]);
    });
  },
  /** Hears several events, until one `Stop` ends them all. */
  subscribeAll(hearing: Hearing): Stop {
    return listeners.add((heard, payload) => hearing[heard]?.(payload as never));
  },
  /** Hears the next event only. */
  once<Name extends EventName>(name: Name, run: (payload: Events[Name]) => void): Stop {
    const stop = eventBus.subscribe(name, (payload) => {
      stop();
      run(payload);
    });
    return stop;
  },
};
