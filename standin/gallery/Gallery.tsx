/// <reference types="expo/types/metro-require" />
import { NavigationContainer } from '@react-navigation/native';
import { loadAsync } from 'expo-font';
import { type ComponentType, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { KeyboardProvider } from 'react-native-keyboard-controller';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { MyColors } from '@/domain/Theme';
import { ModalStack } from '@/shell/modals/ModalStack';
import { SkiaFontManager } from '@/ui/canvasFonts';
import { DialogHost } from '@/ui/DialogHost';
import { fonts } from '@/ui/fonts';
import { ToastHost } from '@/ui/ToastHost';

// Every file in `sections` is a page, /gallery/<file>, that shows the components it exports.
const sections = require.context('./sections', false, /\.tsx$/);
/**
 * The context's keys look like './Artwork.tsx'. Cutting two characters in front and four behind
 * leaves 'Artwork', which serves as page name, link text and last part of the address.
 */
const names = sections.keys().map((file) => file.slice('./'.length, -'.tsx'.length));

/**
 * '/gallery/Artwork' splits into '', 'gallery' and 'Artwork', so index 2 is the page. A bare
 * '/gallery' gives '', which matches no section and therefore shows the contents.
 */
const nameInAddress = () => decodeURIComponent(location.pathname.split('/')[2] ?? '');

export function Gallery() {
  const [areFontsLoaded, setAreFontsLoaded] = useState(false);
  // The function itself is passed, so React calls it once for the first render and the address
  // decides the starting page.
  const [name, setName] = useState(nameInAddress);

  useEffect(() => {
    // Both loaders must finish before anything is drawn, because the sections use these fonts both
    // in plain text and on canvases.
    Promise.all([loadAsync(fonts), SkiaFontManager.load(fonts)]).then(() => setAreFontsLoaded(true));
    const follow = () => setName(nameInAddress());
    // The browser fires popstate for Back and Forward, but not for pushState. That is why open
    // below has to set the name itself, while this listener covers the other direction.
    window.addEventListener('popstate', follow);
    return () => window.removeEventListener('popstate', follow);
  }, []);

  const open = (next: string) => {
    history.pushState(null, '', `/gallery/${next}`);
    setName(next);
  };

  // This return has to stay below all the hooks, since React needs them called in the same order
  // on every render.
  if (!areFontsLoaded) return null;
  // The modal, toast and dialog hosts are siblings of the page, so they stay mounted while the
  // visitor moves between sections. An unknown name falls back to the contents instead of failing.
  return (
    <SafeAreaProvider>
      <NavigationContainer documentTitle={{ enabled: false }}>
        <KeyboardProvider>
          <GestureHandlerRootView style={styles.page}>
            {names.includes(name) ? (
              <Section key={name} name={name} onClose={() => open('')} />
            ) : (
              <Contents onOpen={open} />
            )}
            <ModalStack />
            <ToastHost />
            <DialogHost />
          </GestureHandlerRootView>
        </KeyboardProvider>
      </NavigationContainer>
    </SafeAreaProvider>
  );
}

function Contents({ onOpen }: { onOpen: (name: string) => void }) {
  return (
    <ScrollView contentContainerStyle={styles.content}>
      {names.map((name) => (
        <Text key={name} accessibilityRole="link" style={styles.link} onPress={() => onOpen(name)}>
          {name}
        </Text>
      ))}
    </ScrollView>
  );
}

/**
 * Renders every export of one section file as a component, with the export's name as its heading.
 * Section files must therefore export nothing but components that work without props.
 */
function Section({ name, onClose }: { name: string; onClose: () => void }) {
  // The module is looked up once per mount. This cannot go stale, because Gallery keys Section by
  // name and so mounts a fresh one for each page.
  const [widgets] = useState(() => Object.entries<ComponentType>(sections(`./${name}.tsx`)));
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <Text accessibilityRole="link" style={styles.back} onPress={onClose}>
        ‹ Gallery
      </Text>
      {widgets.map(([title, Widget]) => (
        <View key={title}>
          <Text style={styles.title}>{title}</Text>
          <Widget />
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: MyColors.skyBlue },
  content: { padding: 12, gap: 16 },
  link: {
    padding: 12,
    borderRadius: 10,
    fontSize: 18,
    color: MyColors.white,
    backgroundColor: MyColors.darkBlue,
  },
  back: { fontSize: 14, color: MyColors.darkBlue },
  title: { marginBottom: 8, fontSize: 20, fontWeight: 'bold', color: MyColors.darkBlue },
});
