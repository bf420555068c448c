/*
 * Holds the side menu as data: one tree for signed-in candidates, one for visitors, and the
 * functions that turn a tree into what a person sees. An entry says where it leads through a
 * route, a command or a web address, and may carry a rule that is asked with a MenuFacts object.
 * SideMenuComponent collects those facts, puts the campaigns in with withCampaigns, and passes the
 * candidate's tree through shownEntries. The trees are shared constants, so both functions build
 * new arrays and leave them as they are.
 */
import { environment } from '@app/core/settings/environment';
import { MobilePermission } from '@app/core/settings/mobile-permission';
import type { PrnDashboardSteps } from '@app/profile/profile-sections';
import { buildSettings } from '../../../generated/build-settings';

/** What is done by an entry that opens no route. */
export type MenuCommand =
  | 'changePassword'
  | 'setUpBiometrics'
  | 'openPayPackage'
  | 'openPerDiemHelp'
  | 'openApprovedShifts'
  | 'openScheduler'
  | 'openCompliance';

/** What decides which entries a candidate sees. */
export interface MenuFacts {
  /**
   * Asked while the entries are filtered, and taken out of the object by the rules, so it must
   * work without its `this`.
   */
  readonly hasPermission: (key: string) => boolean;
  readonly isInstalledApp: boolean;
  readonly isPerDiemCandidate: boolean;
  readonly hasAutoSubmit: boolean;
  readonly hasTimecards: boolean;
  /** How far the candidate is on the way to per-diem shifts. */
  readonly steps?: PrnDashboardSteps | undefined;
}

export interface SideMenuItem {
  readonly label: string;
  /** File name under assets/icon/, without ".svg"; a group has "-highlight" beside it. */
  readonly icon?: string;
  readonly iconAlt?: string;
  /**
   * Comes before `command` where an entry has both: the click handler tries the route first.
   */
  readonly routerLink?: string;
  readonly queryParams?: Readonly<Record<string, string>>;
  readonly command?: MenuCommand;
  /** The profile on a web page of the back office, whose address is asked for. */
  readonly isOutsideProfile?: boolean;
  /** A web page, opened over the app. */
  readonly url?: string | null | undefined;
  /**
   * Makes the entry a group. The component remembers the open group by its label, so two groups
   * must not share one.
   */
  readonly childs?: readonly SideMenuItem[];
  /**
   * An entry without this rule is shown to every candidate.
   */
  readonly isShown?: (facts: MenuFacts) => boolean;
}

/**
 * Builds a rule from a key. The permission is looked up when the rule runs, not when this module
 * loads, so permissions that arrive later still count.
 */
const permission =
  (key: MobilePermission) =>
  ({ hasPermission }: MenuFacts) =>
    hasPermission(key);

/**
 * The condition that Approved Shifts, Scheduler and Compliance share. While the steps are unknown
 * it is false, so these entries stay hidden until the progress has been loaded.
 */
const cleared = ({ steps }: MenuFacts) =>
  Boolean(steps?.profileCompleted && steps.clientMarkedAsPreferred);

/**
 * Read once, when the module loads. An agency without one of these pages leaves the value empty,
 * and shownEntries then drops the entry.
 */
const { privacyPolicyURL, termsAndConditionsURL } = environment.agencyConfig;

/**
 * The order is the order on screen, and the component puts the campaigns in at a fixed index, so
 * an entry added before "Contact Us" moves their place. The label "Per Diem" and the route
 * "/user/tutorials" are compared in the component as well and must change there, too.
 */
