import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { defer, from, map, type Observable, switchMap } from 'rxjs';
import type { TutorialSlide } from '../hand-over';
import { ApiPaths } from '../requests/api-paths';
import { recordOf, rowsOf } from '../requests/rows-of';
import { environment } from '../settings/environment';
import { PlatformInfo } from '../settings/platform-info';

/** An entry of the menu that the agency keeps by itself. */
export interface MobileMenu {
  /** "MARKETING_CAMPAIGN" for the one with the campaigns. */
  readonly code: string;
  readonly label: string;
  readonly submenus?: readonly MarketingCampaign[] | null;
}

export interface MarketingCampaign {
  readonly id: number;
  readonly label: string;
  readonly url?: string | null;
  /** The app starts with it. */
  readonly displayOnLoad?: boolean;
  /** Days until it is shown again. */
  readonly displayFrequency?: number;
}

/** Tutorials, campaigns and menu entries that the agency fills. */
@Service()
export class ContentApi {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly platform = inject(PlatformInfo);

  /** Empty when there are none for this version of the app. */
  getTutorialSliderData(): Observable<readonly TutorialSlide[]> {
    return defer(() => from(this.platform.getAppInfo())).pipe(
      switchMap((app) => {
        const version = app?.appVersion ?? 'ionic';
        const tutorials = this.paths.organization(
          environment.baseConst_v5,
          ...['tutorials', 'versions', version, 'platforms', this.platform.platform],
        );
        return this.http.get<TutorialSlide[] | null>(tutorials).pipe(map(rowsOf));
      }),
    );
  }

  fetchMenuList(): Observable<readonly MobileMenu[]> {
    return this.http
      .get<{ mobileMenus?: MobileMenu[] | null } | null>(
        this.paths.organization(environment.baseConst_v1, 'menus'),
      )
      .pipe(map((reply) => rowsOf(recordOf(reply).mobileMenus)));
  }

  fetchSingleCampaign(
    campaignId: number | string = 2,
    params?: HttpParams,
  ): Observable<{ readonly htmlTemplate?: string | null }> {
    return this.http.get<{ htmlTemplate?: string | null }>(
      this.paths.organization(environment.baseConst_v1, 'campaigns', campaignId),
      { params },
    );
  }
}
