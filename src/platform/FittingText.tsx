export { Text as FittingText } from 'react-native';
