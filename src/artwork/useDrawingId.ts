import { useId } from 'react';

/**
 * An id for a clip path, unique to the drawing that asks: a browser keeps the ids of all drawings in one
 * document, and a clip path of a hidden drawing clips everything away.
 */
export function useDrawingId() {
  return `drawing${useId().replace(/\W/g, '')}`;
}
