import js from '@eslint/js';
import angular from 'angular-eslint';
import prettier from 'eslint-config-prettier';
import compat from 'eslint-plugin-compat';
import importOrder from 'eslint-plugin-simple-import-sort';
import { defineConfig, globalIgnores } from 'eslint/config';
import globals from 'globals';
import tseslint from 'typescript-eslint';
import { filesReadByNode } from './tools/read-by-node.mjs';

const LIVES_ON = '@Service() lives on when its person leaves: hold this in sessionState().';
const servicesOfAll =
  'ClassDeclaration:has(> Decorator[expression.callee.name="Service"][expression.arguments.length=0])';

/** Imports that are refused everywhere in the app, and those that one folder must not have. */
const restrictedImports = (...unknown) => [
  'error',
  {
    paths: [
      {
        // The barrel pulls every used Ionic component into the first chunk; the entry points don't.
        name: '@ionic/angular',
        message: "Import from '@ionic/angular/ion-…' instead.",
        allowTypeImports: true,
      },
    ],
    patterns: [
      {
        regex: '^@app/(?!core/|ui/)[^/]+/[^/]+/',
        message: 'Another area is entered by the files at its top, or by import() at the tap.',
      },
      ...unknown,
    ],
  },
];

/** Fields of GlobalService that one area leaves for its own screens, and the door by which others lead there. */
const doors = [
  { area: 'core', door: 'PageRouter', fields: ['isFromNotification'] },
  {
    area: 'applications',
    door: 'ApplicationsDoor',
    fields: ['submittalNavigationObj', 'submitalAsscitedJobtype', 'submittalPushNotificationData'],
  },
  {
    area: 'perdiem',
    door: 'ScheduleDoor',
    fields: ['openShiftFilterData', 'dashboardFifthStepNavigation'],
  },
  {
    area: 'jobs',
    door: 'JobAlertsDoor or JobSearchDoor',
    fields: ['isFromQuickApply', 'matchingJobSubject', 'myAlertPNSubject'],
  },
];

const fieldsOfOthers = (area) => [
  'error',
  ...doors
    .filter((each) => each.area !== area)
    .flatMap(({ door, fields }) =>
      fields.map((property) => ({ property, message: `Lead there through ${door}.` })),
    ),
];

export default defineConfig(
  globalIgnores([
    'www',
    'android',
    'ios',
    '.angular',
    'test-results',
    'playwright-report',
    'coverage',
    'out-tsc',
    'src/generated',
  ]),
  {
    files: ['**/*.ts'],
    extends: [
      js.configs.recommended,
      tseslint.configs.strictTypeChecked,
      tseslint.configs.stylisticTypeChecked,
    ],
    languageOptions: {
      parserOptions: { projectService: true, tsconfigRootDir: import.meta.dirname },
    },
    plugins: { 'import-order': importOrder },
    rules: {
      // "npm run lint -- --fix" puts them in order.
      'import-order/imports': ['error', { groups: [['^@?\\w', '^\\.']] }],
      'no-duplicate-imports': 'error',
      '@typescript-eslint/no-extraneous-class': [
        'error',
        { allowStaticOnly: true, allowWithDecorator: true },
      ],
      '@typescript-eslint/restrict-template-expressions': ['error', { allowNumber: true }],
      '@typescript-eslint/no-floating-promises': [
        'error',
        {
          allowForKnownSafeCalls: [
            { from: 'package', package: 'node:test', name: ['test', 'it', 'describe'] },
          ],
        },
      ],
      '@typescript-eslint/no-confusing-void-expression': ['error', { ignoreArrowShorthand: true }],
      // An empty text counts as none in most of the platform's records.
      '@typescript-eslint/prefer-nullish-coalescing': [
        'error',
        { ignorePrimitives: { string: true } },
      ],
      '@typescript-eslint/unbound-method': ['error', { ignoreStatic: true }],
      // A reader of stored JSON names the type that it expects.
      '@typescript-eslint/no-unnecessary-type-parameters': 'off',
      '@typescript-eslint/no-unsafe-class-instance-assignment': 'off',
      '@typescript-eslint/explicit-member-accessibility': ['error', { accessibility: 'no-public' }],
    },
  },
  {
    files: ['src/**/*.ts'],
    // What the phones and browsers of .browserslistrc can't do is refused.
    extends: [angular.configs.tsRecommended, compat.configs['flat/recommended']],
    processor: angular.processInlineTemplates,
    rules: {
      '@angular-eslint/component-class-suffix': 'off',
      '@typescript-eslint/no-restricted-imports': restrictedImports(),
    },
  },
  // Imports go one way: core ← ui ← search ← areas ← shell. What a lower folder opens, it loads at the tap.
  ...[
    { folder: 'core', regex: '^@app/(?!core/)', message: 'core/ knows nobody.' },
    { folder: 'ui', regex: '^@app/(?!core/|ui/)', message: 'ui/ knows only core/.' },
    { folder: 'search', regex: '^@app/(?!core/|ui/)', message: 'search/ knows no area.' },
    {
      folder: '!(core|ui|search|shell)',
      regex: '^@app/shell/',
      message: 'The shell knows the areas.',
    },
  ].map(({ folder, ...unknown }) => ({
    files: [`src/app/${folder}/**/*.ts`],
    rules: { '@typescript-eslint/no-restricted-imports': restrictedImports(unknown) },
  })),
  {
    files: filesReadByNode(import.meta.dirname),
    rules: {
      '@typescript-eslint/no-restricted-imports': restrictedImports({
        regex: '^@app/|^\\.(?!.*\\.ts$)',
        message:
          "The sandbox or a walk reads this file too, and Node.js knows no @app: import '../folder/file.ts'.",
      }),
    },
  },
  ...['!(core)', ...doors.map(({ area }) => area)].map((area) => ({
    files: [`src/app/${area}/**/*.ts`],
    rules: { 'no-restricted-properties': fieldsOfOthers(area) },
  })),
  // What a service remembers of one person must not reach the next (see core/session/session-bound.ts).
  {
    files: [
      'src/app/!(core|ui|shell)/**/*.ts',
      'src/app/core/{api,documents,jobs,per-diem,preference,profile}/**/*.ts',
    ],
    rules: {
      'no-restricted-syntax': [
        'error',
        ...[
          '[readonly!=true]',
          ':has(> CallExpression[callee.name="signal"])',
          ':has(> NewExpression[callee.name=/^(Map|Set|BehaviorSubject|ReplaySubject)$/])',
        ].map((changing) => ({
          selector: `${servicesOfAll} > ClassBody > PropertyDefinition${changing}`,
          message: LIVES_ON,
        })),
      ],
    },
  },
  {
    files: ['src/**/*.page.ts', 'src/**/*.component.ts'],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: 'PropertyDefinition[readonly!=true]',
          message: 'Make it readonly; what changes is a signal.',
        },
      ],
    },
  },
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
    rules: {
      // These are components that bring their own content.
      '@angular-eslint/template/elements-content': ['error', { allowList: ['appChoiceOf'] }],
    },
  },
  {
    files: ['**/*.{js,mjs}'],
    extends: [js.configs.recommended],
    languageOptions: { globals: globals.node },
  },
  prettier,
);
