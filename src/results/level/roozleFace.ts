/**
 * The bundler turns this `require` into a numeric asset id, which `Image` takes as its source.
 */
export const roozleFace: number = require('../../assets/roozleFace.png');
