import * as icons from '@app/core/app-icons';

interface HomeLink {
  readonly label: string;
  readonly icon: string;
  /** Without one it asks for feedback, where the agency wants any. */
  readonly path?: string;
}

const quickApply = '/user/profile';
const referrals = '/user/referfrnd';

/** The ways to other screens. Who has no work yet applies first, everybody else recommends. */
export const homeLinks = (
  isNew: boolean,
): Readonly<Record<'quick' | 'more', readonly HomeLink[]>> => ({
  quick: [
    isNew
      ? { label: 'Quick Apply', icon: icons.DASHBOARD_FLAME, path: quickApply }
      : { label: 'Referrals', icon: icons.DASHBOARD_SHARE, path: referrals },
    { label: 'Job Search', icon: icons.DASHBOARD_SEARCH, path: '/user/job' },
    { label: 'Job Alerts', icon: icons.DASHBOARD_MY_ALERTS, path: '/user/my-alerts' },
  ],
  more: [
    isNew
      ? { label: 'Referrals', icon: icons.DASHBOARD_REFERRAL, path: referrals }
      : { label: 'Quick App', icon: icons.DASHBOARD_THUNDER, path: quickApply },
    { label: 'Feedback', icon: icons.DASHBOARD_FEEDBACK },
    { label: 'Contacts', icon: icons.DASHBOARD_SUPPORT, path: '/user/contactus' },
    { label: 'Favorites', icon: icons.DASHBOARD_FAVOURITES, path: '/user/favourite-jobs' },
    { label: 'Job History', icon: icons.DASHBOARD_BOOKMARK, path: '/user/assignments' },
  ],
});
