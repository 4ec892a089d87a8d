import { testAnswers } from './testing/testAnswers';

testAnswers(1);
