import type { HttpParams } from '@angular/common/http';
import { Directive, inject, type OnInit } from '@angular/core';
import type { Observable } from 'rxjs';
import { WaitService } from './feedback/wait.service';
import { ErrorHandleMode, errorHandler } from './requests/http-params';

/** What every page and sheet needs for its calls: the loader, and a say in how failures are shown. */
@Directive()
export abstract class BasePage implements OnInit {
  private readonly wait = inject(WaitService);

  // eslint-disable-next-line @angular-eslint/no-empty-lifecycle-method, @typescript-eslint/no-empty-function -- pages may call super.ngOnInit()
  ngOnInit(): void {}

  loader<T>(request: Observable<T>, message = ''): Observable<T> {
    return this.wait.wrap(request, message);
  }

  setErrorHandler(mode: ErrorHandleMode = ErrorHandleMode.SKIP): HttpParams {
    return errorHandler(mode);
  }
}
