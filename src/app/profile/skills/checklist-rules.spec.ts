import {
  checklistProgress,
  getQuestionIndex,
  getSectionIndex,
  percentText,
  readRatings,
  sectionProgress,
  unsavedRatings,
  withoutChanges,
  writeRatings,
} from './checklist-rules';
import type { ChecklistSection } from './skill-records';

const question = (id: number) => ({ id, question: `Q${id}`, expId: `e${id}`, frqId: `f${id}` });
const section: ChecklistSection = {
  id: 1,
  sectionName: 'Cardiac',
  questions: [question(1), question(2)],
  subSections: [{ id: 2, sectionName: 'Drips', parentSectionId: 1, questions: [question(3)] }],
};
const rated = (...keys: string[]) => new Map(keys.map((key) => [key, '3']));

it.each([
  ['one of six', true, ['e1'], 16.7, '16.67%', 1],
  ['all experience, which is enough', false, ['e1', 'e2', 'e3'], 100, '50%', 3],
  ['frequency alone, which is nothing', false, ['f1', 'f2', 'f3'], 0, '50%', 0],
  ['keys of no question', true, ['e9', 'f9'], 0, '0%', 0],
  ['everything', true, ['e1', 'e2', 'e3', 'f1', 'f2', 'f3'], 100, '100%', 6],
])('progress: %s', (_, frequencyVisible, keys, whole, ofSection, answered) => {
  const progress = checklistProgress([section], rated(...keys), { frequencyVisible });
  expect(progress).toMatchObject({ percentage: whole, answered });
  expect(percentText(sectionProgress(section, rated(...keys)).percentage)).toBe(ofSection);
});

it('Stored answers come back in their order, numbers as text; what can’t be read is no empty list', () => {
  const ratings = readRatings('[{"e2":4},{"10":"1"},{"e1":"3"}]');
  expect(writeRatings(ratings)).toBe('[{"e2":"4"},{"10":"1"},{"e1":"3"}]');
  expect(readRatings(null).size + readRatings('{}').size).toBe(0);
  expect(() => readRatings('[{"e2":')).toThrow();
});

it('Only what was changed is unsaved, and a section gives up its own changes alone', () => {
  const saved = new Map(Object.entries({ e1: '1', x1: '1' }));
  const ratings = new Map(Object.entries({ e1: '2', x1: '4', e3: '3' }));
  expect([...unsavedRatings(ratings, saved).keys()]).toEqual(['e1', 'x1', 'e3']);
  expect(Object.fromEntries(withoutChanges(ratings, saved, section))).toEqual({ e1: '1', x1: '4' });
});

it('Labels change with the depth: letters, numbers, letters again', () => {
  const sub: ChecklistSection = { id: 5, sectionName: 'Sub', parentSectionId: 1 };
  expect([1, 26, 27, 51, 52].map((each) => getSectionIndex(each, section, 'A'))).toEqual([
    'A',
    'Z',
    'AA',
    'AY',
    'AZ',
  ]);
  expect([getSectionIndex(2, sub, 'A'), getSectionIndex(2, sub, 1)]).toEqual([2, 'b']);
  expect([
    getQuestionIndex(1, section, 'A'),
    getQuestionIndex(1, section, 1),
    getQuestionIndex(2, sub, 'A'),
    getQuestionIndex(2, sub, 1),
  ]).toEqual(['2', '1', 'b', '(2)']);
});
