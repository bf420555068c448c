export type Scale = 'Experience' | 'Frequency';

interface Legend {
  readonly scale: Scale;
  /** What the numbers 1 to 4 stand for, each in lines. */
  readonly entries: readonly (readonly string[])[];
}

export const legends: readonly Legend[] = [
  {
    scale: 'Experience',
    entries: [
      ['Trainee:', 'No experience'],
      ['Beginner:', 'Need assistance'],
      ['Experienced:', 'Work independently'],
      ['Proficient:', 'Can serve as guide'],
    ],
  },
  {
    scale: 'Frequency',
    entries: [
      ['None, only observed others'],
      ['Less than 6 times per year'],
      ['1-2 times per month'],
      ['Daily or weekly'],
    ],
  },
];
