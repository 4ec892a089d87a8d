// What a test on a line or a device of its own pretends: imported first, before anything that uses the real ones.

jest.mock('@/common/getTick', () => jest.requireActual('./pretendTick'));
jest.mock('@/data/network/requestQueue', () => jest.requireActual('./pretendQueue'));
jest.mock('@/store/persistence/storages', () => jest.requireActual('./pretendStorages'));
