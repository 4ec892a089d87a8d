import { Dimensions } from 'react-native';
import { device, moved } from '@/platform/pretend/pretend';
import type { Stop } from './listeners';

export const getTop = (): number | null =>
  device.keyboardHeight > 0 ? Dimensions.get('window').height - device.keyboardHeight : null;

export const onChange = (run: () => void): Stop => moved.keyboard.add(run);
