const { CodeGenerator } = require('expo/config-plugins');

/** Puts lines before the first line of a generated source file that `anchor` finds; with none it fails. */
module.exports = (file, tag, anchor, lines) => {
  const merge = { src: file.contents, newSrc: lines.join('\n'), tag, anchor, offset: 0, comment: '//' };
  file.contents = CodeGenerator.mergeContents(merge).contents;
};
