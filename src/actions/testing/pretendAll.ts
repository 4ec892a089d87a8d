// For tests with `openLine` or a `TestDevice`. Imported first, before anything that would load the real modules.

jest.mock('@/common/getTick', () => jest.requireActual('./pretendTick'));
jest.mock('@/data/network/requestQueue', () => jest.requireActual('./pretendQueue'));
jest.mock('@/store/persistence/storages', () => jest.requireActual('./pretendStorages'));
