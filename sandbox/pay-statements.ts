import type {
  PayStatementReply,
  PayStatementRequest,
} from '../src/app/timesheets/my-pay/pay-statements.ts';
import type { Candidate } from './data/candidates.ts';
import { payStatementsOf } from './data/pay-statements.ts';
import { pdf } from './documents.ts';
import { type Call, file, found, type Routes } from './service.ts';

const statements = '/orviamobile-api/v1/candidates/:candidate/adppayroll/statements';

/** The travel nurse has been paid for two years, the per-diem nurse for some weeks, others never. */
const weeksPaid: Readonly<Record<number, number>> = { 1001: 96, 1002: 7 };
const statementsOf = ({ id }: Candidate) => payStatementsOf(id, weeksPaid[id] ?? 0);

const monthNames = Array.from({ length: 12 }, (_, month) =>
  new Date(2024, month, 1).toLocaleDateString('en-US', { month: 'long' }),
);

/** What the payroll provider has paid out. */
export const payStatementRoutes: Routes = {
  [`POST ${statements}`]: ({ candidate, body }: Call<PayStatementRequest>): PayStatementReply => {
    const { month, year, sortingDto } = body;
    const prefix = year && month ? `${year}-${String(month).padStart(2, '0')}` : '';
    const matching = statementsOf(candidate).filter(({ payDate }) => payDate.startsWith(prefix));
    const { start, maxRowsToFetch } = sortingDto;
    return {
      records: matching.slice(start, start + maxRowsToFetch),
      count: matching.length,
      underMaintenance: false,
    };
  },
  [`GET ${statements}/year/:year/months`]: ({ candidate, params }) => {
    const ofYear = statementsOf(candidate).filter(({ payDate }) =>
      payDate.startsWith(`${params.year}`),
    );
    const months = new Set(ofYear.map(({ payDate }) => Number(payDate.slice(5, 7))));
    return { activeStatementMonths: monthNames.filter((_, index) => months.has(index + 1)) };
  },
  [`GET ${statements}/:id/view`]: ({ candidate, params }) => {
    const all = statementsOf(candidate);
    const { payDate, takeHome } = found(
      all.find(({ id }) => `${id}` === params.id),
      'statement',
    );
    const content = pdf(`Pay statement of ${payDate}`, `Take home: $${takeHome}`);
    return file(content, `pay-statement-${payDate}.pdf`, 'application/pdf');
  },
};
