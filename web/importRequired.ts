import type { Plugin } from 'vite';

/**
 * Matches library modules that `require` optional dependencies. In this app, all of these are
 * installed.
 */
const requiring =
  /(bottom-tabs\/.*\/ScreenFallback|gesture-handler\/.*\/reanimatedWrapper|svg\/.*\/SvgTouchableMixin)\.js(\?|$)/;

/**
 * Turns the `require` calls of these modules into imports. Unused parts of a required module can't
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
