import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { boot } from '@/platform/boot';
import { App } from '@/shell/frame/App';
import { startServices } from '@/shell/startup/startServices';

startServices();
boot().catch(() => {});
registerRootComponent(App);
// Native code that opens the app by its own name finds it, too.
AppRegistry.registerComponent('halvane.corvalegolf', () => App);
