import { testFailedRequests } from './testing/testFailedRequests';

testFailedRequests('lia');
