/** What was paid on one day, in dollars. */
export interface PayStatement {
  readonly id: number | string;
  readonly payDate: string;
  readonly hours?: number | null;
  readonly takeHome?: number | null;
  readonly gross?: number | null;
  readonly taxes?: number | null;
  readonly deduction?: number | null;
}

export interface PayStatementRequest {
  /** False: the latest ones, for the summary. */
  readonly allStatements: boolean;
  /** 1 to 12, together with the year. */
  readonly month?: number;
  readonly year?: number;
  readonly sortingDto: { readonly start: number; readonly maxRowsToFetch: number };
}

export interface PayStatementReply {
  readonly records?: readonly PayStatement[];
  /** All that match the request. */
  readonly count?: number;
  readonly underMaintenance?: boolean;
}

/** Months that have statements, by their full English names. */
export interface ActiveStatementMonthsReply {
  readonly activeStatementMonths?: readonly string[];
}
