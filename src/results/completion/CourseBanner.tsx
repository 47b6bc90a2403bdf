import { Image } from 'expo-image';

/** The course's picture; nothing for a course without one. */
export function CourseBanner({ url, height }: { url?: string | null; height: number }) {
  return url ? <Image source={url} contentFit="contain" style={{ width: '100%', height }} /> : null;
}
