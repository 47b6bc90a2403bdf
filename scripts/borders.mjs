/*
 * Checks the imports of the shipped sources in `src` and ends with status 1 if any rule is broken.
 * It reads each file as text, resolves what it imports, tests that against the layer table, and
 * keeps the imports that load at once as a graph. That graph is then searched for circles, first
 * between files and then between whole features. Faults gather in one list, so a single run prints
 * them together.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, sep } from 'node:path';
import { fileURLToPath } from 'node:url';
import { findStaleEvents } from './staleEvents.mjs';

// Who may import whom in `src`, besides its own folder. A feature may also use other features' entry files, which lie
// directly in their folders.
const BELOW = {
  platform: [],
  domain: ['platform'],
  services: ['platform', 'domain'],
  artwork: ['platform', 'domain'],
  ui: ['platform', 'domain', 'services', 'artwork'],
  realtime: ['platform', 'domain', 'services', 'artwork', 'ui'],
  shell: ['platform', 'domain', 'services', 'artwork', 'ui', 'realtime'],
};
/** These put the app together from its features. */
const COMPOSITION = ['shell/screens.ts', 'shell/modals.ts', 'shell/frame/App.tsx'];

const root = join(dirname(fileURLToPath(import.meta.url)), '..');
const src = join(root, 'src');
/**
 * The groups are keyword, `type`, the name of a static import and the name of an `import()`; the
 * loop below takes them by position. Only names in single quotes match.
 */
const IMPORT = /\b(import|export)(\s+type)?\b[^'";]*?(?:\bfrom\s*)?'([^'\n]+)'|\bimport\('([^'\n]+)'\)/g;

/**
 * Slashes are made the same on every system, because the rules split paths at "/".
 */
const files = readdirSync(src, { recursive: true })
  .map((path) => path.split(sep).join('/'))
  .filter((path) => /\.tsx?$/.test(path) && !/\.test\.tsx?$/.test(path));
const known = new Set(files);

/** The path in `src` of what a file imports; "../…" for what lies outside, nothing for a package. */
function target(file, name) {
  const inSrc = name.startsWith('@/') ? name.slice(2) : undefined;
  const path =
    inSrc ??
    (name.startsWith('.')
      ? relative(src, join(src, dirname(file), name))
          .split(sep)
          .join('/')
      : name.startsWith('@standin/') && `../${name.slice(1)}`);
  return path && (['.ts', '.tsx'].map((end) => path + end).find((one) => known.has(one)) ?? path);
}

function fault(file, to) {
  if (to.startsWith('../')) return 'shipped code imports nothing from outside src';
  const [from, folder] = [file.split('/')[0], to.split('/')[0]];
  if (from === folder || BELOW[from]?.includes(folder)) return undefined;
  // For a feature, `shop/a.ts` has two parts and is an entry file, while `shop/parts/b.ts` has
  // three and is private.
  const isEntry = folder in BELOW || to.split('/').length === 2;
  if (!(from in BELOW) || COMPOSITION.includes(file))
    return isEntry ? undefined : "another feature's subfolders are private: import one of its entry files";
  return `${from} may import only ${[...BELOW[from], 'packages'].join(', ')}`;
}

const faults = [];
const names = new Map();
const needs = new Map();
for (const file of files) {
  const name = file.replace(/\.tsx?$/, '').toLowerCase();
  // `ui/Card.tsx` and `ui/card.ts` both become `ui/card` here.
  if (names.has(name)) faults.push(`src/${file} and src/${names.get(name)} are one name on Macs`);
  names.set(name, file);
  const loaded = [];
  for (const [, , isType, named, later] of readFileSync(join(src, file), 'utf8').matchAll(IMPORT)) {
    const to = target(file, named ?? later);
    if (!to) continue;
    const wrong = fault(file, to);
    if (wrong) faults.push(`src/${file} imports ${to}: ${wrong}`);
    // What is loaded later, or only checked by the compiler, closes no circle.
    if (named && !isType) loaded.push(to);
  }
  needs.set(file, loaded);
}

function findCircles(graph, what) {
  const done = new Set();
  const visit = (one, path) => {
    // Coming back to a file on the current path closes a circle: a → b → a.
    if (path.includes(one)) {
      faults.push(`a circle of ${what}: ${[...path.slice(path.indexOf(one)), one].join(' → ')}`);
      return;
    }
    if (done.has(one)) return;
    for (const next of graph.get(one) ?? []) visit(next, [...path, one]);
    done.add(one);
  };
  for (const one of graph.keys()) visit(one, []);
}
findCircles(needs, 'imports');

const features = new Map();
for (const [file, loaded] of needs) {
  const [from] = file.split('/');
  if (from in BELOW || !file.includes('/')) continue;
  // The feature's own folder is left out, or it would form a circle with itself.
  const others = loaded.map((to) => to.split('/')[0]).filter((to) => to !== from && !(to in BELOW));
  features.set(from, new Set([...(features.get(from) ?? []), ...others]));
}
findCircles(features, 'features');
faults.push(...findStaleEvents(files.map((file) => [file, join(src, file)])));

if (faults.length) {
  console.error(faults.join('\n'));
  process.exit(1);
}
