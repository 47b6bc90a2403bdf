"""Cuts Noto Sans CJK Bold to the characters in common use, so that one file serves all three languages.

Needs the Debian packages fonts-noto-cjk and python3-fonttools:  /usr/bin/python3 tools/fonts/buildCjk.py
"""
from pathlib import Path

from fontTools import subset

SOURCE = '/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc'
TARGET = Path(__file__).parents[2] / 'src/assets/fonts/cjk/NotoSansCJK-Bold.otf'


def charset(encoding, lead_bytes):
    """All characters that a national two-byte character set holds under the given lead bytes."""
    pairs = (bytes([lead, trail]) for lead in lead_bytes for trail in range(0x40, 0xFF))
    texts = (pair.decode(encoding, 'ignore') for pair in pairs)
    return {ord(text) for text in texts if len(text) == 1}


characters = set(range(0x20, 0x2E80))  # Latin, Greek, Cyrillic, signs and punctuation, as far as the font goes
characters |= set(range(0x3000, 0x3400)) | set(range(0xFF00, 0xFFF0))  # kana, full-width forms
characters |= set(range(0xAC00, 0xD7A4))  # every Hangul syllable: names use rare ones
characters |= charset('euc_jp', range(0xA1, 0xF5))
characters |= charset('gb2312', range(0xA1, 0xF8))
characters |= charset('big5', range(0xA1, 0xC7))  # the frequent half of traditional Chinese

options = subset.Options()
options.font_number = 0
options.layout_features = ['ccmp', 'kern', 'liga', 'mark', 'mkmk']
options.hinting = False
options.drop_tables += ['BASE', 'VORG', 'vhea', 'vmtx', 'DSIG']
font = subset.load_font(SOURCE, options)
cut = subset.Subsetter(options)
cut.populate(unicodes=characters)
cut.subset(font)
TARGET.parent.mkdir(parents=True, exist_ok=True)
subset.save_font(font, str(TARGET), options)
print(f'{len(font.getBestCmap())} characters, {TARGET.stat().st_size / 1e6:.1f} MB')
