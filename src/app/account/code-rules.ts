/** The message that brings a code is often copied whole: "Your code is 812970." Only the code stays. */
export const codeOf = (text: string): string => /\b\d{6}\b/.exec(text)?.[0] ?? text;
