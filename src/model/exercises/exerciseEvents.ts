export const EXERCISE_EVENTS = {
  Answered: 'Exercise Answered',
  OpenPhotoUploadModal: 'Exercise OpenPhotoUploadModal',
  PhoneUploadSucceeded: 'Exercise PhoneUploadSucceeded',
  SolutionHidden: 'ExerciseSolution Hidden',
  SolutionShown: 'ExerciseSolution Shown',
};

export const DRAWING_QUESTION_EVENTS = {
  AnswerStartedOnActivity: 'DrawingQuestion AnswerStartedOnActivity',
  AnswerStartedOnChapter: 'DrawingQuestion AnswerStartedOnChapter',
};

export const AUTHORIAL_EXERCISE_EVENTS = {
  CreationOpened: 'AuthorialExercise CreationOpened',
  EditingOriginalOpened: 'AuthorialExercise EditingOriginalOpened',
  EditingCopyOpened: 'AuthorialExercise EditingCopyOpened',
  Saved: 'AuthorialExercise Saved',
  Updated: 'AuthorialExercise Updated',
  SavingError: 'AuthorialExercise SavingError',
  Discarded: 'AuthorialExercise Discarded',
  CreationClosed: 'AuthorialExercise CreationClosed',
  ImageUploadFailed: 'AuthorialExercise ImageUploadFailed',
};
