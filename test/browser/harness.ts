import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { createInterface } from 'node:readline';
import { chromium, type Page } from 'playwright-core';
import type { SimulatedDevice } from '@/platform/simulatedDevice';

declare global {
  interface Window {
    simulatedDevice: SimulatedDevice;
  }
}

export type Request = {
  method: string;
  path?: string;
  headers?: Record<string, string>;
  body?: Record<string, unknown>;
  status?: number;
};

type Rule = {
  id?: string;
  method: string;
  path: string;
  times?: number;
  delayMs?: number;
  status?: number;
  body?: unknown;
  abort?: boolean;
  hold?: boolean;
  keepEffect?: boolean;
};

/** The simulated player that most tests play as; any field of the stand-in's record may be changed first. */
export type TestUser = { id: string; username: string; userToken: string; email: string } & Record<
  string,
  unknown
>;

/** For `open`: the tab's device has signed this player in before. */
export const signedInAs = (user: TestUser) => (page: Page) =>
  page.addInitScript(({ userToken, ...stored }) => {
    if (localStorage.getItem('app\\golfer')) return;
    localStorage.setItem('app\\golfer', JSON.stringify(stored));
    localStorage.setItem('app\\userToken', userToken);
  }, user);

/** Set for walks that are taken with either phone. */
const isIPhone = process.env.TEST_PHONE === 'ios';

/** What iPhones lost, or left lying over the app, since dialogs opened or closed at the wrong time. */
export const lostDialogs: string[] = [];

/** For `open`: the tab plays an iPhone. */
export const asIPhone = (page: Page) =>
  page.addInitScript(() => {
    const key = 'simulated-device';
    const script = JSON.parse(sessionStorage.getItem(key) ?? '{}');
    sessionStorage.setItem(key, JSON.stringify({ ...script, facts: { ...script.facts, os: 'ios' } }));
  });

/** A stand-in process and a browser, for one test file; `open` gives a phone-sized page in a profile of its own. */
export async function startWorld() {
  // First: where it is missing, no stand-in must stay behind.
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH,
    args: ['--autoplay-policy=no-user-gesture-required'],
  });
  const server = spawn(
    process.execPath,
    [
      'node_modules/.bin/tsx',
      'standin/main.ts',
      '--port',
      '0',
      '--client',
      process.env.TEST_CLIENT ?? 'dist/web',
    ],
    { stdio: ['ignore', 'pipe', 'inherit'] },
  );
  const url = await readyAddress(server);

  async function control<T>(path: string, body?: unknown, method = body === undefined ? 'GET' : 'POST') {
    const response = await fetch(`${url}/_standin/${path}`, {
      method,
      headers: { 'Content-Type': 'application/json' },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    if (!response.ok) throw new Error(`${method} ${path}: ${response.status} ${await response.text()}`);
    const text = await response.text();
    return (text ? JSON.parse(text) : null) as T;
  }

  return {
    url,
    browser,
    control,
    async player(username = 'BirdieBea') {
      const { users } = await control<{ users: Record<string, TestUser> }>('state');
      const user = Object.values(users).find((one) => one.username === username);
      if (!user) throw new Error(`There is no player ${username}`);
      return user;
    },
    /** What clients asked for by this method and path, in order. */
    async requests(method: string, path: string) {
      const log = await control<Request[]>('log');
      return log.filter((one) => one.method === method && one.path?.split('?')[0] === path);
    },
    rule: (rule: Rule) => control('rules', rule),
    async open(path = '/', prepare?: (page: Page) => Promise<unknown>) {
      const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true });
      const page = await context.newPage();
      // iPhones take no links from their address.
      const isLinked = path.includes('?');
      if (isIPhone && !isLinked) await asIPhone(page);
      page.on('console', (message) => {
        if (message.text().startsWith('An iPhone')) lostDialogs.push(message.text());
      });
      await prepare?.(page);
      await page.goto(url + path);
      if (isIPhone && isLinked) {
        await page.waitForFunction(() => window.simulatedDevice?.calls('links.initialUrl').length > 0);
        await page.evaluate(() => window.simulatedDevice.set({ os: 'ios' }));
      }
      return page;
    },
    /** Pages that stay open go on talking to the stand-in. */
    closePages: () => Promise.all(browser.contexts().map((context) => context.close())),
    async stop() {
      await browser.close();
      server.kill('SIGTERM');
      if (server.exitCode === null) await once(server, 'exit');
    },
  };
}

async function readyAddress(server: ChildProcess) {
  if (!server.stdout) throw new Error('The stand-in has no output');
  for await (const line of createInterface({ input: server.stdout })) {
    const url = /^ready (\S+)$/.exec(line)?.[1];
    if (url) return url;
  }
  throw new Error('The stand-in ended before it was ready');
}
