/*
 * Turns nested topics into skill checklists and supplies candidates' copies of them with sample
 * answers and signatures. The checklists are built once at load: sections and questions are
 * numbered, and the expId and frqId made from those numbers become the keys of the answers. The
 * answers are therefore derived from the finished checklists, not from the topics. The exported
 * sample functions build new copies per call, with signature dates relative to today.
 */
import type {
  ChecklistAnswer,
  ChecklistQuestion,
  ChecklistSection,
  ChecklistSignature,
} from '../../src/app/profile/skills/skill-records.ts';
import { day } from './dates.ts';

/** A checklist of the agency. */
interface Checklist {
  readonly id: number;
  readonly type: string;
  readonly name: string;
  /** How often somebody does it counts too. */
  readonly frequencyVisible: boolean;
  readonly sections: readonly ChecklistSection[];
}

/** A candidate's copy of a checklist. */
export interface OwnChecklist {
  readonly id: number;
  readonly checklistId: number;
  /**
   * An answered question takes two objects in the samples, one keyed by its expId and one by its
   * frqId. Replace the array as a whole; its type forbids changes in place.
   */
  answers: readonly ChecklistAnswer[];
  submitted: boolean;
  signature?: Partial<ChecklistSignature>;
}

interface Topic {
  readonly name: string;
  readonly skills?: readonly string[];
  readonly parts?: readonly Topic[];
}

/**
 * The sample answers lie between 2 and 4, so a shorter scale would leave some of them without an
 * option.
 */
const scale = [1, 2, 3, 4];

/** Numbers sections and questions through, however deep they lie. */
function sectionsOf(checklistId: number, topics: readonly Topic[]): ChecklistSection[] {
  // Gives every checklist a number range of its own: 24 reuses the topics of 22, yet starts at
  // 24001 where the other starts at 22001. A range holds 999 numbers, of which checklist 21 takes
  // 314, for 305 questions and 9 sections.
  let last = checklistId * 1000;
  const question = (text: string): ChecklistQuestion => {
    const id = ++last;
    return { id, question: text, expId: `exp_${id}`, frqId: `frq_${id}` };
  };
  const section = (
    { name, skills = [], parts = [] }: Topic,
    parentSectionId: number | null,
  ): ChecklistSection => {
    // Taken before the content is numbered, so that the parts can name it as their parent. In
    // checklist 22, Cardiac Monitoring is 22001, its questions 22002 and 22003, Arrhythmias 22004
    // with questions 22005 and 22006, and Medications 22007.
    const id = ++last;
    // Properties are evaluated in the order written, so moving subSections above questions would
    // change the ids.
    return {
      id,
      sectionName: name,
      parentSectionId,
      expOptions: scale,
      freqOptions: scale,
      questions: skills.map(question),
      subSections: parts.map((part) => section(part, id)),
    };
  };
  // The wrapper matters: with topics.map(section) the index would arrive as parentSectionId, and
  // top sections would get 0, 1 and so on instead of null.
  return topics.map((topic) => section(topic, null));
}

/** Every one of these for every one of those, as long checklists ask. */
const each = (tasks: readonly string[], things: readonly string[]) =>
  things.flatMap((thing) => tasks.map((task) => `${task} ${thing}`));

const devices = [
  'arterial lines',
  'central venous catheters',
  'chest tubes',
  'external pacemakers',
  'feeding pumps',
  'intra-aortic balloon pumps',
  'intracranial pressure monitors',
  'PICC lines',
  'pulmonary artery catheters',
  'rapid infusers',
  'tracheostomies',
  'ventilators',
  'wound vacuum dressings',
];
const infusions = [
  'amiodarone',
  'diltiazem',
  'dobutamine',
  'dopamine',
  'epinephrine',
  'fentanyl',
  'heparin',
  'insulin',
  'midazolam',
  'nitroglycerin',
  'norepinephrine',
  'propofol',
  'vasopressin',
];
/**
 * Four groups of questions use this list, with 4, 2, 2 and 4 tasks, so one more condition adds 12
 * questions and moves the ids of those that follow.
 */
const conditions = [
  'acute coronary syndrome',
  'acute kidney injury',
  'cardiogenic shock',
  'diabetic ketoacidosis',
  'gastrointestinal bleeding',
  'heart failure',
  'ischemic stroke',
  'liver failure',
  'multiple trauma',
  'pneumonia',
  'pulmonary embolism',
  'sepsis',
  'traumatic brain injury',
];

/** 305 questions. */
const criticalCare: readonly Topic[] = [
  { name: 'Devices', skills: each(['Set up', 'Assess', 'Troubleshoot', 'Remove'], devices) },
  {
    name: 'Infusions',
    skills: each(['Prepare', 'Titrate', 'Wean', 'Recognize side effects of'], infusions),
  },
  {
    name: 'Care of Patients',
    parts: [
      {
        name: 'Acute Phase',
        skills: each(
          [
            'Assess patients with',
            'Plan the care of patients with',
            'Set priorities for patients with',
            'Give medications to patients with',
          ],
          conditions,
        ),
      },
      {
        name: 'Complications',
        parts: [
          {
            name: 'Recognition',
            skills: each(['Recognize worsening in', 'Escalate worsening in'], conditions),
          },
          {
            name: 'Response',
            skills: each(['Lead the first response to', 'Chart the response to'], conditions),
          },
        ],
      },
      {
        name: 'Recovery',
        skills: each(
          [
            'Teach patients with',
            'Teach families about',
            'Plan the discharge after',
            'Evaluate the outcome of',
          ],
          conditions,
        ),
      },
    ],
  },
  {
    name: 'Documentation',
    skills: each(
      ['Chart on', 'Hand over', 'Review orders for', 'Check consent for', 'Audit', 'Teach others'],
      ['devices', 'infusions', 'restraints', 'transfusions', 'procedures', 'transport', 'codes'],
    ).concat('Complete incident reports', 'Reconcile medications', 'Record advance directives'),
  },
];

