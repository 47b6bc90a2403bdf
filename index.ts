import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { App } from '@/shell/frame/App';
import { startServices } from '@/shell/startup/startServices';

startServices();
registerRootComponent(App);
// Native code that opens the app by its own name finds it, too.
AppRegistry.registerComponent('halvane.corvalegolf', () => App);
