import type { Plugin } from 'vite';

/**
 * Matches the files of libraries that call `require` for optional dependencies. This app has all of
 * these dependencies.
 */
const requiring =
  /(bottom-tabs\/.*\/ScreenFallback|gesture-handler\/.*\/reanimatedWrapper|svg\/.*\/SvgTouchableMixin)\.js(\?|$)/;

/**
 * Turns the `require` calls of some libraries into imports. Unused parts of a required module can't
 * be removed: the first script would contain the whole of react-native-web, including its lists.
 */
export const importRequired: Plugin = {
  name: 'import-required',
  enforce: 'pre',
  transform(code, id) {
    if (!requiring.test(id)) return null;
    const imports: string[] = [];
    const changed = code.replace(/require\('([^']+)'\)/g, (_call, library: string) => {
      const name = `required${imports.length}`;
      imports.push(`import * as ${name} from '${library}';`);
      return name;
    });
    return `${imports.join('\n')}\n${changed}`;
  },
};