const telemetry: readonly Topic[] = [
  {
    name: 'Cardiac Monitoring',
    skills: ['Interpret rhythm strips', 'Place leads for a 12-lead ECG'],
    parts: [{ name: 'Arrhythmias', skills: ['Atrial fibrillation', 'Ventricular tachycardia'] }],
  },
  {
    name: 'Medications',
    skills: ['Heparin infusion', 'Oral anticoagulants', 'Potassium replacement'],
  },
];

const safety: readonly Topic[] = [
  { name: 'Infection Control', skills: ['Hand hygiene', 'Isolation precautions'] },
  { name: 'Patient Safety', skills: ['Fall prevention', 'Patient identification'] },
];

const checklist = (
  id: number,
  type: string,
  name: string,
  topics: readonly Topic[],
  frequencyVisible = true,
): Checklist => ({ id, type, name, frequencyVisible, sections: sectionsOf(id, topics) });

/**
 * Has to stand below the topics and helpers, because these calls run at load, when a const further
 * down can't be read yet.
 */
export const checklists: readonly Checklist[] = [
  checklist(21, 'Critical Care', 'Critical Care Registered Nurse', criticalCare),
  checklist(22, 'Critical Care', 'Telemetry Registered Nurse', telemetry),
  checklist(23, 'General', 'Infection Control and Safety', safety, false),
  checklist(24, 'Critical Care', 'Progressive Care Registered Nurse', telemetry),
  checklist(25, 'General', 'Annual Safety Review', safety),
];

/** What a unit asks for; where it has no list of its own, the general one. */
export function checklistFor(specialty: string) {
  const own: Readonly<Record<string, number>> = {
    'Intensive Care Unit': 21,
    Telemetry: 22,
    'Step-Down': 24,
  };
  // Telemetry gives 22; a specialty without an entry, say Oncology, gives 23.
  const id = own[specialty] ?? 23;
  return { id, name: checklists.find((each) => each.id === id)?.name ?? '' };
}

/**
 * Own questions come first, then those of the parts at any depth, which is the order in which
 * sectionsOf numbered them.
 */
const questionsOf = (section: ChecklistSection): readonly ChecklistQuestion[] => [
  ...(section.questions ?? []),
  ...(section.subSections ?? []).flatMap(questionsOf),
];

/** So many of the first questions answered. */
function answersTo(checklistId: number, count = Infinity): ChecklistAnswer[] {
  // An unknown id falls back to an empty object and then to no sections, so the result is an empty
  // list.
  const { sections = [] } = checklists.find(({ id }) => id === checklistId) ?? {};
  // The cut comes before the answers are formed, so count means questions, not objects.
  // answersTo(22, 3) reaches 22002, 22003 and 22005, with '2', '3', '4' for experience and '3',
  // '4', '3' for frequency.
  return sections
    .flatMap(questionsOf)
    .slice(0, count)
    .flatMap(({ expId, frqId }, index) => [
      { [expId]: String((index % 3) + 2) },
      { [frqId]: String((index % 2) + 3) },
    ]);
}

/**
 * The initials are what remains of the full name once everything but the capitals A to Z is
 * removed: Maya Torres gives MT, Jonah Ellis JE.
 */
const signedOn = (
  completionDate: string,
  candidateFullName = 'Maya Torres',
): Partial<ChecklistSignature> => ({
  disclaimerText: 'Yes',
  completionDate,
  candidateInitial: candidateFullName.replace(/[^A-Z]/g, ''),
  candidateFullName,
});

/** Untouched, and begun. */
export const openChecklists = (): OwnChecklist[] => [
  { id: 901, checklistId: 21, answers: [], submitted: false },
  { id: 902, checklistId: 22, answers: answersTo(22, 3), submitted: false },
];

/** Done, the last one so long ago that facilities ask for it anew. */
export const doneChecklists = (): OwnChecklist[] => [
  {
    id: 902,
    checklistId: 22,
    answers: answersTo(22),
    submitted: true,
    signature: signedOn(day(-35)),
  },
  {
    id: 903,
    checklistId: 23,
    answers: answersTo(23),
    submitted: true,
    signature: signedOn(day(-40)),
  },
  {
    id: 904,
    checklistId: 25,
    answers: answersTo(25),
    submitted: true,
    signature: signedOn(day(-420)),
  },
];

/** What is enough for the section to be done. */
export const oneChecklist = (): OwnChecklist[] => [
  {
    id: 901,
    checklistId: 23,
    answers: answersTo(23),
    submitted: true,
    signature: signedOn(day(-20), 'Jonah Ellis'),
  },
];
