/** Babel plugin for jest, whose modules cannot be fetched on demand: `import(x)` becomes a promise of `require(x)`. */
module.exports = ({ template }) => ({
  visitor: {
    Import({ parentPath: call }) {
      call.replaceWith(
        template.expression.ast`Promise.resolve().then(() => require(${call.node.arguments[0]}))`,
      );
    },
  },
});
