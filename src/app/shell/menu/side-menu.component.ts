/*
 * Works out which menu a person gets and carries out what is tapped in it. setMenu writes the
 * agency's answers into the `facts` signal, while the per-diem progress comes later through the
 * signals of the profile service; `entries` is computed from both, so the menu changes by itself
 * when either does. Without facts the visitor's menu is shown. The facts are renewed when the
 * component is created, when updateMenuSubject fires, when the menu opens and when the per-diem
 * group is opened.
 */
import {
  ApplicationRef,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { OverlayService } from '@app/core/feedback/overlay.service';
import { GlobalService } from '@app/core/global.service';
import { idle } from '@app/core/idle';
import { JobType } from '@app/core/options';
import { AuthService } from '@app/core/session/auth.service';
import { SessionStore } from '@app/core/session/session-store';
import { environment } from '@app/core/settings/environment';
import { MobilePermission } from '@app/core/settings/mobile-permission';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { ShiftService } from '@app/perdiem/shift.service';
import { CandidateProfileService } from '@app/profile/candidate-profile.service';
import { TimesheetService } from '@app/timesheets/timesheet.service';
import { MenuController } from '@ionic/angular/menu-controller';
import { firstValueFrom } from 'rxjs';
import { Campaigns } from '../campaigns';
import { MenuCommands } from './menu-commands';
import {
  type MenuFacts,
  registeredUserMenu,
  shownEntries,
  type SideMenuItem,
  unregisteredUserMenu,
  withCampaigns,
} from './menu-entries';

/** The rest is the person's progress, which pages ask for, too. */
type AgencyFacts = Omit<MenuFacts, 'isPerDiemCandidate' | 'steps'>;

/** The entries of the side menu, as far as this person may see them. */
@Component({
  selector: 'app-side-menu',
  templateUrl: './side-menu.component.html',
  styleUrl: './side-menu.component.scss',
  providers: [MenuCommands],
})
export class SideMenuComponent {
  private readonly auth = inject(AuthService);
  private readonly campaigns = inject(Campaigns);
  private readonly commands = inject(MenuCommands);
  private readonly global = inject(GlobalService);
  private readonly menu = inject(MenuController);
  private readonly overlays = inject(OverlayService);
  private readonly permissions = inject(PermissionsService);
  private readonly platform = inject(PlatformInfo);
  private readonly profile = inject(CandidateProfileService);
  private readonly router = inject(Router);
  private readonly session = inject(SessionStore);
  private readonly shifts = inject(ShiftService);
  private readonly storage = inject(LocalStorageService);
  private readonly timesheets = inject(TimesheetService);

  readonly versionLabel = input<string>();

  protected readonly agencyName = environment.agencyConfig.agencyName;
  /** The one open group. */
  protected readonly activeSubMenu = signal<string | undefined>(undefined);
  /** None for a visitor, whose menu has no rules; so it becomes one however a session ends. */
  private readonly facts = linkedSignal<number, AgencyFacts | undefined>({
    source: this.session.endedSessions,
    // Runs again when the number of ended sessions changes and so throws away what setMenu had
    // written. Without it, a session that ends outside `logout` would leave the candidate's
    // entries standing.
    computation: () => undefined,
  });
  /**
   * False while the employment types are still unknown, so the per-diem group appears once they
   * have arrived.
   */
  private readonly isPerDiemCandidate = computed(
    () => this.profile.employmentTypes()?.includes(JobType.PerDiem) ?? false,
  );
  /**
   * Follows the facts and not the session itself, so it always agrees with the menu that `entries`
   * shows.
   */
  protected readonly isUserLoggedIn = computed(() => this.facts() !== undefined);
  /**
   * Campaigns are put in before the filtering, because the position counts the full list and their
   * own rule has to be asked as well. Null steps become undefined, which is how MenuFacts says
   * that there are none.
   */
  protected readonly entries = computed(() => {
    const facts = this.facts();
    return facts
      ? shownEntries(withCampaigns(registeredUserMenu, this.campaignEntry('/user/campaign'), 6), {
          ...facts,
          isPerDiemCandidate: this.isPerDiemCandidate(),
          steps: this.profile.perDiemSteps() ?? undefined,
        })
      : withCampaigns(unregisteredUserMenu, this.campaignEntry('/campaign'), 5);
  });

  /**
   * Everything is injected here, in the constructor, because `inject` would fail inside the later
   * callbacks.
   */
  constructor() {
    const app = inject(ApplicationRef);
    // The page has mostly asked already.
    this.setMenu({ isAskedAnew: false });
    this.global.updateMenuSubject
      .pipe(takeUntilDestroyed(inject(DestroyRef)))
      // Closed, it can wait until the page of somebody who has just signed in is there.
      .subscribe(() => void idle(app).then(() => this.setMenu()));
  }

  /** The menu has opened. */
  menuOpen(): void {
    this.setMenu();
  }

  /**
   * Collapses the open group, so the menu starts with all groups closed the next time.
   */
  menuClosed(): void {
    this.activeSubMenu.set(undefined);
  }

  /**
   * Tapping the open group closes it, tapping another one moves the opening there.
   */
  protected showActiveMenu({ label }: SideMenuItem): void {
    this.activeSubMenu.update((open) => (open === label ? undefined : label));
    // True only after opening, as closing has just set the signal to undefined. The sub-entries of
    // this group depend on the candidate's progress, so that is asked for again.
    if (this.activeSubMenu() === 'Per Diem') this.setMenu();
  }

  /**
   * The order matters: pages outside the app open before the first `await`, then the menu closes,
   * and only then does a route or a command follow.
   */
  protected async onMenuClick(entry: SideMenuItem): Promise<void> {
    const { command, isOutsideProfile, queryParams, routerLink, url } = entry;
    // Web pages open in the tap itself: a phone's browser allows them no later.
    if (url) void this.overlays.openPage(url);
    if (isOutsideProfile) void this.commands.openOutsideProfile();
    await this.menu.close();
    if (routerLink) await this.router.navigate([routerLink], { queryParams: queryParams ?? {} });
    else if (command) await this.commands[command]();
  }

  /**
   * The page is left first, while the session still stands. When a form keeps the person there,
   * the navigation doesn't succeed and nobody is signed out. The menu is told last, when setMenu
   * can already find the session gone.
   */
  protected async logout(): Promise<void> {
    await this.menu.close();
    // A form asks before it is left.
    if (!(await this.router.navigateByUrl('/user/logout'))) return;
    this.auth.logOut();
    this.global.updateMenuSubject.next();
  }

  /**
   * Marks the tutorials as new in the installed app until something is stored under the key. Only
   * undefined counts as never viewed.
   */
  protected isNew({ routerLink }: SideMenuItem): boolean {
    return (
      routerLink === '/user/tutorials' &&
      !this.platform.isPlatformCheckForShareUrl() &&
      this.storage.getItem(StorageKeys.HAS_VIEWED_TUTORIAL) === undefined
    );
  }

  /**
   * The facts are a new object each time, so `entries` is computed again even when every value is
   * the same; permissions that have changed meanwhile are picked up that way.
   */
  private setMenu({ isAskedAnew = true } = {}): void {
    if (!this.session.getUserInfo().candidateId) {
      this.facts.set(undefined);
      return;
    }
    this.facts.set({
      hasPermission: (key) => this.permissions.hasPermission(key),
      isInstalledApp: !this.platform.isPlatformCheckForShareUrl(),
      hasAutoSubmit: this.permissions.hasAutoSubmit(),
      hasTimecards: this.timesheets.checkTimeSheetPermissions(),
    });
    // Not waited for: the menu stands at once, and the per-diem entries follow when the answers
    // are in.
    if (this.session.isPRNEnabled()) void this.askPerDiemProgress(isAskedAnew);
  }

  /**
   * Asks for up to two things in turn: whether this is a per-diem candidate, then how far they
   * have come. With isAskedAnew false, what the profile service already holds isn't requested
   * again.
   */
  private async askPerDiemProgress(isAskedAnew: boolean): Promise<void> {
    const { employmentTypes, perDiemSteps } = this.profile;
    try {
      if (isAskedAnew || !employmentTypes()) await this.shifts.isCandidatePRN();
      // Read after the first request, since that may have changed the employment types. Null steps
      // count as an answer, so unless asked anew only undefined leads to a request.
      if (!this.isPerDiemCandidate() || (!isAskedAnew && perDiemSteps() !== undefined)) return;
      // The value isn't used here: `entries` reads the steps from the profile service.
      await firstValueFrom(this.profile.getDashboardStep());
    } catch {
      // The entries keep the visibility that they had.
    }
  }

  /**
   * A campaign menu with submenus becomes a group; one without leads to the given route, which
   * differs for candidates and visitors.
   */
  private campaignEntry(routerLink: string): SideMenuItem | undefined {
    const menu = this.campaigns.menu();
    if (!menu) return undefined;
    // The `url` key is set even where a submenu has no address, and by that key shownEntries
    // recognizes and drops it.
    const childs = (menu.submenus ?? []).map(({ label, url }) => ({ label, url }));
    return {
      label: menu.label,
      icon: 'icon-campaign',
      ...(childs.length > 0 ? { childs } : { routerLink }),
      isShown: ({ hasPermission }) => hasPermission(MobilePermission.MARKETING_CAMPAIGN),
    };
  }
}
