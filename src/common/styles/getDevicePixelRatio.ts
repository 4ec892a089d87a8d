import { PixelRatio } from 'react-native';

/** 1, 2 or 3: pictures and bundles exist in these variants. */
export const getDevicePixelRatio = () => Math.min(Math.max(Math.floor(PixelRatio.get()), 1), 3);
