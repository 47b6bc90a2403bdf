import toDomProps from 'react-native-web/dist/modules/createDOMProps';

const classOf = (pointerEvents) => toDomProps('div', { pointerEvents }).className;

// The toolkit lets taps through to whatever inside says "auto"; a phone's view that takes none blocks all that it holds.
const sheet = document.createElement('style');
sheet.textContent = `html .${classOf('none')} * { pointer-events: none !important; }`;
document.head.append(sheet);

/** What a view becomes in the page. The bundler puts this in the place of the toolkit's own. */
export default function domProps(elementType, props, options) {
  const dom = toDomProps(elementType, props, options);
  // Only classes have rules for what a view holds, and a style that is made while drawing gets none.
  const pointerEvents = dom.style?.pointerEvents;
  return pointerEvents ? toDomProps(elementType, { ...props, pointerEvents }, options) : dom;
}
