/*
 * Serves contact details, referrals, feedback questions, campaigns and tutorial pictures. Most
 * answers are fixed texts or come straight from the agency in the world. Lasting effects are few:
 * messages and invitations are pushed to the outbox, and feedback is added to the candidate. Paths
 * under the organization don't use the candidate, while those under a candidate's id ask for and
 * store feedback.
 */
import type { FeedbackRequest } from '../src/app/core/api/contact-records.ts';
import { facilities } from './data/facilities.ts';
import { type Call, found, Refusal, require, type Routes } from './service.ts';

const visitor = '/orviamobile-api/v1/insecure/organizations/:organization';
const own = '/orviamobile-api/v2/candidates/:candidate';

/**
 * Follows the rating question in both questionnaires. The question types are also the names of the
 * fields that the feedback route requires, so the two have to change together. The last question
 * has no options to choose from.
 */
const moreQuestions = [
  {
    question: 'What did you like?',
    questionType: 'pros',
    options: ['Friendly team', 'Fair schedule', 'Good orientation', 'Other'],
  },
  {
    question: 'What did you not like?',
    questionType: 'cons',
    options: ['Understaffed', 'Parking', 'Late schedule changes', 'Other'],
  },
  { question: 'What could we do better?', questionType: 'improvement', options: [] },
];

/** Contact, referral, feedback, campaigns, tutorials and the server's part of the menu. */
export const contactRoutes: Routes = {
  'GET /orviamobile-api/v3/users/user/master/contactus': ({ world, candidate }) => {
    const { contact, recruiter, specialist } = world.agency;
    // Nobody looks after a newcomer who hasn't said yet what work it is to be.
    if (candidate.employmentTypeIds.length === 0) return contact;
    // Per-diem wins when a candidate has several employment types: the answer names the specialist
    // or the recruiter, never both.
    const isPerDiem = candidate.employmentTypeIds.includes('PERDIEM');
    return { ...contact, ...(isPerDiem ? { specialist } : { recruiter }) };
  },
  [`GET ${visitor}/master/contactus`]: ({ world }) => world.agency.contact,
  [`POST ${visitor}/contactus`]: ({
    world,
    body,
  }: Call<{ email: string; details: string; firstName: string; lastName: string }>) => {
    // Checked before the outbox is touched, so an incomplete message leaves no mail behind.
    require(body, 'firstName', 'lastName', 'email', 'details');
    world.outbox.push({ kind: 'mail', to: world.agency.recruiter.email, text: body.details });
    return { message: 'Sent.' };
  },

  [`GET ${visitor}/master/refer`]: () => ({
    tagLine: 'Refer a friend and earn $500 when they finish their first assignment.',
    qrCodeMessage: 'Join me at Carrowmede Healthcare:',
  }),
  [`POST ${visitor}/refer`]: ({
    world,
    body,
  }: Call<{ referredFirstName: string; referredEmail: string; notifyFriend: boolean }>) => {
    require(body, 'referredFirstName');
    // The friend is written to only if the sender wants it and gave an address. Otherwise the
    // request ends without a refusal and without a mail.
    if (!body.notifyFriend || !body.referredEmail) return;
    const text = `${body.referredFirstName}, a friend thinks you would like working with us.`;
    world.outbox.push({ kind: 'mail', to: body.referredEmail, text });
  },
  [`GET ${visitor}/referral/:id`]: ({ world, params }) => {
    // The id in an invitation is that of the candidate who sent it, compared as text. An unknown
    // one gets a refusal with a code of its own instead of going through found().
    const referrer = world.candidates.find((each) => String(each.id) === params.id);
    if (!referrer) throw new Refusal(400, 'invalid.referral', 'Nobody has this id.');
    return {
      firstName: referrer.firstName,
      lastName: referrer.lastName,
      email: referrer.userName,
    };
  },

  // Only the opening question depends on the type: AGENCY asks about the agency, each other type
  // about the experience.
  [`GET ${own}/feedbacktype/:type/getquestions`]: ({ params }) =>
    params.type === 'AGENCY'
      ? [{ question: 'How do you like [Agency]?', questionType: 'rating' }, ...moreQuestions]
      : [{ question: 'How was your experience?', questionType: 'rating' }, ...moreQuestions],
  // Offers all facilities, whether or not the candidate has worked there, as pairs of value and
  // label.
  [`GET ${own}/getfacilities`]: () =>
    facilities.map(({ clientId, clientName }) => ({ value: clientId, label: clientName })),
  [`POST ${own}/feedback/create`]: ({ candidate, body }: Call<FeedbackRequest>) => {
    require(body, 'feedbackType', 'rating', 'pros', 'cons', 'improvement');
    // Added to what is there, so a second opinion doesn't replace the first.
    candidate.feedback.push(body);
  },
  [`GET ${own}/agency/:agency/accesspassmessage`]: () => ({
    accessPassMessage: 'Show this code at the entrance of the event.',
  }),

  'GET /orviamobile-api/v4/insecure/organizations/:organization/agency/:agency/notifymessage':
    () => ({
      notifyMeOnMessage: 'We will tell you as soon as a new job matches.',
      notifyMeOffMessage: 'You may miss new jobs that match. Switch off anyway?',
    }),

  'GET /orviamobile-api/v5/insecure/organizations/:organization/tutorials/versions/:version/platforms/:platform':
    () =>
      // The tour's own pictures: the app holds them.
      [1, 2, 3].map((picture) => ({ preSignedURL: `/assets/img-wlk-thr-${picture}.png` })),
  // The submenus are the same campaigns that the route below searches, so an id taken from this
  // menu can be opened there.
  [`GET ${visitor}/menus`]: ({ world }) => ({
    mobileMenus: [
      {
        code: 'MARKETING_CAMPAIGN',
        label: 'Campaigns',
        submenus: world.agency.campaigns,
      },
    ],
  }),
  [`GET ${visitor}/campaigns/:id`]: ({ world, params }) =>
    found(
      world.agency.campaigns.find((each) => String(each.id) === params.id),
      'campaign',
    ),
  // Accepts the event and keeps nothing of it.
  [`POST ${visitor}/logevent`]: () => undefined,
};
