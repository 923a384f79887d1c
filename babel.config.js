module.exports = {
  presets: ['module:@react-native/babel-preset'],
  plugins: ['babel-plugin-react-compiler'],
  env: { test: { plugins: [importInTests] } },
};

/** Jest runs no `import()`: a test reads the code of a page as any other code. */
function importInTests({ template }) {
  const load = template.expression('Promise.resolve().then(() => require(FILE))');
  return {
    visitor: {
      CallExpression(path) {
        if (path.get('callee').isImport()) {
          path.replaceWith(load({ FILE: path.node.arguments[0] }));
        }
      },
    },
  };
}
