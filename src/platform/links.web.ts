import type { Links } from './links';
import { simulated } from './simulatedDevice';

export const links: Links = {
  async open(url) {
    await simulated.call('links.open', url);
    // Mail and shop links would only make the browser complain that it knows no such app.
    if (/^https?:/.test(url)) globalThis.open?.(url, '_blank', 'noopener');
  },
  async initialUrl() {
    await simulated.call('links.initialUrl');
    if (simulated.launchUrl) return simulated.launchUrl;
    return globalThis.location?.search ? globalThis.location.href : null;
  },
  installReferrer: async () => null,
};
