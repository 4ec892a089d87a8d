import { kinds, makePractisedChapter } from './practisedChapter';

/** The answers to an exercise, keyed by question id. A text answers the whole exercise, and has the key `whole`. */
type Given = Record<string, { choiceId?: string; textAnswer?: string; isFinal: boolean }>;
const whole = 'null';

const exercises = makePractisedChapter().orderedExercises();

/** The rules of practising, without a screen, a store or a school. */
export class PracticeModel {
  given: Given[] = exercises.map(() => ({}));
  solved = new Set<number>();
  /** The index of the card that shows its result, until the student turns to another card. */
  open = -1;
  sheet: string | null = null;

  constructor(public at: number) {}

  get ofCard(): Given {
    return this.given[this.at] ?? {};
  }
  private get chosen() {
    const questions = exercises[this.at]?.questions ?? [];
    return questions
      .filter(({ type }) => type === 'MultipleChoice')
      .map(({ questionId }) => this.ofCard[questionId]?.choiceId ?? null);
  }
  private get isRight() {
    return this.chosen.every((id) => id === 'b');
  }
  choose(questionId: string, choiceId: string) {
    if (this.ofCard[questionId]?.choiceId !== choiceId) this.ofCard[questionId] = { choiceId, isFinal: false };
  }
  write(textAnswer: string) {
    if (this.ofCard[whole]?.textAnswer !== textAnswer) this.ofCard[whole] = { textAnswer, isFinal: false };
  }
  private finish() {
    this.ofCard[Object.keys(this.ofCard)[0] ?? whole] ??= { isFinal: true };
    for (const answer of Object.values(this.ofCard)) answer.isFinal = true;
    this.open = this.at;
  }
  solve() {
    this.finish();
    this.solved.add(this.at);
    this.sheet = null;
  }
  confirm() {
    if (kinds[this.at]?.includes('Essay')) {
      if (this.ofCard[whole]?.textAnswer) this.solve();
      else this.sheet = 'Que tal responder aqui?';
    } else {
      this.finish();
      this.sheet = this.isRight ? 'Mandou bem!' : 'Foi por pouco!';
    }
  }
  again() {
    this.given[this.at] = {};
    this.solved.delete(this.at);
    this.sheet = null;
  }
  turnTo(at: number) {
    if (at !== this.at) this.open = -1;
    this.at = at;
  }

  /** What the screen has to show of the card in view. */
  tell() {
    const kind = kinds[this.at] ?? [];
    const isClosed = kind.every((one) => one === 'MultipleChoice');
    const isSolved = this.solved.has(this.at);
    const isFinished = isSolved || Object.values(this.ofCard).some(({ isFinal }) => isFinal);
    const isLocked = isFinished && this.open !== this.at;
    const essayButton = this.ofCard[whole]?.textAnswer ? 'RESPONDER' : 'CONFERIR RESPOSTA';
    const button = isClosed ? this.chosen.every(Boolean) && 'Responder' : kind.includes('Essay') && essayButton;
    return {
      position: `Questão 0${this.at + 1} `,
      chosen: isLocked || isSolved ? [] : this.chosen,
      canTryAgain: isFinished,
      lock: isLocked ? (!isClosed && 'neutral') || (this.isRight ? 'right' : 'wrong') : null,
      solutions: isSolved && !isLocked ? kind.length : 0,
      button: (!isLocked && !isSolved && button) || null,
      sheet: this.sheet,
    };
  }
}
