/** What the numbers stand for. */
export const ratingScales = [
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
