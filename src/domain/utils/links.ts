import { links } from '@/platform/links';
import { ZbqLogger } from '../ZbqLogger';
import { encodeURIString } from './text';

const log = new ZbqLogger('links');
const RULE = '-'.repeat(28);

/** Opens a page, a mail or another app, and answers whether something could. */
export async function openLink(url: string) {
  try {
    await links.open(url);
    return true;
  } catch {
    // The error would hold the whole address, and a support mail's tells about the player.
    log.error('nothing opened a link of the kind', url.split(':', 1)[0]);
    return false;
  }
}

/** Begins a mail to the support, with the details that it needs below a header. */
export function contactSupportEmail(subject = '', body = '', mailLink = '', header = '') {
  const details = `\n\n${header}\n${RULE}${body}\n${new Date().toISOString()}\n${RULE}\n\n`;
  const text = body && details;
  void openLink(`${mailLink}?subject=${encodeURIString(subject)}&body=${encodeURIString(text)}`);
}
