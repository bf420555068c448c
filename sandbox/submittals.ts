import { type Call, type Routes, found, require } from './service.ts';

const submittal = ({ candidate, params }: Call<object>) =>
  found(
    candidate.submittals.find((each) => String(each.jobSubmittalId) === params.id),
    'application',
  );

const saveInterview = (call: Call<object>) => {
  submittal(call).interview = call.body;
};

/** A candidate's applications: their state, and the candidate's answers to offers and interviews. */
export const submittalRoutes: Routes = {
  'GET /client-mobile-service/v1/submittals/:id/submittalStatus': (call) => {
    const { submissionStatusCode, submittalStatusActionId, jobId } = submittal(call);
    const job = call.world.jobs.find((each) => each.jobId === jobId);
    return {
      submissionStatusCode,
      submittalStatusActionId,
      jobStatus: job?.statusCode ?? 'CLOSED',
    };
  },
  'POST /orviamobile-api/v3/candidates/:candidate/submittals/:id/status': (
    call: Call<{ action: string; note?: string; noteType?: string }>,
  ) => {
    require(call.body, 'action');
    submittal(call).submissionStatusCode = call.body.action;
  },
  'POST /orviamobile-api/v3/candidates/:candidate/submittals/:id/interview': saveInterview,
  'POST /orviamobile-api/v5/candidates/:candidate/submittals/:id/interview': saveInterview,
};
