/*
 * Shows the platform's large spinner; a caller's props win, `size` included.
 */
import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';

export function MySpinner(props: ActivityIndicatorProps) {
  return <ActivityIndicator size="large" {...props} />;
}
