// What one screen leaves for another through GlobalService. The areas know these records in full;
// here stands only what both sides agree on.

export interface JobHandOver {
  readonly jobId: number;
}

export interface ShiftHandOver {
  readonly clientId?: number;
  readonly specialtyId?: number;
}

export interface ShiftRequestHandOver {
  readonly orderId?: number;
  /** The details call names the facility. */
  readonly deleteClientName?: boolean;
  readonly clientId?: number;
  readonly professionId?: number;
  readonly specialtyId?: number;
}

/** How to come back to the applications list. */
export interface SubmittalNavigation {
  readonly routeFrom: string;
  readonly jobTypeId: string;
}

export interface TutorialSlide {
  readonly preSignedURL: string;
}

/** A tapped push notification, handed to the screen that is open already. */
export interface NotificationHandOver {
  readonly isRefreshed?: boolean;
  readonly category?: string;
  readonly subcategory?: string;
  readonly jobId?: string;
  readonly notificationId?: string;
}

export interface MatchingJobHandOver {
  readonly isNewJobMatch?: boolean;
  readonly isMyAlert?: boolean;
  readonly notificationId?: string;
  readonly preferenceId?: string;
}

export interface SuggestionPageAction {
  readonly subcategory?: string;
  readonly jobId?: string;
}

/** Every job or shift that a paged list holds by now, for the map that is open above it. */
export interface MapJobsUpdate {
  readonly jobList: readonly { readonly latitude?: number; readonly longitude?: number }[];
  readonly jobCount: number;
}

/** A facility as the facility search answers it. */
export interface ClientListOption {
  readonly label: string;
  readonly value: number | string;
}
