let followed = 0;
let doubts = 0;

/** While this runs, a call that breaks off isn't the end: whoever started it goes on, and tells how it ended. */
export async function follow<Result>(work: () => Promise<Result>): Promise<Result> {
  followed++;
  try {
    return await work();
  } finally {
    followed--;
  }
}

export const isFollowed = () => followed > 0;

/** While this runs, a screen says that nobody can tell yet, and that the app looks again when there is a network. */
export async function keepInDoubt<Result>(work: () => Promise<Result>): Promise<Result> {
  doubts++;
  try {
    return await work();
  } finally {
    doubts--;
  }
}

/** The person reads why nothing gets through, or is about to: a notice of the lost network would cover it. */
export const isLossTold = () => isFollowed() || doubts > 0;
