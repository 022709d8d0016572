import { defineConfig } from 'oxlint'

/** Imports run one way: down this list. */
const order = ['pages', 'router', 'components', 'scripts', 'model', 'services', 'globalData', 'packages']

/**
 * Folders of components import down this list, too. Those in one row import each other; no other circle may join
 * them. One that is not here yet may use all of them, and only pages may use it.
 */
const componentOrder = [
  ['knowledge'],
  ['content'],
  ['channel'],
  ['circle'],
  ['detail'],
  ['drug_comp'],
  ['message'],
  ['mine'],
  ['selector'],
  ['form'],
  ['account'],
  ['assistant'],
  ['popup'],
  ['video_player'],
  ['comment'],
  ['home', 'basic_list', 'disease_comps'],
  ['basic'],
  ['video', 'group', 'player'],
  ['common', 'header', 'lesson', 'tabs'],
  ['coupon'],
  ['control'],
  ['people', 'attention'],
  ['data_update'],
  ['picture'],
  ['markup'],
  ['news'],
  ['topic'],
  ['price', 'titlebar'],
  ['placeholder'],
]

/** Of the newer built-ins, `src/tsconfig.json` refuses those of the language itself, and this what browsers add. */
const message = 'The oldest engines that the app runs in lack it.'
const refuseNewerBuiltIns = {
  files: ['src/**'],
  excludeFiles: ['**/*.test.ts'],
  rules: {
    'no-restricted-globals': [
      'error',
      { name: 'structuredClone', message },
      { name: 'reportError', message },
    ],
    'no-restricted-properties': [
      'error',
      { object: 'URL', property: 'canParse', message },
      { object: 'URL', property: 'parse', message },
      { object: 'AbortSignal', property: 'any', message },
      { object: 'AbortSignal', property: 'timeout', message },
      { object: 'crypto', property: 'randomUUID', message },
    ],
  },
}

const why = `Imports run one way, from ${order.join(' to ')}: put what both need into the lower folder.`
const whyComponents =
  'Folders of components have an order, too: `componentOrder` in oxlint.config.mjs says which others each may use.'

/** Imports from these folders, written with "@/" or as a relative path. */
const from = (folders) => `^(@/|(\\.\\./)+)(${folders.join('|')})/`

/** Keeps the files of a folder from importing anything above it; `patterns` names what else they must not import. */
const refuse = (files, folder, patterns = []) => {
  const above = { regex: from(order.slice(0, order.indexOf(folder))), message: why }
  return { files, rules: { 'no-restricted-imports': ['error', { patterns: [above, ...patterns] }] } }
}

/** Lets these folders of components use those from a row of `componentOrder` on, and no other ones. */
const refuseComponents = (folders, row) => {
  const allowed = componentOrder
    .slice(row)
    .flatMap((names) => names.map((name) => `!@/components/${name}/**`))
  const higher = componentOrder.slice(0, row).flat()
  return refuse(
    folders.map((folder) => `src/components/${folder}/**`),
    'components',
    [
      { group: ['@/components/**', ...allowed], message: whyComponents },
      ...(higher.length
        ? [{ regex: `^(\\.\\./)+(components/)?(${higher.join('|')})/`, message: whyComponents }]
        : []),
    ],
  )
}

export default defineConfig({
  options: { denyWarnings: true },
  plugins: ['typescript', 'import', 'vue', 'unicorn', 'oxc'],
  categories: { correctness: 'error', suspicious: 'warn' },
  rules: {
    'import/no-cycle': 'error',
    'import/no-unassigned-import': 'off',
    'typescript/no-explicit-any': 'error',
    'no-console': ['error', { allow: ['warn', 'error', 'info'] }],
    'no-shadow': 'off',
    'no-underscore-dangle': ['warn', { allow: ['_buildRequest'] }],
    'unicorn/no-array-sort': 'off',
    'unicorn/consistent-function-scoping': 'off',
  },
  ignorePatterns: ['dist'],
  overrides: [
    refuseNewerBuiltIns,
    ...order.slice(1).map((folder) => refuse([`src/${folder}/**`], folder)),
    refuseComponents(['**'], 0),
    ...componentOrder.map((folders, row) => refuseComponents(folders, row)),
  ],
})
