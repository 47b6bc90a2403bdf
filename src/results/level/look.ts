/** Gold, on every badge of this page. */
export const levelColors = { topColor: '#ffe850', bottomColor: '#ffb000' };

export const roozleFace: number = require('../../assets/roozleFace.png');
