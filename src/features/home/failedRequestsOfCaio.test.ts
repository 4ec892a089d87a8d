import { testFailedRequests } from './testing/testFailedRequests';

testFailedRequests('caio');
