import { registerRootComponent } from 'expo';
import { boot } from '@/platform/boot';

// Drawings need the canvas when their modules load, so the app is imported after it.
boot().then(async () => {
  if (process.env.EXPO_PUBLIC_STANDIN === '1' && location.pathname.startsWith('/gallery')) {
    registerRootComponent((await import('./standin/gallery/Gallery')).Gallery);
    return;
  }
  const [{ App }, { startServices }] = await Promise.all([
    import('@/shell/frame/App'),
    import('@/shell/startup/startServices'),
  ]);
  startServices();
  registerRootComponent(App);
});
