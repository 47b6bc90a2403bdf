import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CommonErrorWarningView } from '@/shell/CommonErrorWarningView';
import { MaintenanceView } from '@/shell/frame/MaintenanceView';
import { RobotConsentWarningView } from '@/shell/startup/RobotConsentWarningView';
import { Splash } from '@/shell/startup/Splash';

const ignore = () => {};
const phone = (view: ReactNode) => () => <View style={styles.phone}>{view}</View>;

export const SplashScreen = phone(<Splash />);
export const Consent = phone(<RobotConsentWarningView onButtonPress={ignore} />);
export const Maintenance = phone(<MaintenanceView onSupport={ignore} onRetry={ignore} />);
export const Offline = phone(
  <CommonErrorWarningView
    title="Connection Problems?"
    mainText="We had trouble reaching our servers."
    buttonText="Retry"
    onButtonPress={ignore}
  />,
);
export const ForbiddenCountry = phone(
  <CommonErrorWarningView title="We're Sorry" mainText="Not in your country yet." forbiddenCountry />,
);

const styles = StyleSheet.create({ phone: { width: '100%', height: 780, marginBottom: 20 } });
