import { testFailedRequests } from './testing/testFailedRequests';

testFailedRequests('rosa');
