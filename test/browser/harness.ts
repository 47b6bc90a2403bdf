import { chromium, type Page } from 'playwright-core';
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { createInterface } from 'node:readline';
import type { SimulatedDevice } from '@/platform/simulatedDevice';

declare global {
  interface Window {
    simulatedDevice: SimulatedDevice;
  }
}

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

/** A stand-in process and a browser, for one test file; `open` gives a phone-sized page in a profile of its own. */
export async function startWorld() {
  const server = spawn(
    process.execPath,
    ['node_modules/.bin/tsx', 'standin/main.ts', '--port', '0'],
    { stdio: ['ignore', 'pipe', 'inherit'] },
  );
  const url = await readyAddress(server);
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH ?? '/usr/bin/chromium',
    args: ['--autoplay-policy=no-user-gesture-required'],
  });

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
    control,
    rule: (rule: Rule) => control('rules', rule),
    async open(path = '/', prepare?: (page: Page) => Promise<unknown>) {
      const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true });
      const page = await context.newPage();
      await prepare?.(page);
      await page.goto(url + path);
      return page;
    },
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
