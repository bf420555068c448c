/** The candidate's quick-apply profile, as the platform sums it up. */
export interface ProfileSummary {
  /** The candidate lets the agency apply to matching jobs. */
  readonly autoSubmit?: boolean | null;
}
