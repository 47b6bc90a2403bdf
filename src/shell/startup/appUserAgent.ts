import { device } from '@/platform/device';

/** "<the web view's, without its first word>, <app id>/<build>, <os>". */
export async function appUserAgent() {
  const webAgent = await device.userAgent().catch(() => '');
  const app = `${device.appId}/${device.buildNumber}, ${device.os}`;
  return webAgent ? `${webAgent.slice(webAgent.indexOf(' ') + 1)}, ${app}` : app;
}
