import { registerRootComponent } from 'expo';
import { boot } from '@/platform/boot';

// Drawings need the canvas when their modules load, so the app is imported after it.
boot().then(async () => {
  const inGallery = process.env.EXPO_PUBLIC_STANDIN === '1' && location.pathname.startsWith('/gallery');
  const { App } = inGallery
    ? { App: (await import('./standin/gallery/Gallery')).Gallery }
    : await import('@/shell/App');
  registerRootComponent(App);
});
