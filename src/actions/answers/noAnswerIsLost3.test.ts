import { testAnswers } from './testing/testAnswers';

testAnswers(2);
