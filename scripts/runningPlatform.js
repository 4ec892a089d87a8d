// The toolkit writes the bundle's own name in place of every `Platform.OS` and `Platform.select`. In the browser the
// page stands in for a phone, so there our `Platform` gets a name that the toolkit does not know.
const own = /(^@\/platform|^\.{1,2}(\/.*)?)\/Platform$/;

module.exports = () => ({
  name: 'running-platform',
  visitor: {
    Program(program, { file }) {
      if (file.opts.caller?.platform !== 'web') return;
      const binding = program.scope.getBinding('Platform');
      if (binding?.kind === 'module' && own.test(binding.path.parent.source.value)) {
        program.scope.rename('Platform', 'runningPlatform');
      }
    },
  },
});
