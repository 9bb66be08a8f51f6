import type { Plugin } from 'vite';

/** Modules of libraries that `require` what may be missing. Here it is not. */
const requiring =
  /(bottom-tabs\/.*\/ScreenFallback|gesture-handler\/.*\/reanimatedWrapper|svg\/.*\/SvgTouchableMixin)\.js(\?|$)/;

/**
 * What is required can't be shaken: the whole UI toolkit, lists and all, would stand in the first
 * script. So these few requires become imports.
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