export const registeredUserMenu: readonly SideMenuItem[] = [
  { label: 'Home', icon: 'icon-home', routerLink: '/user/dashboard' },
  {
    label: 'User Settings',
    icon: 'icon-person-add-outline',
    iconAlt: 'icon-person-highlight',
    childs: [
      {
        label: 'Update My Profile',
        routerLink: '/user/candidate-profile',
        queryParams: { hideBack: 'fromMenu' },
        isShown: permission(MobilePermission.DISPLAY_MOBILE_PROFILE_SCREENS),
      },
      {
        label: 'Update My Profile',
        isOutsideProfile: true,
        // The exact opposite of the rule above, so one of the two profile entries is shown and
        // never both.
        isShown: ({ hasPermission }) =>
          !hasPermission(MobilePermission.DISPLAY_MOBILE_PROFILE_SCREENS),
      },
      { label: 'Password/Username', command: 'changePassword' },
      {
        label: 'Face/Fingerprint Login',
        command: 'setUpBiometrics',
        isShown: ({ isInstalledApp }) => isInstalledApp,
      },
    ],
  },
  {
    label: 'Preferences',
    icon: 'icon-preferences',
    childs: [
      {
        label: 'Auto Submit',
        routerLink: '/user/profile',
        queryParams: { from: 'menu' },
        // Another question than AUTO_SUBMIT_PERMISSION, which chooses between the two pay package
        // entries below.
        isShown: ({ hasAutoSubmit }) => hasAutoSubmit,
      },
      { label: 'Job', routerLink: '/user/job/job-preferences', queryParams: { from: 'menu' } },
      {
        label: 'Pay Package/Submittal',
        routerLink: '/user/preferences',
        // Pairs with "Pay Package" below: with the permission the command is offered, without it
        // this page.
        isShown: ({ hasPermission }) => !hasPermission(MobilePermission.AUTO_SUBMIT_PERMISSION),
      },
      {
        label: 'Pay Package',
        command: 'openPayPackage',
        isShown: permission(MobilePermission.AUTO_SUBMIT_PERMISSION),
      },
      { label: 'Notifications', routerLink: '/user/notification-preferences' },
      {
        label: 'Job Alerts',
        routerLink: '/user/my-alerts',
        isShown: permission(MobilePermission.PUSH_NOTIFICATIONS_MY_ALERTS_SCREEN_BLUN_KTP),
      },
    ],
  },
  {
    label: 'Quick Links',
    icon: 'icon-quick-links',
    childs: [
      { label: 'Quick Apply', routerLink: '/user/profile' },
      {
        label: 'Timecards',
        routerLink: '/user/timesheet',
        isShown: ({ hasTimecards }) => hasTimecards,
      },
      { label: 'Assignments', routerLink: '/user/assignments' },
      { label: 'Applications', routerLink: '/user/submittals' },
      { label: 'Refer a Friend', routerLink: '/user/referfrnd' },
    ],
  },
  {
    label: 'Per Diem',
    icon: 'icon-menu-calendar',
    // Judged before the sub-entries: where this fails, the group goes with everything in it,
    // whatever their own rules say.
    isShown: ({ hasPermission, isPerDiemCandidate }) =>
      isPerDiemCandidate && hasPermission(MobilePermission.ENABLE_PRN_SCREENS),
    childs: [
      { label: 'Tutorials', command: 'openPerDiemHelp' },
      {
        label: 'Approved Shifts',
        command: 'openApprovedShifts',
        // One step more than Compliance asks for. With the profile completed, the client's
        // preference and the file there, but no order confirmed, a candidate sees Compliance and
        // Approved Shifts, and not yet the Scheduler.
        isShown: (facts) => cleared(facts) && Boolean(facts.steps?.fileCompleted),
      },
      {
        label: 'Scheduler',
        command: 'openScheduler',
        isShown: (facts) =>
          cleared(facts) && Boolean(facts.steps?.fileCompleted && facts.steps.orderConfirmed),
      },
      { label: 'Compliance', command: 'openCompliance', isShown: cleared },
    ],
  },
  { label: 'Tutorials', icon: 'icon-tutorials', routerLink: '/user/tutorials' },
  { label: 'Contact Us', icon: 'icon-contact-us', routerLink: '/user/contactus' },
  { label: 'FAQ Page', icon: 'icon-faq', url: buildSettings.faqUrl },
  { label: 'Terms of use', icon: 'icon-terms-use', url: termsAndConditionsURL },
  { label: 'Injury', icon: 'icon-injury', routerLink: '/user/comp-injury' },
  { label: 'Privacy Policy', icon: 'icon-policy', url: privacyPolicyURL },
  {
    label: 'Access Pass',
    icon: 'icon-access-pass',
    routerLink: '/user/access-pass',
    isShown: permission(MobilePermission.DISPLAY_ACCESS_PASS),
  },
];

/**
 * The component shows this list without passing it through shownEntries, so an isShown rule added
 * here would not be asked.
 */
export const unregisteredUserMenu: readonly SideMenuItem[] = [
  { label: 'Home', icon: 'icon-home', routerLink: '/home' },
  { label: 'Job Search', icon: 'job-search', routerLink: '/job' },
  { label: 'Favorites', icon: 'icon-menu-favorites', routerLink: '/favourite-jobs' },
  { label: 'Job Filters', icon: 'icon-job-filter', routerLink: '/job/job-preferences' },
  { label: 'Refer a friend', icon: 'icon-refer-friend', routerLink: '/referfrnd' },
  { label: 'FAQ Page', icon: 'icon-faq', url: buildSettings.faqUrl },
  { label: 'Contact Us', icon: 'icon-contact-us', routerLink: '/contactus' },
];

/** The campaigns stand between the app's own entries. */
export function withCampaigns(
  menu: readonly SideMenuItem[],
  campaigns: SideMenuItem | undefined,
  position: number,
): readonly SideMenuItem[] {
  // The position counts the entries before any are hidden. With 6, the campaigns follow the first
  // six entries of the candidate's menu, up to "Tutorials", and precede "Contact Us". A position
  // past the end appends them.
  return campaigns ? [...menu.slice(0, position), campaigns, ...menu.slice(position)] : menu;
}

/** The entries that these facts allow, with their allowed sub-entries. */
export function shownEntries(
  menu: readonly SideMenuItem[],
  facts: MenuFacts,
): readonly SideMenuItem[] {
  // The first filter asks each entry's own rule, the second drops entries that have a `url` key
  // with nothing in it; entries without that key pass. Groups are then copied with their children
  // filtered in the same way, at any depth. A group is judged by its own rule alone and stays even
  // when no child is left.
  return (
    menu
      .filter((entry) => entry.isShown?.(facts) ?? true)
      // Not every agency has every page.
      .filter((entry) => !('url' in entry) || entry.url)
      .map((entry) =>
        entry.childs ? { ...entry, childs: shownEntries(entry.childs, facts) } : entry,
      )
  );
}
