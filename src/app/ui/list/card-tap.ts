import type { JobType } from '@app/core/options';

/** What was tapped on a job's or facility's card: the card, or something on it with an action of its own. */
export type CardTap =
  | {
      readonly type: 'card' | 'Map' | 'featured' | 'HotJob' | 'shareButton';
      /** Explanations open at the tap. */
      readonly event: Event;
    }
  | { readonly type: 'otherJobType'; readonly value: JobType };
