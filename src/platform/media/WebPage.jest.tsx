import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { WebPageProps } from './WebPage';

export const WebPage = ({ style }: WebPageProps): ReactNode => <View style={style} />;
