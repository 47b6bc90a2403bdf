import { createReadStream } from 'node:fs';
import { stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, resolve, sep } from 'node:path';
import { pipeline } from 'node:stream';

const MIME_TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.mjs': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.wasm': 'application/wasm',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.gif': 'image/gif',
  '.webp': 'image/webp',
  '.svg': 'image/svg+xml',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.otf': 'font/otf',
  '.woff': 'font/woff',
  '.woff2': 'font/woff2',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
  '.m4a': 'audio/mp4',
  '.mp4': 'video/mp4',
  '.txt': 'text/plain; charset=utf-8',
};

async function findFile(root: string, path: string) {
  let name: string;
  try {
    name = decodeURIComponent(path);
  } catch {
    return;
  }
  const file = resolve(join(root, name));
  if (name.includes('\0') || (file !== root && !file.startsWith(root + sep))) return;
  const found = await stat(file).catch(() => undefined);
  return found?.isFile() ? { file, size: found.size, changed: found.mtimeMs } : undefined;
}

/**
 * Answers with a file of the browser client, or with its page for an address inside the app.
 * Resolves to false when neither fits.
 */
export async function serveStatic(
  root: string,
  request: IncomingMessage,
  response: ServerResponse,
  path: string,
) {
  if (request.method !== 'GET' && request.method !== 'HEAD') return false;
  const isPage = path === '/' || (!extname(path) && (request.headers.accept ?? '').includes('text/html'));
  const found = (await findFile(root, path)) ?? (isPage ? await findFile(root, '/index.html') : undefined);
  if (!found) return false;

  const etag = `"${found.size.toString(36)}-${Math.round(found.changed).toString(36)}"`;
  // The bundler puts a hash into these names. Nothing is compressed: over loopback that only costs time.
  const hashed = path.startsWith('/_expo/static/') || /[.-][0-9a-f]{32}\.\w+$/.test(path);
  response.setHeader('Cache-Control', hashed ? 'public, max-age=31536000, immutable' : 'no-cache');
  response.setHeader('ETag', etag);
  if (request.headers['if-none-match'] === etag) {
    response.writeHead(304).end();
    return true;
  }

  response.setHeader(
    'Content-Type',
    MIME_TYPES[extname(found.file).toLowerCase()] ?? 'application/octet-stream',
  );
  response.setHeader('Accept-Ranges', 'bytes');
  const range = /^bytes=(\d*)-(\d*)$/.exec(request.headers.range ?? '');
  let start = 0;
  let end = found.size - 1;
  if (range && (range[1] || range[2])) {
    start = range[1] ? Number(range[1]) : Math.max(0, found.size - Number(range[2]));
    end = range[1] && range[2] ? Math.min(end, Number(range[2])) : end;
    if (start > end) {
      response.writeHead(416, { 'Content-Range': `bytes */${found.size}` }).end();
      return true;
    }
    response.statusCode = 206;
    response.setHeader('Content-Range', `bytes ${start}-${end}/${found.size}`);
  }
  response.setHeader('Content-Length', Math.max(0, end - start + 1));
  if (request.method === 'HEAD' || found.size === 0) response.end();
  else pipeline(createReadStream(found.file, { start, end }), response, () => {});
  return true;
}
