import { readFileSync } from 'node:fs';
import { basename } from 'node:path';
import ts from 'typescript';

// This React renews what `useEffectEvent` was given in plain function components only: within `memo` and `forwardRef`
// the closure of the first drawing stays for good.
const WRAPPERS = ['memo', 'forwardRef'];

/** The hooks that each of a file's functions calls, and which of these functions are wrapped. */
function readFunctions(text) {
  const calls = new Map();
  const wrapped = new Set();
  const visit = (node, owner) => {
    const isNamed = ts.isFunctionDeclaration(node) || (ts.isVariableDeclaration(node) && !owner);
    const within = isNamed && node.name && ts.isIdentifier(node.name) ? node.name.text : owner;
    if (isNamed && within && !calls.has(within)) calls.set(within, new Set());
    if (ts.isCallExpression(node)) {
      const name = node.expression.name?.text ?? node.expression.text;
      if (/^use[A-Z]/.test(name)) calls.get(within)?.add(name);
      const [inner] = node.arguments;
      if (WRAPPERS.includes(name)) wrapped.add(inner && ts.isIdentifier(inner) ? inner.text : within);
    }
    ts.forEachChild(node, (child) => visit(child, within));
  };
  visit(ts.createSourceFile('file.tsx', text, ts.ScriptTarget.Latest));
  return { calls, wrapped };
}

/** The components of these files, paths by name, that would go on with what was true when they first appeared. */
export function findStaleEvents(files) {
  const texts = [...files].map(([file, path]) => ({ file, text: readFileSync(path, 'utf8') }));
  const read = new Map();
  const faults = new Set();
  const queue = [{ hook: 'useEffectEvent', home: 'react', road: 'useEffectEvent' }];
  for (const { hook, home, road } of queue) {
    const importing = new RegExp(
      `\\b${hook}\\b[^;]*\\bfrom '([^']*/)?${basename(home).replace(/\.tsx?$/, '')}'`,
    );
    for (const { file, text } of texts) {
      if (file !== home && !importing.test(text)) continue;
      if (!read.has(file)) read.set(file, readFunctions(text));
      const { calls, wrapped } = read.get(file);
      for (const [caller, called] of calls) {
        if (!called.has(hook)) continue;
        if (wrapped.has(caller))
          faults.add(`src/${file}: ${caller} is in memo or forwardRef, where ${road} is never renewed`);
        const isKnown = queue.some((one) => one.hook === caller && one.home === file);
        if (/^use[A-Z]/.test(caller) && !isKnown)
          queue.push({ hook: caller, home: file, road: `${road} of ${caller}` });
      }
    }
  }
  return [...faults];
}
