import { readdirSync } from 'node:fs'
import baseline from 'eslint-plugin-baseline-js'
import imports, { createNodeResolver } from 'eslint-plugin-import-x'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

const areas = readdirSync('app', { withFileTypes: true })
  .filter(entry => entry.isDirectory() && entry.name !== 'shell')
  .map(entry => entry.name)

/** Imports point one way: host, ui, app/shell, areas. Areas know each other by their index.ts alone. */
const zones = [
  { target: './host', from: ['./ui', './app', './shops', './backend'] },
  { target: './ui', from: ['./app', './shops', './backend'] },
  { target: './shops', from: ['./app', './backend'] },
  { target: './shops/template', from: ['./shops/shop', './shops/takeaway', './shops/pet'] },
  { target: './shops/template/core', from: './shops/template', except: ['./core'] },
  { target: './shops/template/layout', from: './shops/template', except: ['./core', './layout'] },
  { target: './backend', from: ['./host', './ui', './app'] },
  { target: './backend/world', from: './backend', except: ['./world', './kit.ts', './outside/pictures.ts'] },
  { target: './backend', from: './shops', except: ['./template/core/routes.ts'] },
  { target: './app', from: ['./shops', './backend'] },
  { target: './app/shell', from: './app', except: ['./shell'] },
  ...areas.map(area => ({
    target: `./app/${area}`,
    from: './app',
    except: [`./${area}`, './shell', ...areas.map(other => `./${other}/index.ts`)],
  })),
]

/** Of the browser's own, these go by names that pieces of ours have too: a forgotten import would call them. */
const browsers = [
  'open',
  'close',
  'confirm',
  'alert',
  'prompt',
  'print',
  'find',
  'stop',
  'focus',
  'blur',
  'scroll',
  'scrollTo',
].concat(['name', 'status', 'event', 'length', 'origin', 'parent', 'top'])

/** A refusal stands in place of a record or list: `ask` would only tell it by a message that goes. */
const asks = {
  selector: 'CallExpression[callee.name=/^use(Record|PagedList|WholeList|Members)$/] CallExpression[callee.name="ask"]',
  message: 'A record or list comes by askRecord or askPage, whose refusal it shows.',
}

/**
 * The app runs from iOS 16.4 and Chrome 111 on, which have what all browsers had in 2022. Of newer things both have the
 * first ones too; without the others it gets along.
 */
const newer = ['abortsignal-timeout', 'array-by-copy', 'offscreen-canvas', 'top-level-await', 'user-activation', 'window'].concat(
  ['badging', 'navigation', 'requestidlecallback', 'share', 'vibration'],
)

export default ts.config(
  { ignores: ['dist', 'dist.next', '.look'] },
  ts.configs.recommended,
  vue.configs['flat/essential'],
  {
    files: ['**/*.{ts,vue}'],
    plugins: { 'import-x': imports },
    settings: { 'import-x/resolver-next': [createNodeResolver({ extensions: ['.ts', '.vue', '.js'] })] },
    rules: {
      'import-x/no-restricted-paths': ['error', { zones }],
      'no-restricted-globals': ['error', ...browsers],
      'no-restricted-syntax': ['error', asks],
    },
  },
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
    rules: {
      'vue/no-v-html': 'error',
      'vue/multi-word-component-names': 'off',
      // A record given to a component may be changed; the prop itself not.
      'vue/no-mutating-props': ['error', { shallowOnly: true }],
    },
  },
  {
    files: ['{host,ui,app,shops}/**/*.{ts,vue}'],
    ignores: ['**/*.test.ts'],
    plugins: { baseline },
    rules: {
      'no-restricted-imports': ['error', { name: 'dayjs', message: 'Times go through ui/time, which knows the zone.' }],
      'baseline/use-baseline': [
        'error',
        { available: 2022, ignoreFeatures: newer, includeWebApis: { preset: 'auto' }, includeJsBuiltins: { preset: 'auto' } },
      ],
    },
  },
  { files: ['ui/time*.ts'], rules: { 'no-restricted-imports': 'off' } },
  { files: ['**/*.test.ts'], rules: { 'import-x/no-restricted-paths': 'off' } },
)
