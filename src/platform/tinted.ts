type Colour = { a: 0; k: number[] };

/** Paints every fill and stroke below a list of shapes. */
function paint(shapes: unknown, colour: Colour) {
  if (!Array.isArray(shapes)) return;
  for (const shape of shapes) {
    if (shape.ty === 'fl' || shape.ty === 'st') shape.c = colour;
    paint(shape.it, colour);
  }
}

/** A copy of an animation document with the layers of a given name in another colour (#rrggbb). */
export function tinted<Document extends { layers: unknown[]; assets?: unknown[] }>(
  document: Document,
  filters: readonly { keypath: string; color: string }[] = [],
): Document {
  const copy = structuredClone(document);
  const compositions = [copy, ...(copy.assets ?? [])] as { layers?: { nm?: string; shapes?: unknown }[] }[];
  for (const { keypath, color } of filters) {
    const parts = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16) / 255);
    for (const { layers = [] } of compositions)
      for (const layer of layers) if (layer.nm === keypath) paint(layer.shapes, { a: 0, k: [...parts, 1] });
  }
  return copy;
}
