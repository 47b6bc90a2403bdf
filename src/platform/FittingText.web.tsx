import { useCallback, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';

const DEFAULT_FONT_SIZE = 14;
const SMALLEST = 0.3;

/** The toolkit's text ignores `adjustsFontSizeToFit` in the browser; this one shrinks until its lines shrink. */
export function FittingText({ adjustsFontSizeToFit, minimumFontScale, ...textProps }: TextProps) {
  return adjustsFontSizeToFit ? (
    <ShrinkingText {...textProps} minimumFontScale={minimumFontScale} />
  ) : (
    <Text {...textProps} />
  );
}

function ShrinkingText({ minimumFontScale = SMALLEST, numberOfLines, ...textProps }: TextProps) {
  const host = useRef<HTMLElement>(null);
  const settled = useRef('');
  const fontSize = StyleSheet.flatten(textProps.style)?.fontSize ?? DEFAULT_FONT_SIZE;

  const shrink = useCallback(() => {
    const text = host.current;
    if (!text?.clientWidth) return;
    // Measuring is slow, and most drawing changes nothing here.
    const state = () => `${text.clientWidth} ${text.outerHTML}`;
    if (state() === settled.current) return;
    // Whole pixels hide the last fraction of an overflow, which is enough for an ellipsis.
    const line = document.createRange();
    line.selectNodeContents(text);
    // As a share, since an opening dialog draws both scaled.
    const look = getComputedStyle(text);
    const padding = parseFloat(look.paddingLeft) + parseFloat(look.paddingRight);
    const overflows = () =>
      text.scrollWidth > text.clientWidth ||
      line.getBoundingClientRect().width >
        text.getBoundingClientRect().width * (1 - padding / parseFloat(look.width)) + 0.01 ||
      (numberOfLines !== 1 && text.scrollHeight > text.clientHeight + 2);
    let scale = 1;
    text.style.fontSize = `${fontSize}px`;
    while (scale > minimumFontScale && overflows()) {
      scale -= 0.05;
      text.style.fontSize = `${fontSize * scale}px`;
    }
    settled.current = state();
  }, [fontSize, minimumFontScale, numberOfLines]);

  useLayoutEffect(shrink);
  useLayoutEffect(() => {
    // Tests run without a layout.
    if (!host.current || typeof ResizeObserver === 'undefined') return;
    // Only the width of the room matters: the height follows from the size chosen here.
    let width = 0;
    const observer = new ResizeObserver(([entry]) => {
      if (!entry || Math.abs(entry.contentRect.width - width) < 1) return;
      width = entry.contentRect.width;
      shrink();
    });
    observer.observe(host.current);
    // A text within may change by itself, as a count does.
    const changes = new MutationObserver(shrink);
    changes.observe(host.current, { characterData: true, childList: true, subtree: true });
    const measureAgain = () => {
      settled.current = '';
      shrink();
    };
    document.fonts.addEventListener('loadingdone', measureAgain);
    return () => {
      observer.disconnect();
      changes.disconnect();
      document.fonts.removeEventListener('loadingdone', measureAgain);
    };
  }, [shrink]);

  // In the browser the text's handle is its element.
  return <Text {...textProps} numberOfLines={numberOfLines} ref={host as never} />;
}
